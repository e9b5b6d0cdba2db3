#include "qel/gameplay/trade/shop/controller/ShopSystem.h"

#include <algorithm>

#include "foundation/TimeUtil.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/base/config/GameConfigs.h"
#include "qel/base/server/GameServerAgent.h"
#include "qel/base/systems/Conditionkeeper.h"
#include "qel/base/text/Strings.h"
#include "qel/base/view/ViewEvents.h"
#include "qel/gameplay/heroes/hero/controller/HeroArt.h"
#include "qel/gameplay/player/bag/controller/BagSystem.h"
#include "qel/gameplay/player/develop/controller/DevelopSystem.h"
#include "qel/gameplay/player/reset/ResetId.h"
#include "qel/rules/ResetUtils.h"
#include "qel/utils/links/UrlEntryManage.h"
#include "qel/utils/toast/ToastEvent.h"
#include "vosk/Injector.h"

namespace {

const Value& getUnlockIdOf(std::string_view shopId) {
  return ConfigReader::getDataByNameIdAndKey("Shop", shopId, "UnlockSystem");
}

std::string getSkinModelName(const Value& skinId) {
  const Value& modelId = ConfigReader::getDataByNameIdAndKey("Skin", skinId, "BattleModel");
  const Value& model = ConfigReader::getRecordById("BattleModel", modelId);
  return model.has("ModelName") && model["ModelName"].isOn() ? Strings::get(model["ModelName"].text()) : "";
}

}  // namespace

void ShopSystem::userInject() {
  for (const ShopConfig::Switch& one : ShopConfig::kSwitches)
    if (GameConfigs::isOn(one.name)) _tabShopGameConfigSwitch.push_back(one);
  UrlEntryManage::setTryEnter("ShopView",
                              whileAlive([this](URLContext&, const Value& data, const Callback<void(Value)>& gotoView) {
                                tryEnter(data, gotoView);
                              }));
  getInjector()->getInstance<Conditionkeeper>()->registerConditionValueFunc(
      "groceriesForEvolving", whileAlive([this](const std::string&) -> Value {
        const ShopGroup* groceries = getShopGroupById(ShopType::kGroceries);
        return !groceries ? 0 : std::ranges::count_if(groceries->getGoodsList(), [this](const Ref<ShopGoods>& goods) {
          return helpsToday(*goods);
        });
      }));
}

// ---- The way in

bool ShopSystem::tryEnter(const Value& data, const Callback<void(Value)>& gotoView) {
  int64_t lowestLevel = 9990;
  for (const Value& shopId : ConfigReader::getConfigValue("Shop_ShowSequence").items()) {
    const SystemKeeper::Unlock unlock = _systemKeeper->isUnlock(getUnlockIdOf(shopId.text()));
    lowestLevel = std::min(lowestLevel, unlock.level);
    if (!unlock) continue;
    requestGetShops([this, data, gotoView] {
      if (gotoView) return gotoView(data);
      dispatch(ViewEvent(EVT_PUSH_VIEW, "ShopView", {}, data));
    });
    return true;
  }
  dispatch(ShowTipEvent(Strings::get("Tips_Unlock_Shop", {{"level", lowestLevel}})));
  return false;
}

bool ShopSystem::tryEnterShop(std::string_view shopId) {
  const SystemKeeper::Unlock unlock = _systemKeeper->isUnlock(getUnlockIdOf(shopId));
  if (unlock) return tryEnter(Value::map({{"shopId", shopId}}));
  dispatch(ShowTipEvent(unlock.tip, {.duration = 0.2f}));
  return false;
}

bool ShopSystem::isSwitchedOff(std::string_view unlockId) const {
  return std::ranges::count(_tabShopGameConfigSwitch, unlockId, &ShopConfig::Switch::unlockId) > 0;
}

// ---- Lookups

ShopGoods* ShopSystem::getShopGoodById(std::string_view shopId, std::string_view goodId) const {
  const ShopGroup* group = getShopGroupById(shopId);
  return group ? group->getShopGoodById(goodId) : nullptr;
}

ShopGoods* ShopSystem::getShopGoodByIndex(std::string_view shopId, size_t index) const {
  const ShopGroup* group = getShopGroupById(shopId);
  return group ? group->getShopGoodByIndex(index) : nullptr;
}

std::string ShopSystem::getShopRsShowById(std::string_view shopId) {
  return ConfigReader::getDataByNameIdAndKey("Shop", shopId, "RsShow").asText();
}

std::vector<BagEntry> ShopSystem::getCanSellBagEntrys() const {
  std::vector<BagEntry> entries;
  for (const auto& [id, entry] : _developSystem->getBagSystem()->getBag()->getEntries())
    if (entry.count > 0 && ShopRules::isSellable(entry.item->getConfig())) entries.push_back(entry);
  return entries;
}

int ShopSystem::getUnlockItemCountBySecretStage(std::string_view mapId) {
  int count = 0;
  for (const auto& [id, goods] : ConfigReader::getDataTable("ShopGoods").entries())
    if (const Value& map = goods["Condition"]["STARSTAGE"]; map && goods["Shop"].text() == ShopType::kSecret)
      count += map.asText() == mapId;
  return count;
}

std::string ShopSystem::describeLock(const ShopGoods& goods) const {
  const Value& condition = goods.getItemCanBuyCondition();
  if (_systemKeeper->isConditionReached(condition)) return {};
  const Value &quality = condition["QUALITY"], &heroId = condition["HEROID"];
  return Strings::get(goods.getUnlockTipsId(),
                      {{"uLevel", condition["LEVEL"]},
                       {"Stage", ""},
                       {"vipLevel", condition["VIP"]},
                       {"clubLevel", condition["CLUBLEVEL"]},
                       {"quality", quality ? _systemKeeper->getQualityUnlockStr(quality.asInt()) : ""},
                       {"day", condition["SERVER"]},
                       {"HEROID", heroId ? HeroArt::getHeroName(heroId.text()).name : ""},
                       {"SIGNIN", condition["SIGNIN"]},
                       {"SKINNAME", getSkinModelName(condition["SKINID"])}});
}

SystemKeeper::Unlock ShopSystem::getSkinShopUnlock() const { return _systemKeeper->isUnlock("SkinShop_Unlock"); }

// ---- Times

int64_t ShopSystem::getCurSystemTime() { return GameServerAgent::remoteTimestamp(); }

bool ShopSystem::hasRsetTime(std::string_view shopId) const {
  const ShopGroup* group = getShopGroupById(shopId);
  return group && group->getResetMode() != "CD" && group->getResetMode() != "NONE";
}

std::optional<int64_t> ShopSystem::getNextRefreshTime(std::string_view shopId) const {
  if (!hasRsetTime(shopId)) return {};
  return ResetUtils::getNextRefreshTime(getCurSystemTime(), getShopGroupById(shopId)->getShopConfig()["ResetSystem"]);
}

std::optional<int64_t> ShopSystem::getRefreshRemainTime(std::string_view shopId) const {
  const ShopGroup* group = getShopGroupById(shopId);
  return group ? std::optional(group->getRefreshRemainTime()) : std::nullopt;
}

std::string ShopSystem::formatTime(int64_t seconds) {
  constexpr int64_t kDay = 86400;
  const std::string days = seconds < kDay ? "" : Strings::get("SHOP_REFRESH_TIME_TEXT", {{"day", seconds / kDay}});
  return days + TimeUtil::formatTime(" ${HH}:${MM}:${SS}", seconds % kDay);
}

// ---- The time-limited shop

bool ShopSystem::judgeTimeLimitShopShow() const {
  const ShopGroup* group = getShopGroupById(ShopType::kTimeLimit);
  return group && std::ranges::any_of(group->getGoodsList(), [this](const Ref<ShopGoods>& goods) {
           return !goods->isOver(getCurSystemTime()) && !isBoughtOut(*goods);
         });
}

bool ShopSystem::judgeTimeLimitShopOverShow() const {
  const ShopGroup* group = getShopGroupById(ShopType::kTimeLimit);
  return group && std::ranges::any_of(group->getGoodsList(), [](const Ref<ShopGoods>& goods) {
           return goods->getEndTime() < getCurSystemTime();
         });
}

int64_t ShopSystem::getTimeLimitShopBuyTimes(std::string_view positionId) const {
  const ShopGroup* group = getShopGroupById(ShopType::kTimeLimit);
  return group ? group->getBuyTimes(positionId) : 0;
}

bool ShopSystem::isBoughtOut(const ShopGoods& goods) const {
  return getTimeLimitShopBuyTimes(goods.getPositionId()) >= goods.getBuyTimes();
}

// ---- What the server tells

void ShopSystem::syncDeleteData(const Value& deleted) {
  for (const auto& [shopId, shop] : deleted["player"]["shops"].entries())
    if (ShopGroup* group = getShopGroupById(shopId)) group->delGoods(shop["positions"]);
}

void ShopSystem::doReset(std::string_view resetId, const Value&, const Value& data) {
  if (resetId != ResetId::kShopReset || !data) return;
  initSync(data);
  dispatch(Event(EVT_REFRESHSHOPBYRSET_SUCC, Value::map()));
}
