#pragma once

#include "qel/gameplay/trade/recharge/offers/OfferGoods.h"

// A gift of a `GiftShop`, from the table "GiftShop". It is free, or sold for money or for items, a number of times each
// day or week.
class GiftShopItem : public OfferGoods {
 public:
  explicit GiftShopItem(std::string id);

  // Returns how often the gift can be bought in its period, or -1 if there is no limit.
  int64_t getLimitTimes() const;
  bool isSold() const { return getLimitTimes() != -1 && getLimitTimes() <= getBuyTimes(); }
  struct Times {
    int64_t left, limit;
  };
  // Returns `std::nullopt` if the gift has no limit.
  std::optional<Times> getTimes() const;
  OfferPrice getRealPrice() const;
  const Value& getReward() const { return getRewardOf("Reward"); }
  // Returns the key of the text with the gift's name. `getName` returns that text.
  std::string_view getGiftName() const { return _config["GiftName"].text(); }
  std::string getName() const;
  std::string getPopupName() const;
  std::string_view getImgPath() const { return _config["Resource"].text(); }
  std::string_view getLabelName() const { return _config["LabelName"].text(); }
  bool isTimerShow() const { return _config["CDShow"] == 1; }
  std::string_view getTimerFormat() const { return _config["LimitedText"].text(); }
  double getOldPrice() const { return getShowPrice().amount; }
  int getDiscount() const { return _config["Discount"].asInt32(); }
  // The time until which the gift's red point is hidden, as this device had stored it when the object was made; 0 if it
  // had stored none.
  int64_t getHideRedPointTime() const { return _hideRedPointTime; }

 private:
  int64_t _hideRedPointTime;
};

// An event that sells gifts.
class GiftShop : public OfferEvent {
 public:
  using OfferEvent::OfferEvent;
  void synchronize(const Value& data) override;

  // Returns the gifts whose time isn't over, sorted by their order. Sold-out ones come last, unless `notbuySort` is
  // true.
  std::vector<Ref<GiftShopItem>> getGiftList(bool notbuySort = false) const;
  // Returns null if there is no such gift.
  GiftShopItem* getGiftDataById(std::string_view giftId) const;
  int64_t getBuyTimesById(std::string_view giftId) const;

  std::string_view getSwitch() const override { return "closeFlowerCheer"; }
  // True if a gift is free and can still be taken.
  bool hasRedPoint() const override;

 private:
  std::vector<Ref<GiftShopItem>> _gifts;
};
