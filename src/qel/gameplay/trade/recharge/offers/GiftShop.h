#pragma once

#include "qel/gameplay/trade/recharge/offers/OfferGoods.h"

// A bundle of rewards for money or for items, so often a day or week: a record of "GiftShop".
class GiftShopItem : public OfferGoods {
 public:
  explicit GiftShopItem(std::string id);

  // -1: no limit.
  int64_t getLimitTimes() const;
  bool isSold() const { return getLimitTimes() != -1 && getLimitTimes() <= getBuyTimes(); }
  struct Times {
    int64_t left, limit;
  };
  // Nothing without a limit.
  std::optional<Times> getTimes() const;
  OfferPrice getRealPrice() const;
  const Value& getReward() const { return getRewardOf("Reward"); }
  // The key of its name.
  std::string_view getGiftName() const { return _config["GiftName"].text(); }
  std::string getName() const;
  std::string getPopupName() const;
  std::string_view getImgPath() const { return _config["Resource"].text(); }
  std::string_view getLabelName() const { return _config["LabelName"].text(); }
  bool isTimerShow() const { return _config["CDShow"] == 1; }
  std::string_view getTimerFormat() const { return _config["LimitedText"].text(); }
  double getOldPrice() const { return getShowPrice().amount; }
  int getDiscount() const { return _config["Discount"].asInt32(); }
  // As the device held it when the gift was made.
  int64_t getHideRedPointTime() const { return _hideRedPointTime; }

 private:
  int64_t _hideRedPointTime;
};

// An event that sells gifts.
class GiftShop : public OfferEvent {
 public:
  using OfferEvent::OfferEvent;
  void synchronize(const Value& data) override;

  // Those that aren't over, by their order; sold-out ones last, unless `notbuySort`.
  std::vector<Ref<GiftShopItem>> getGiftList(bool notbuySort = false) const;
  GiftShopItem* getGiftDataById(std::string_view giftId) const;
  int64_t getBuyTimesById(std::string_view giftId) const;

  std::string_view getSwitch() const override { return "closeFlowerCheer"; }
  // A free gift is left.
  bool hasRedPoint() const override;

 private:
  std::vector<Ref<GiftShopItem>> _gifts;
};
