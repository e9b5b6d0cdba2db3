#pragma once

#include "engine/stage/Scheduler.h"
#include "qel/gameplay/events/activity/model/BaseActivity.h"
#include "qel/gameplay/trade/shop/mintage/MintageGoods.h"

// The mint, an event with two shops. The goods of the random mall come in batches. When a batch's time is over, the
// next one is fetched, and EVT_MINTAGESHOP_REFRESH is sent. Times are in milliseconds of server time.
class MintageActivity : public BaseActivity {
 public:
  using GoodsList = std::vector<Ref<MintageGoods>>;

  explicit MintageActivity(std::string id);

  void synchronize(const Value& data) override;
  bool hasRedPoint() const override;

  std::string getCoinId() const;
  // Returns the name of the event's clips, or "" for the usual ones.
  std::string getFlash() const { return getActivityConfig()["Flash"].asText(); }

  int64_t getMallShopCloseTime() const { return _mallCloseTimeMs; }
  const GoodsList& getMallList() const { return _mall; }
  MintageGoods* getMallById(std::string_view mallId) const;

  int64_t getGoodsNextRefreshTime() const { return _nextRefreshTimeMs; }
  int64_t getGoodsRefreshBatch() const { return _batch; }
  const GoodsList& getRandomItemList() const { return _random; }
  const GoodsList& getFixedItemList() const { return _fixed; }
  // Returns goods of the random mall: of the current batch, or those that it always sells. Null if it doesn't sell them
  // now.
  MintageGoods* getShopGoodsDataById(std::string_view goodsId) const;

  // Returns what the player has put into the cart: goods ids to counts.
  const Value& getShoppingCart() const { return _cart; }
  void clearCart() { _cart = Value::map(); }

  int64_t getLastWealthyCatTime() const { return _lastCatTimeMs; }
  bool hasCatRainedToday() const;
  bool holdsCoin() const;
  // Returns how many coins the player has spent in this event. The cat's counter shows it.
  int64_t getWealthyCatMintageNum() const { return _spent; }

  // True if a new batch has come since the login, until the player opens the mint.
  bool isShowHomeBubble() const { return _isShopRefreshed; }
  void setShopRefresh(bool isRefreshed) { _isShopRefreshed = isRefreshed; }

 protected:
  void onDispose() override;

 private:
  void awaitNextBatch();
  void fetchNextBatch();

  GoodsList _mall, _fixed, _pool, _random;
  Value _cart;
  int64_t _mallCloseTimeMs = 0, _nextRefreshTimeMs = 0, _lastCatTimeMs = 0, _batch = 0, _spent = 0;
  bool _isShopRefreshed = false;
  DelayHandle _nextBatch;
};
