#pragma once

#include "qel/gameplay/contests/arena/view/popups/ArenaPopups.h"

class AmountWidget;
class BagSystem;

// More challenges, for tickets or diamonds: {`time`, `useTicket`, `battle`}. It only answers; the opener buys.
class ArenaBuyPopup : public ArenaPopup {
 public:
  void enterWithData(const Value& data) override;

 protected:
  bool usesTickets() const { return _data["useTicket"].isOn(); }
  // In diamonds.
  int64_t getPrice(int64_t count) const;
  // If not, the bag tells him.
  bool canPay(int64_t count);

  Inject<BagSystem> _bagSystem{this};
  Value _data;
};

// One; answers {`response`}.
class ArenaBuyTimeTipMediator : public ArenaBuyPopup {
 public:
  void enterWithData(const Value& data) override;
};

// As many as he chooses; answers {`response`, `buyNum`}.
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
