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

// All shops: what they sell, what the player has seen of it, and all purchases. Times are in seconds of server time.
class ShopSystem : public Actor, public EntryKeeper {
 public:
  // Fetches the shops, then calls `gotoView` or opens the shop screen with `data`: {`shopId`, `index`, `hideTab`}, all
  // optional. If all shops are locked, tells the player why and returns false.
  bool tryEnter(const Value& data, const Callback<void(Value)>& gotoView = {}) override;
  // Opens the shop screen with that shop, for the shop buttons of modes. If the shop is locked, tells the player why
  // and returns false.
  bool tryEnterShop(std::string_view shopId);

  // The shops and their goods. Pointers are null if the server has sent no such shop or goods. A `goodId` is a
  // position's id, and indexes count from 1.
  const Shop& getShop() const { return _shop; }
  ShopGroup* getShopGroupById(std::string_view shopId) const { return _shop.getShopGroupById(shopId); }
  ShopGoods* getShopGoodById(std::string_view shopId, std::string_view goodId) const;
  ShopGoods* getShopGoodByIndex(std::string_view shopId, size_t index) const;
  // Returns the id of the currency that the shop's page shows, or "" if the shop has none of its own.
  static std::string getShopRsShowById(std::string_view shopId);
  // True if a switch of `GameConfigs` takes away the shops with this `UnlockSystem`. The switches are read once, while
  // the game loads after the login.
  bool isSwitchedOff(std::string_view unlockId) const;

  static int64_t getCurSystemTime();
  // True if the shop gets new goods each day, week or month. `getNextRefreshTime` returns when that is next, or
  // `std::nullopt` for other shops.
  bool hasRsetTime(std::string_view shopId) const;
  std::optional<int64_t> getNextRefreshTime(std::string_view shopId) const;
  // Returns the seconds until the shop's goods are replaced, 0 if they are due or never replaced, or `std::nullopt` if
  // there is no such shop.
  std::optional<int64_t> getRefreshRemainTime(std::string_view shopId) const;
  // Returns a text such as "1d 01:01:01" or " 00:00:59".
  static std::string formatTime(int64_t seconds);

  // Returns the items in the bag that are only good for selling.
  std::vector<BagEntry> getCanSellBagEntrys() const;
  bool isShowShopSellView() const { return !getCanSellBagEntrys().empty(); }
  // Returns how many goods of the secret shop are unlocked by the stages of that map.
  static int getUnlockItemCountBySecretStage(std::string_view mapId);
  // Returns why the player can't buy the goods yet, such as "Club level 5", or "" if they can.
  std::string describeLock(const ShopGoods& goods) const;

  // True if the time-limited shop has a pack that can be bought.
  bool judgeTimeLimitShopShow() const;
  // True if the time of one of the time-limited shop's packs is over.
  bool judgeTimeLimitShopOverShow() const;
  int64_t getTimeLimitShopBuyTimes(std::string_view positionId) const;
  bool isBoughtOut(const ShopGoods& goods) const;

  bool judgeSkinShopShow() const { return getShopGroupById(ShopType::kSkin) != nullptr; }
  SystemKeeper::Unlock getSkinShopUnlock() const;

  // Red points mark shops that have new goods since the player last opened them. `hasRedPoint` is true if any shop has
  // one.
  bool hasRedPoint() override;
  void describeEntry(std::string_view entryId, EntryState& state) override;
  bool hasRedPointByShopId(std::string_view shopId) const;
  bool shopHasRedPoint(std::string_view shopId) const;
  bool goodsHasRedPoint(const ShopGoods& goods) const;
  // Marks the shop as seen until its next refresh, or until `time` if that is given, and its goods until they restock.
  void setRedPointData(std::string_view shopId, std::optional<int64_t> time = {});
  // A green point marks goods whose popup the player hasn't opened since they last changed.
  bool goodsHasGreenPoint(const ShopGoods& goods) const;
  void setGreenPointData(const ShopGoods& goods);
  // True if the goods are in stock, and a hero of the main team lacks them for the next quality.
  bool hasGreenPointOld(const ShopGoods& goods) const;
  // Like `hasGreenPointOld`, but only for heroes who have the level for the next quality, and only if the player can
  // pay.
  bool helpsToday(const ShopGoods& goods) const;
  // Skins have a red point until the player has clicked them, and the skin shop until the player has opened it.
  // `getSkinShopFirstRed` is true once the skin shop was opened.
  bool getSkinGoodsHasRedPoint(std::string_view positionId) const;
  void setSkinGoodsHasRedPoint(std::string_view positionId);
  bool getSkinShopFirstRed() const;
  void setSkinShopFirstRed();

  // Callbacks are called, and the events of ShopEvents.h are sent, on success only.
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
  // `syncDiffShop` and `syncDeleteData` take the changes and deletions of all the player's data, of which the shops are
  // a part.
  void syncDiffShop(const Value& diff) { _shop.sync(diff["player"]["shops"]); }
  void syncDeleteData(const Value& deleted);
  void syncLogin(std::string_view, const Value& data) override { initSync(data); }
  void syncDiff(std::string_view, const Value& data) override { syncDiffShop(data); }
  void syncDel(std::string_view, const Value& data) override { syncDeleteData(data); }
  void doReset(std::string_view resetId, const Value& value, const Value& data) override;

 protected:
  void userInject() override;

 private:
  // What the player has seen is kept on the device, as times. `id` is that of a shop, a position or goods, and `kind`
  // says which time it is.
  std::string getMarkKey(std::string_view id, std::string_view kind) const;
  int64_t getMark(std::string_view id, std::string_view kind) const;
  void setMark(std::string_view id, std::string_view kind, int64_t time);
  // Returns when the player last refreshed the shop for diamonds, or `std::nullopt` if that wasn't today.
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
