#pragma once

#include "qel/assets/widgets/TabBtnWidget.h"
#include "qel/base/view/QelAreaViewMediator.h"
#include "qel/gameplay/contests/tournament/view/pages/ZyvPageMediator.h"
#include "qel/gameplay/social/rank/controller/RankSystem.h"

class ShopSystem;

// The ring: hosts the three pages, and asks the server anew whenever the heat moves on.
class ZyvFightMainMediator : public QelAreaViewMediator {
 public:
  void onRegister() override;
  // {`viewType`, `viewTypeIndex`}, or a replay record with them as `viewData`.
  void setupUIViewHierarchy(const Value& data) override;
  void resumeWithData(const Value& data) override;

 private:
  void bindButtons();
  void onClickTab(int viewType);
  void showPage(int viewType, const Value& data = {});
  // To bet and to apply.
  void refreshOffers();
  // The round; 0 while he has none.
  int findLastOwnResult() const;
  // Says how his round went.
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
  // The popup of too few heroes comes back when he does.
  bool _isRecruiting = false;
  // The last of his rounds whose result he knows.
  int _toldRound = 0;
  // The last moment of the heat for which the server was asked.
  int64_t _askedFor = 0;
};
