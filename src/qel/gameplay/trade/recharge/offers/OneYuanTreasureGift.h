#pragma once

#include "qel/gameplay/trade/recharge/offers/OfferGoods.h"

// One round of a lucky pack. All players' purchases add luck to it. The sale ends when the pack is full or its time is
// over. At a set time after that, one of the buyers is drawn and wins the main reward. Times are in milliseconds of
// server time.
class OneYuanTreasureItem : public OfferGoods {
 public:
  explicit OneYuanTreasureItem(std::string id) : OfferGoods("LuckyPack", std::move(id)) {}
  // Takes the server's data. Once the winner was drawn, that stays so.
  void synchronize(const Value& data);

  // The states of a round, in their order: not open yet, on sale, waiting for the draw, and drawn. After the draw the
  // winner is shown for some time. Between two states, none of them may be true, such as when the draw is due but the
  // server hasn't told its result.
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
  // Returns the player who has won: {`rid`, `nickname`, `headImg`}.
  const Value& getWinnerPlayer() const { return _winnerPlayer; }

  const Value& getReward() const { return getRewardOf("MainReward"); }
  int64_t getMainRewardValue() const { return _config["MainRewardValue"].asInt(); }
  // Returns the key of the text with the pack's name. `getName` returns that text.
  std::string_view getGiftName() const { return _config["PackName"].text(); }
  std::string getName() const;
  std::string_view getInnerPackName() const { return _config["InnerPackName"].text(); }
  // Returns the text that says how full the pack is.
  std::string getLuckyValue() const;

  struct PayOption {
    std::string payId;
    int64_t luck;
    // The id of the "Reward" that each buyer gets.
    Value reward;
  };
  // Returns the ways to buy luck, sorted by price. Those without a price come last.
  std::vector<PayOption> getPayOption() const;
  // Returns the price of a record of "Pay" in dollars, or `std::nullopt` if there is none. If `payId` is "", returns
  // the amount of the item that the pack costs.
  std::optional<double> getRealPriceByPayId(std::string_view payId) const;
  // Returns the price of the cheapest way to buy luck. Money is in dollars.
  OfferPrice getRealPrice() const;

 private:
  int64_t getShowMsLeft() const;

  int64_t _openTime = 0, _stopBuyTime = 0, _lotteryTime = -1;
  int64_t _curLuckyValue = 0, _upperLimit = 0, _myLucyValue = 0;
  bool _isLottery = false;
  Value _winnerPlayer;
};

// The event that sells lucky packs.
class OneYuanTreasureGift : public OfferEvent {
 public:
  using OfferEvent::OfferEvent;
  // Takes the event's data. Each new round of a pack gets a new object.
  void synchronize(const Value& data) override;

  // Returns the packs whose time isn't over: first those waiting for the draw, then those that show their winner, those
  // on sale, and those that aren't open yet.
  std::vector<Ref<OneYuanTreasureItem>> getGiftList() const;
  OneYuanTreasureItem* getGiftDataById(std::string_view packId) const;
  int64_t getBuyTimesById(std::string_view packId) const;

 private:
  std::vector<Ref<OneYuanTreasureItem>> _packs;
};
