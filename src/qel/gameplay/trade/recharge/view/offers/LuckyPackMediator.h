#pragma once

#include "qel/base/view/QelPopupViewMediator.h"
#include "qel/gameplay/trade/recharge/offers/OneYuanTreasureGift.h"

class ActivitySystem;

// The popup with the lucky packs. Each has a card that shows its prize, how full it is, and what the player can do now.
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
