#pragma once

#include "qel/gameplay/trade/recharge/offers/OfferGoods.h"

// One round of a lucky pack. Every player's purchases add luck, up to a limit; then one of them wins its main reward.
// Times are server milliseconds.
class OneYuanTreasureItem : public OfferGoods {
 public:
  explicit OneYuanTreasureItem(std::string id) : OfferGoods("LuckyPack", std::move(id)) {}
  // A drawn pack stays drawn.
  void synchronize(const Value& data);

  // Its life, in turn. At the very second between two of them it is in neither.
  bool isWaitOpen() const;
  bool isInProgress() const;
  bool isWaitOpenPrize() const;
  bool isOpened() const { return _isLottery; }
  bool isOpenAndLessTime() const { return _isLottery && getShowMsLeft() > 0; }
  bool isOpenAndOverTime() const { return _isLottery && getShowMsLeft() < 0; }

  int64_t getOpenTime() const { return _openTime; }
  int64_t getStopBuyTime() const { return _stopBuyTime; }
  int64_t getLotteryTime() const { return _lotteryTime; }
  int64_t getCurLuckyValue() const { return _curLuckyValue; }
  int64_t getUpperLimit() const { return _upperLimit; }
  int64_t getMyLucyValue() const { return _myLucyValue; }
  // {`rid`, `nickname`, `headImg`}
  const Value& getWinnerPlayer() const { return _winnerPlayer; }

  const Value& getReward() const { return getRewardOf("MainReward"); }
  int64_t getMainRewardValue() const { return _config["MainRewardValue"].asInt(); }
  // The key of its name.
  std::string_view getGiftName() const { return _config["PackName"].text(); }
  std::string getName() const;
  std::string_view getInnerPackName() const { return _config["InnerPackName"].text(); }
  // The text of how full it is.
  std::string getLuckyValue() const;

  struct PayOption {
    std::string payId;
    int64_t luck;
    // What comes for sure: the id of its "Reward".
    Value reward;
  };
  // The cheapest first, those without a price last.
  std::vector<PayOption> getPayOption() const;
  // For an empty id, the amount of its first cost.
  std::optional<double> getRealPriceByPayId(std::string_view payId) const;
  // That of the cheapest option.
  OfferPrice getRealPrice() const;

 private:
  int64_t getShowMsLeft() const;

  int64_t _openTime = 0, _stopBuyTime = 0, _lotteryTime = -1;
  int64_t _curLuckyValue = 0, _upperLimit = 0, _myLucyValue = 0;
  bool _isLottery = false;
  Value _winnerPlayer;
};

// The event of lucky packs.
class OneYuanTreasureGift : public OfferEvent {
 public:
  using OfferEvent::OfferEvent;
  // A pack is made anew for each round.
  void synchronize(const Value& data) override;

  // Those that aren't over: waiting for the draw, on show, on sale, not yet open.
  std::vector<Ref<OneYuanTreasureItem>> getGiftList() const;
  OneYuanTreasureItem* getGiftDataById(std::string_view packId) const;
  int64_t getBuyTimesById(std::string_view packId) const;

 private:
  std::vector<Ref<OneYuanTreasureItem>> _packs;
};
