#pragma once

#include "qel/gameplay/campaign/stage/adventure/popups/AdventurePurchaseMediator.h"

// Calls friends, who open the boxes of a point at once. Its data is that point.
class AdventureCallPeopleMediator : public AdventurePurchaseMediator {
 public:
  void enterWithData(const Value& data) override;

 protected:
  Offer getOffer() const override;
  void updateBuyTimes() override;

 private:
  void showBoxes(const Value& boxes);
  void onClickCallPeople();
  void onCalled() { close(); }
};
