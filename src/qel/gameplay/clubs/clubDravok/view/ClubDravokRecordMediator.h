#pragma once

#include "qel/base/view/QelPopupViewMediator.h"

class ClubDravokSystem;
class DevelopSystem;

// Today's packs: each can be reopened until all are taken. Tests find the first as "main.rows.1".
class ClubDravokRecordMediator : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& data) override;

 private:
  void refresh();
  void fillRow(Node* row, int number);
  void reopen(int number);
  void onClickTakeAll();
  void leave() { close(); }

  Inject<ClubDravokSystem> _system{this};
  Inject<DevelopSystem> _developSystem{this};
};
