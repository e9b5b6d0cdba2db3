#include "qel/rules/growth/SoulRules.h"
#include "qel/rules/strength/Strength.h"
#include "server/features/heroes/growth/Growth.h"
#include "server/features/heroes/hero/Heroes.h"
#include "server/player/Inventory.h"

namespace {

void setSoul(Record& player, const std::string& heroId, const std::string& soulId, int level, int64_t exp = 0) {
  player.set({"develop", "heroes", heroId, "souls", soulId}, Value::map({{"level", level}, {"exp", exp}}));
}

Value unlockSoul(Call& call) {
  const std::string heroId = Heroes::requireOwned(call), soulId = call.text("soulId");
  Heroes::pay(call.player, SoulRules::planUnlock(Strength(call.player.getData()), heroId, soulId));
  setSoul(call.player, heroId, soulId, 1);
  return {};
}

// Takes only as many crystals as the soul's top level needs. The others stay in the bag.
Value raiseSoulByCrystals(Call& call) {
  const std::string heroId = Heroes::requireOwned(call), soulId = call.text("soulId");
  const std::string_view crystalId = SoulRules::getCrystalId();
  const Raise toTop = SoulRules::planRaise(Strength(call.player.getData()), heroId, soulId, SoulRules::getMaxLevel(),
                                           SoulRules::Payment::kCrystals);
  Growth::require(toTop.isAllowed(), toTop.problem);
  const Value& items = call.map("items", 1);
  const int64_t count = std::min(Parameters(items).integer(crystalId, 1, 99'999), toTop.getCost(crystalId));
  Inventory::take(call.player, crystalId, count);

  const Value soul = call.player.get({"develop", "heroes", heroId, "souls", soulId});
  int level = soul["level"].asInt32();
  while (level < SoulRules::getMaxLevel() && SoulRules::getCrystalsTo(soul, level + 1) <= count) ++level;
  setSoul(call.player, heroId, soulId, level, count - SoulRules::getCrystalsTo(soul, level));
  return {};
}

Value raiseSoulByDiamonds(Call& call) {
  const std::string heroId = Heroes::requireOwned(call), soulId = call.text("soulId");
  const int level = static_cast<int>(call.integer("toLv", 1, 1000));
  Heroes::pay(call.player, SoulRules::planRaise(Strength(call.player.getData()), heroId, soulId, level,
                                                SoulRules::Payment::kDiamonds));
  setSoul(call.player, heroId, soulId, level);
  return {};
}

}  // namespace

extern const Operations kSoulOperations = Operations()
                                              .lockedBy("Hero_StarUp")
                                              .on(10660, unlockSoul)
                                              .on(10661, raiseSoulByCrystals)
                                              .on(10662, raiseSoulByDiamonds);
