#pragma once

#include "qel/base/view/QelPopupViewMediator.h"
#include "qel/gameplay/trade/recharge/offers/OneYuanTreasureGift.h"

class ActivitySystem;

// A card for each lucky pack: its prize, how full it is, and what can be done about it now.
class LuckyPackMediator : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& data) override;

 private:
  void askForPacks();
  void drawPacks();
  void showState(Node* card, const OneYuanTreasureItem& pack);
  void showOptions(Node* card, const OneYuanTreasureItem& pack);

  Inject<ActivitySystem> _activitySystem{this};
  Ref<OneYuanTreasureGift> _event;
};
