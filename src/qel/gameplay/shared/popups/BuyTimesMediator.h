#pragma once

#include <string>

#include "qel/gameplay/shared/popups/ContentPopup.h"

class AmountWidget;
class BagSystem;
class CostLineWidget;

// More challenges, plays or refreshes, for diamonds at rising prices.
struct BuyTimes {
  static constexpr const char* kView = "buyTimesView";
  static constexpr float kMaskOpacity = 178;

  std::string title;
  // What he gets; may be markup.
  std::string text;
  std::string picture = "asset/ui/entries/refill.svg";
  std::string currency = "IR_Diamond";
  // A list of prices in "ConfigValue", as `Purchases` reads it,
  std::string priceList;
  // or what the next so many cost together.
  Callback<int64_t(int64_t times)> priceOf;
  // Purchases so far, and how many he may make; below 0: as many as he likes.
  int64_t bought = 0, most = -1;
  // 1: no choice of an amount.
  int64_t mostAtOnce = 1;
  // An item of which one buys one time, whatever the limit.
  std::string ticket;

  struct Order {
    int64_t times;
    bool usesTickets;
  };
  // He can pay. `done` closes the popup; after a refusal it stays and can be used again.
  Callback<void(Order order, Callback<void()> done)> onBuy;
};

// Closes with {`response` `kOK`} after a purchase.
class BuyTimesMediator : public ContentPopup<BuyTimes> {
 public:
  static constexpr const char* kLayout = "asset/ui/shared/buy_times.csb";

 protected:
  void showContent() override;

 private:
  int64_t getPurchasesLeft() const;
  int64_t getTimes() const;
  Value getCosts(bool usesTickets) const;
  CostLineWidget* showWayToPay(std::string_view path, bool usesTickets);
  void showCosts();
  void buy(bool usesTickets);

  Inject<BagSystem> _bagSystem{this};
  AmountWidget* _amount = nullptr;
  CostLineWidget *_price = nullptr, *_tickets = nullptr;
};
