#pragma once

#include "qel/assets/widgets/BaseWidget.h"

// Where coins leave the purse and fly to a price tag, above all of the shop screen. Places are world points.
class ShopCoinLayer : public BaseWidget {
 public:
  struct Flight {
    std::string currency;
    Vec2 from, to;
    Callback<void()> onArrived;
  };

  using BaseWidget::BaseWidget;

  // The coin jumps out of its slot.
  void playCost(const std::string& currency, Vec2 place, Callback<void()> onEnd);
  void fly(Flight flight);
  // No flight arrives any more.
  void stopFlights() { child("flights")->removeAllChildren(); }

 private:
  void sendCoin(const Flight& flight, int number);
  void land(const Flight& flight, bool isLast);
};
