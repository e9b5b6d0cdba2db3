#pragma once

#include "qel/base/view/QelPopupViewMediator.h"

class ClubDravokSystem;
class DevelopSystem;

// Lists today's packs. The player can reopen each of them, until they take all rewards. Tests find the first pack as
// "main.rows.1".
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
