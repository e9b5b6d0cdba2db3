#pragma once

#include "qel/base/systems/SystemKeeper.h"
#include "qel/gameplay/player/bag/model/Bag.h"
#include "qel/gameplay/shared/entries/EntryKeeper.h"
#include "qel/gameplay/trade/shop/ShopEvents.h"
#include "qel/gameplay/trade/shop/model/Shop.h"
#include "vosk/Actor.h"

class DevelopSystem;
class Hero;
class PayOffSystem;
class ShopService;

// All shops: what they hold, what the player has seen of them, and every purchase. Times are server seconds.
class ShopSystem : public Actor, public EntryKeeper {
 public:
  // Fetches the shops, then opens their screen with {`shopId`, `index`, `hideTab`}, all optional.
  bool tryEnter(const Value& data, const Callback<void(Value)>& gotoView = {}) override;
  // For a mode's shop button: the same for that shop, or a toast of its lock.
  bool tryEnterShop(std::string_view shopId);

  // Lookups give nothing for a shop of which the server has sent nothing.
  const Shop& getShop() const { return _shop; }
  ShopGroup* getShopGroupById(std::string_view shopId) const { return _shop.getShopGroupById(shopId); }
  ShopGoods* getShopGoodById(std::string_view shopId, std::string_view goodId) const;
  ShopGoods* getShopGoodByIndex(std::string_view shopId, size_t index) const;
  static std::string getShopRsShowById(std::string_view shopId);
  // By the switches as they stood when the game was loaded.
  bool isSwitchedOff(std::string_view unlockId) const;

  static int64_t getCurSystemTime();
  // Whether it is drawn anew by the day, week or month; and when next.
  bool hasRsetTime(std::string_view shopId) const;
  std::optional<int64_t> getNextRefreshTime(std::string_view shopId) const;
  std::optional<int64_t> getRefreshRemainTime(std::string_view shopId) const;
  // "1d 01:01:01", " 00:00:59"
  static std::string formatTime(int64_t seconds);

  std::vector<BagEntry> getCanSellBagEntrys() const;
  bool isShowShopSellView() const { return !getCanSellBagEntrys().empty(); }
  // How many goods of the secret shop wait for that map.
  static int getUnlockItemCountBySecretStage(std::string_view mapId);
  // Why he may not buy it yet: "Club level 5". Empty when he may.
  std::string describeLock(const ShopGoods& goods) const;

  // Something there is on sale and not bought out; something there has passed its end.
  bool judgeTimeLimitShopShow() const;
  bool judgeTimeLimitShopOverShow() const;
  int64_t getTimeLimitShopBuyTimes(std::string_view positionId) const;
  bool isBoughtOut(const ShopGoods& goods) const;

  bool judgeSkinShopShow() const { return getShopGroupById(ShopType::kSkin) != nullptr; }
  SystemKeeper::Unlock getSkinShopUnlock() const;

  // Red: a shop or a goods has been restocked since he last opened the shop. The first is the entrance's.
  bool hasRedPoint() override;
  void describeEntry(std::string_view entryId, EntryState& state) override;
  bool hasRedPointByShopId(std::string_view shopId) const;
  bool shopHasRedPoint(std::string_view shopId) const;
  bool goodsHasRedPoint(const ShopGoods& goods) const;
  // He has seen it, until its next refresh or until that time.
  void setRedPointData(std::string_view shopId, std::optional<int64_t> time = {});
  // Green: he hasn't opened the goods' popup since it last changed.
  bool goodsHasGreenPoint(const ShopGoods& goods) const;
  void setGreenPointData(const ShopGoods& goods);
  // It is in stock, and a hero of the main team lacks it for his next quality.
  bool hasGreenPointOld(const ShopGoods& goods) const;
  // The same, only for a hero who has the level, and the player can pay for it.
  bool helpsToday(const ShopGoods& goods) const;
  // The first holds until the second was called; the third only after the fourth.
  bool getSkinGoodsHasRedPoint(std::string_view positionId) const;
  void setSkinGoodsHasRedPoint(std::string_view positionId);
  bool getSkinShopFirstRed() const;
  void setSkinShopFirstRed();

  // Callbacks and the events of ShopEvents.h follow a success only.
  void requestGetShops(Callback<void()> callback = {});
  void requestGetShop(const std::string& shopId, Callback<void()> callback = {});
  void requestBuy(const std::string& shopId, const std::string& positionId, int64_t count, Ref<ShopGoods> itemData,
                  Callback<void(const Value& rewards)> callback = {});
  void requestMoneyBuy(const std::string& shopId, const std::string& positionId, int64_t count,
                       Ref<ShopGoods> itemData);
  void requestRefresh(const std::string& shopId);
  void requestAutoSell(Callback<void()> callback = {});
  void requestWearSkin(const std::string& skinId, bool isWorn, Callback<void()> callback = {});

  void initSync(const Value& shops) { _shop.initSync(shops); }
  // With all of a diff, and all of its deletions.
  void syncDiffShop(const Value& diff) { _shop.sync(diff["player"]["shops"]); }
  void syncDeleteData(const Value& deleted);
  void syncLogin(std::string_view, const Value& data) override { initSync(data); }
  void syncDiff(std::string_view, const Value& data) override { syncDiffShop(data); }
  void syncDel(std::string_view, const Value& data) override { syncDeleteData(data); }
  void doReset(std::string_view resetId, const Value& value, const Value& data) override;

 protected:
  void userInject() override;

 private:
  // Where the device keeps what he has seen.
  std::string getMarkKey(std::string_view id, std::string_view kind) const;
  int64_t getMark(std::string_view id, std::string_view kind) const;
  void setMark(std::string_view id, std::string_view kind, int64_t time);
  // When he refreshed it himself, if that was today.
  std::optional<int64_t> getOwnRefreshOfToday(std::string_view shopId) const;
  void noteOwnRefresh(std::string_view shopId);

  bool isLackedFor(const ShopGoods& goods, const Callback<bool(const Hero&)>& counts) const;

  Inject<DevelopSystem> _developSystem{this};
  Inject<PayOffSystem> _payOffSystem{this};
  Inject<ShopService> _service{this};
  Inject<SystemKeeper> _systemKeeper{this};

  Shop _shop;
  std::vector<ShopConfig::Switch> _tabShopGameConfigSwitch;
};
