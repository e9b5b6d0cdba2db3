#pragma once

#include "qel/gameplay/contests/arena/view/popups/ArenaPopups.h"

class AmountWidget;
class BagSystem;

// Base of the popups that offer more challenges, for tickets or diamonds. Their data is {`time`: how many were bought
// today, `useTicket`, `battle`: true if a battle follows}. They only answer; the screen that has opened them buys.
class ArenaBuyPopup : public ArenaPopup {
 public:
  void enterWithData(const Value& data) override;

 protected:
  bool usesTickets() const { return _data["useTicket"].isOn(); }
  // Returns the price in diamonds.
  int64_t getPrice(int64_t count) const;
  // Returns true if the player can pay. If not, the bag shows where to get diamonds.
  bool canPay(int64_t count);

  Inject<BagSystem> _bagSystem{this};
  Value _data;
};

// Offers one challenge. Answers {`response`}.
class ArenaBuyTimeTipMediator : public ArenaBuyPopup {
 public:
  void enterWithData(const Value& data) override;
};

// Offers as many challenges as the player chooses. Answers {`response`, `buyNum`}.
class ArenaBuyMultiTimesMediator : public ArenaBuyPopup {
 public:
  void enterWithData(const Value& data) override;

 private:
  void onSlid(float percent, bool isReleased);
  void onCountChanged(int64_t count);
  void showCost();
  void onClickBuy();

  AmountWidget* _amount = nullptr;
  int64_t _count = 1, _most = 1;
  bool _isSliding = false;
};
