#pragma once

#include "qel/base/view/QelPopupViewMediator.h"

class ClubArenaSystem;
class DevelopSystem;
class LuaTableView;

// The player's last attacks and defences in all themes: {`reports`}.
class ClubArenaReportMediator : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& data) override;

 private:
  void fillRow(Node* row, int index);
  void onReportGone();

  Inject<ClubArenaSystem> _system{this};
  Inject<DevelopSystem> _developSystem{this};
  Value _reports;
  LuaTableView* _table = nullptr;
};
