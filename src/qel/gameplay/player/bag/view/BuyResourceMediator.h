#pragma once

#include "qel/base/view/QelPopupViewMediator.h"

class AmountWidget;
class BagSystem;
class DevelopSystem;

// A popup that sells a resource for diamonds. The player can buy it a limited number of times a day, at rising prices.
class BuyResourceMediator : public QelPopupViewMediator {
 public:
  void onRegister() override;
  void enterWithData(const Value& data) override;

 protected:
  struct Offer {
    const char* title;           // text key
    std::string_view resource;   // item id
    const char* amountConstant;  // name of the constant with the amount that one purchase gives
    // Name of the constant with the list of prices.
    const char* priceConstant;
    // Id of the counter of today's purchases, a `TimeRecordType`.
    std::string_view timeRecord;
    int mostAtOnce;
    std::string_view effect;  // a `ConsumeEffectType`: the player's effects of this type change the amount
    std::string_view drink;   // id of an item that gives the resource, too, or ""
  };
  virtual const Offer& getOffer() const = 0;
  virtual int64_t getMostADay() const = 0;
  // True if the player can buy the resource now. If not, also tells the player why.
  virtual bool mayBuy() const { return true; }
  virtual void buy(int64_t times) = 0;
  // Returns the amount that one purchase gives, with the player's effects.
  int64_t getGain() const;

  Inject<BagSystem> _bagSystem{this};
  Inject<DevelopSystem> _developSystem{this};

 private:
  int64_t getBought() const;
  int64_t getPrice() const;
  void refresh();
  void showOffer();
  void onClickOk();

  AmountWidget* _amount = nullptr;
};

class BuyPowerMediator : public BuyResourceMediator {
 protected:
  const Offer& getOffer() const override;
  int64_t getMostADay() const override;
  bool mayBuy() const override;
  void buy(int64_t times) override;
};

class BuyGoldMediator : public BuyResourceMediator {
 protected:
  const Offer& getOffer() const override;
  int64_t getMostADay() const override;
  void buy(int64_t times) override;

 private:
  void showResult(const Value& result);
};
