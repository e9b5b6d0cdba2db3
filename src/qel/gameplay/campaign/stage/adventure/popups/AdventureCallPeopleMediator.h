#pragma once

#include "qel/gameplay/campaign/stage/adventure/popups/AdventurePurchaseMediator.h"

// The popup in which the player calls friends, who open the boxes of a point at once. Its data is the
// `AdventureStagePoint`.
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
