#include "qel/rules/growth/Rebirth.h"
#include "qel/rules/heroes/SkillRules.h"
#include "qel/rules/strength/Strength.h"
#include "qel/rules/strength/StrengthSource.h"
#include "server/features/heroes/growth/Growth.h"
#include "server/features/heroes/hero/Heroes.h"
#include "server/player/Payout.h"
#include "server/player/Players.h"

namespace {

constexpr std::string_view kKinds = "heroReborn", kPricesKnown = "pricesKnown";
// The value of `pricesKnown` for players whom `noteFormerSteps` has checked. An earlier version wrote a 1 and treated
// every player as one from before the change of prices, so players with a 1 are checked again.
constexpr int kPricesKnownSurely = 2;
// The moment at which the prices changed: 28 December 2026, 00:19 UTC.
constexpr int64_t kPricesChangedMs = 1798417148000;

void knowPrices(Record& player) { player.set({kKinds, kPricesKnown}, kPricesKnownSurely); }

// Players who raised their heroes before the prices changed get back what they paid then. For this, `former` keeps how
// far each hero had come.
void noteFormerSteps(Record& player) {
  const int64_t known = player.get({kKinds, kPricesKnown}).asInt();
  if (known >= kPricesKnownSurely) return;
  const bool isOld = player["createTime"].asInt() < kPricesChangedMs;
  const Value heroes = player["develop"]["heroes"];
  for (const auto& [heroId, hero] : heroes.entries()) {
    if (!isOld) player.erase({"develop", "heroes", heroId, "former"});
    if (!isOld || known > 0) continue;
    Value skills = Value::map();
    for (const auto& [slotId, skill] : hero["skills"].entries()) skills.set(slotId, skill["level"]);
    player.set({"develop", "heroes", heroId, "former"}, Value::map({{"quality", hero["quality"]}, {"skills", skills}}));
  }
  knowPrices(player);
}

// Checks a rebirth, charges its price and gives back what the growth has cost. The caller then undoes the growth.
Value settleRebirth(Call& call, std::string_view rebornType, const RebornTarget& target) {
  const Strength strength(call.player.getData());
  const Rebirth rebirth(strength, rebornType, target);
  const bool isPay = call["pay"].isOn();
  Growth::require(rebirth.isOpen() && (!isPay || rebirth.isPayOpen()), RaiseProblem::kConditionOpen);
  const Value returned = rebirth.listReturned(isPay);
  call.require(!returned.empty(), Growth::kNothingToReturn);
  Payout::charge(call.player, rebirth.getCosts(isPay));
  call.player.add({"heroReborn", rebornType, "times"}, 1);
  Value rewards = Value::list();
  for (const Value& item : returned.items()) rewards.add(Payout::one(item["id"], item["amount"].asInt())[0]);
  return Value::map({{"reward", Payout::giveOrRefuse(call.player, rewards)}});
}

Value rebirthOfExp(Call& call) {
  const std::string heroId = Heroes::requireOwned(call);
  const Value answer = settleRebirth(call, HeroRebornType::kHeroExp, {heroId});
  const RecordPath hero{"develop", "heroes", heroId};
  call.player.set(hero / "level", 1);
  call.player.set(hero / "exp", 0);
  call.player.set(hero / "expPool", 0);
  return answer;
}

Value rebirthOfQuality(Call& call) {
  const std::string heroId = Heroes::requireOwned(call);
  const Value answer = settleRebirth(call, HeroRebornType::kHeroQuality, {heroId});
  call.player.set({"develop", "heroes", heroId, "quality"}, HeroPrototype::find(heroId)->getConfig()["BaseQuality"]);
  call.player.erase({"develop", "heroes", heroId, "former", "quality"});
  return answer;
}

Value rebirthOfSkills(Call& call) {
  const std::string heroId = Heroes::requireOwned(call);
  const Value answer = settleRebirth(call, HeroRebornType::kHeroSkill, {heroId});
  const RecordPath place{"develop", "heroes", heroId, "skills"};
  const Value skills = call.player.get(place);
  for (const auto& [slotId, skill] : skills.entries())
    if (slotId != SkillSlot::kVelar && skill["lock"] == SkillLockState::kUnLock)
      call.player.set(place / slotId / "level", 1);
  call.player.erase({"develop", "heroes", heroId, "former", "skills"});
  return answer;
}

Value rebirthOfEquipQuality(Call& call) {
  const std::string heroId = Heroes::requireOwned(call);
  const Value answer = settleRebirth(call, HeroRebornType::kEquipQuality, {heroId});
  for (int position = 1; position <= Rebirth::kEquipPositions; ++position)
    if (StrengthSources::findWorn(call.player.getData(), heroId, position))
      Growth::kResetWorn.runAll(call.player, heroId, position, false);
  return answer;
}

Value rebirthOfEquipStars(Call& call) {
  const std::string heroId = Heroes::requireOwned(call), equipId = call.text("equipId");
  for (int position = 1; position <= Rebirth::kEquipPositions; ++position) {
    if (StrengthSources::findWorn(call.player.getData(), heroId, position)["id"].text() != equipId) continue;
    const Value answer = settleRebirth(call, HeroRebornType::kEquipStar, {heroId, position});
    Growth::kResetWorn.runAll(call.player, heroId, position, true);
    return answer;
  }
  throw Refusal{static_cast<int>(RaiseProblem::kNoSuchThing)};
}

}  // namespace

extern const Operations kRebornOperations = Operations()
                                                .on(Players::kCreated, knowPrices)
                                                .on(Players::kCatchUp, noteFormerSteps)
                                                .on(10680, rebirthOfExp)
                                                .on(10681, rebirthOfQuality)
                                                .on(10682, rebirthOfSkills)
                                                .on(10683, rebirthOfEquipQuality)
                                                .on(10684, rebirthOfEquipStars);
