#pragma once

#include "qel/assets/widgets/TabBtnWidget.h"
#include "qel/base/view/QelAreaViewMediator.h"
#include "qel/gameplay/contests/tournament/view/pages/ZyvPageMediator.h"
#include "qel/gameplay/social/rank/controller/RankSystem.h"

class ShopSystem;

// The tournament's main screen. It hosts three pages, and asks the server anew whenever the heat moves on.
class ZyvFightMainMediator : public QelAreaViewMediator {
 public:
  void onRegister() override;
  // `data` holds {`viewType`, `viewTypeIndex`}, or is a replay record that has them in `viewData`.
  void setupUIViewHierarchy(const Value& data) override;
  void resumeWithData(const Value& data) override;

 private:
  void bindButtons();
  void onClickTab(int viewType);
  void showPage(int viewType, const Value& data = {});
  // Shows whether the player can bet and apply.
  void refreshOffers();
  // Returns the last ended round in which the player had a rival, or 0 if there is none.
  int findLastOwnResult() const;
  // Called when the heat has moved on. Tells the player how their round went.
  void onHeatMovedOn();
  void followClock();
  bool isNewlyPast(int64_t time);
  void onReconnected() { _system->requestRefreshTourInfo(); }
  void onRecruiting() { _isRecruiting = true; }
  void onNewDay();
  void onClickBet();
  void onClickShop();

  Inject<RankSystem> _rankSystem{this};
  Inject<ShopSystem> _shopSystem{this};
  Inject<ZyvFightSystem> _system{this};
  TabBtnWidget* _tabs = nullptr;
  WeakRef<ZyvPageMediator> _page;
  int _viewType = kViewType::kMain;
  Value _reportPage;
  // True while the player is away to recruit. If they come back with too few heroes, the popup about that opens again.
  bool _isRecruiting = false;
  // The last of the player's rounds whose result they have been told.
  int _toldRound = 0;
  // The latest time at which the heat was due to change and the server was asked about it; a second of the server's
  // clock.
  int64_t _askedFor = 0;
};
