#pragma once

#include "qel/base/view/QelAreaViewMediator.h"

class ClubArenaSystem;
class RankListWidget;

// The clubs by their scores, and the members of the player's own club: {`tabType`: the tab to begin with}.
class ClubArenaRankMediator : public QelAreaViewMediator {
 public:
  void enterWithData(const Value& data) override;

 private:
  void showTab(int tab);
  void onClickBack() { dismiss(Value::map({{"viewFrom", "ClubArenaRankView"}})); }

  Inject<ClubArenaSystem> _system{this};
  RankListWidget* _board = nullptr;
};
