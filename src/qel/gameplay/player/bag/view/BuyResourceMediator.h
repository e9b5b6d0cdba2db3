#pragma once

#include "qel/base/view/QelPopupViewMediator.h"

class AmountWidget;
class BagSystem;
class DevelopSystem;

// Buys a resource for diamonds: so many times a day, dearer each time.
class BuyResourceMediator : public QelPopupViewMediator {
 public:
  void onRegister() override;
  void enterWithData(const Value& data) override;

 protected:
  struct Offer {
    const char* title;           // text key
    std::string_view resource;   // item id
    const char* amountConstant;  // what one purchase gives
    const char* priceConstant;
    std::string_view timeRecord;
    int mostAtOnce;
    std::string_view effect;  // the type of the effects that change it
    std::string_view drink;   // item id of what gives it, too
  };
  virtual const Offer& getOffer() const = 0;
  virtual int64_t getMostADay() const = 0;
  // Says why not, when the player can't have it now.
  virtual bool mayBuy() const { return true; }
  virtual void buy(int64_t times) = 0;
  // With one purchase.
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
