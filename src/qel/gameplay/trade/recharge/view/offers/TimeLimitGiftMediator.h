#pragma once

#include "qel/base/view/QelPopupViewMediator.h"
#include "qel/gameplay/trade/recharge/offers/TimeLimitGift.h"

class ActivitySystem;

// The popup that sells time-limited gifts. It closes when no gift can be bought any more.
class TimeLimitGiftMediator : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& data) override;
  void onTouchMaskLayer() override {}

 private:
  void playEntrance();
  void slideListIn();
  void markCell(Node* cell, bool isChosen);
  void listGifts();
  void select(const std::string& giftId);
  Ref<TimeLimitGift> getSelected() const;
  void showCountdown();
  void tick();
  void showContents(const Value& rewards);
  void askForGifts();
  void onClickGift(const std::string& giftId);
  void onClickBuy();
  void onBought();
  void onActivityClosed(const Event& event);
  void closeSoldOut();

  Inject<ActivitySystem> _activitySystem{this};
  Ref<TimePurchaseActivity> _model;
  // The gifts in the order of the list.
  std::vector<Ref<TimeLimitGift>> _giftList;
  std::string _selectId;
  // Seconds until the gifts are requested again because no answer has come. 0 if no answer is awaited.
  int _refreshPatience = 0;
};
