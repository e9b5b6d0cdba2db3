#pragma once

#include "engine/stage/Scheduler.h"
#include "qel/gameplay/events/activity/model/BaseActivity.h"
#include "qel/gameplay/trade/shop/mintage/MintageGoods.h"

// A round of the mint. When a batch's time is over it fetches the next by itself, and sends EVT_MINTAGESHOP_REFRESH.
// Times are server milliseconds.
class MintageActivity : public BaseActivity {
 public:
  using GoodsList = std::vector<Ref<MintageGoods>>;

  explicit MintageActivity(std::string id);

  void synchronize(const Value& data) override;
  bool hasRedPoint() const override;

  std::string getCoinId() const;
  // The art set; empty for the usual one.
  std::string getFlash() const { return getActivityConfig()["Flash"].asText(); }

  int64_t getMallShopCloseTime() const { return _mallCloseTimeMs; }
  const GoodsList& getMallList() const { return _mall; }
  MintageGoods* getMallById(std::string_view mallId) const;

  int64_t getGoodsNextRefreshTime() const { return _nextRefreshTimeMs; }
  int64_t getGoodsRefreshBatch() const { return _batch; }
  const GoodsList& getRandomItemList() const { return _random; }
  const GoodsList& getFixedItemList() const { return _fixed; }
  // Among those of this batch.
  MintageGoods* getShopGoodsDataById(std::string_view goodsId) const;

  // Goods id to count.
  const Value& getShoppingCart() const { return _cart; }
  void clearCart() { _cart = Value::map(); }

  int64_t getLastWealthyCatTime() const { return _lastCatTimeMs; }
  bool hasCatRainedToday() const;
  bool holdsCoin() const;
  // The coins that he has spent in this round.
  int64_t getWealthyCatMintageNum() const { return _spent; }

  // A batch has come that he hasn't seen.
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
