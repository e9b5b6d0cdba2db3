#pragma once

#include "qel/assets/widgets/BaseWidget.h"

// The layer above the shop screen in which coins fly from the player's purse to a price tag. Places are in world
// coordinates.
class ShopCoinLayer : public BaseWidget {
 public:
  struct Flight {
    std::string currency;
    Vec2 from, to;
    Callback<void()> onArrived;
  };

  using BaseWidget::BaseWidget;

  // Shows a coin that jumps out of its place in the purse.
  void playCost(const std::string& currency, Vec2 place, Callback<void()> onEnd);
  // Lets coins fly from one place to another. `onArrived` is called when the last one has landed.
  void fly(Flight flight);
  // Ends all flights. Their `onArrived` isn't called.
  void stopFlights() { child("flights")->removeAllChildren(); }

 private:
  void sendCoin(const Flight& flight, int number);
  void land(const Flight& flight, bool isLast);
};
