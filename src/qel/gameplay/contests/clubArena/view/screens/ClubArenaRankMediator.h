#pragma once

#include "qel/base/view/QelAreaViewMediator.h"
#include "qel/utils/LeavingScreen.h"

class ClubArenaSystem;
class RankListWidget;

// The clubs by their scores, and the members of the own one: {`tabType`}.
class ClubArenaRankMediator : public QelAreaViewMediator, public LeavingScreen {
 public:
  void enterWithData(const Value& data) override;

 private:
  void showTab(int tab);
  void onClickBack() override { dismiss(Value::map({{"viewFrom", "ClubArenaRankView"}})); }

  Inject<ClubArenaSystem> _system{this};
  RankListWidget* _board = nullptr;
};
