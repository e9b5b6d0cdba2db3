// A hero's skills, and the points that raise them.

#include <algorithm>
#include <map>

#include "database/DataReader.h"
#include "qel/rules/heroes/SkillRules.h"
#include "qel/rules/strength/Strength.h"
#include "server/features/heroes/hero/Heroes.h"
#include "server/player/Conditions.h"
#include "server/player/Deeds.h"
#include "server/player/Inventory.h"
#include "server/player/Resets.h"
#include "server/world/Count.h"

namespace {

constexpr std::string_view kSkillPoint = "IR_SkillPoint";

// Raising one skill, all skills and the Velar skill all go through here, so each notes its deed
// with the number of levels. Unlocking sets level 1 by itself and notes none.
void addSkillLevels(Record& player, const std::string& heroId, std::string_view slotId, int levels = 1) {
  player.add({"develop", "heroes", heroId, "skills", slotId, "level"}, levels);
  Deeds::note(player, "skillUp", levels, heroId);
}

// The slot comes in the field `skillId` here, but in `slotId` when a skill is raised. Which
// feature must be open depends on the slot, so this is tested here and not by a lockedBy().
Value unlockSkill(Call& call) {
  const std::string heroId = Heroes::requireOwned(call), slotId = call.text("skillId");
  Conditions::requireUnlocked(call.player, slotId == SkillSlot::kVelar ? "Hero_StarSkill" : "Hero_Skill");
  Heroes::pay(call.player, HeroGrowth::planSkillUnlock(Strength(call.player.getData()), heroId, slotId));
  call.player.set({"develop", "heroes", heroId, "skills", slotId, "lock"}, SkillLockState::kUnLock);
  call.player.set({"develop", "heroes", heroId, "skills", slotId, "level"}, 1);
  return Heroes::describe(call.player, heroId);
}

// The plan is made from the skill's present level, so it has to be paid before the level is added.
Value raiseSkill(Call& call) {
  const std::string heroId = Heroes::requireOwned(call), slotId = call.text("slotId");
  Heroes::pay(call.player, HeroGrowth::planSkillUp(Strength(call.player.getData()), heroId, slotId));
  addSkillLevels(call.player, heroId, slotId);
  return Heroes::describe(call.player, heroId);
}

// One level of one skill. `level` is what the skill has before the step.
struct SkillStep {
  int level;
  std::string_view slotId;
  // Levels beyond the skill's present one.
  int ahead;
};

// Returns all steps that the hero's level allows, those from the lowest skill levels first.
std::vector<SkillStep> listSkillSteps(const HeroStrength& hero) {
  std::vector<SkillStep> steps;
  for (const Value& slot : DataReader::getConfigValue("Hero_SkillShowOrder").items()) {
    const Value& skill = hero.getData()["skills"][slot.text()];
    // Skills that are locked, or that could be unlocked but aren't yet, get no steps.
    if (skill["lock"] != SkillLockState::kUnLock) continue;
    const int first = skill["level"].asInt32();
    // The skill may not pass the hero's level: a skill of level 3 on a hero of level 5 gets the
    // steps from 3 and 4, with `ahead` 0 and 1.
    for (int level = first; level < hero.getOwnStanding().level; ++level)
      steps.push_back({level, slot.text(), level - first});
  }
  // The stable sort keeps the show order among equal levels. With skills A at 1 and B at 2 on a
  // hero of level 4, the order is A1, A2, B2, A3, B3.
  std::ranges::stable_sort(steps, {}, &SkillStep::level);
  return steps;
}

// Raises the lowest skills first, as far as skill points and gold go. Refuses the request if not even one step can be
// taken.
Value raiseAllSkills(Call& call) {
  const std::string heroId = Heroes::requireOwned(call);
  // All plans are made from this one state, and nothing is written until the totals are known.
  // `ahead` tells planSkillUp about the levels that are chosen but not stored yet.
  const Strength before(call.player.getData());
  const std::vector<SkillStep> steps = listSkillSteps(*before.findHero(heroId));
  call.require(!steps.empty(), static_cast<int>(RaiseProblem::kLevelTooLow));

  int64_t points = 0, gold = 0;
  const int64_t heldPoints = Inventory::count(call.player, kSkillPoint);
  const int64_t heldGold = Inventory::count(call.player, "IR_Gold");
  std::map<std::string_view, int> gained;
  for (const SkillStep& step : steps) {
    const Raise raise = HeroGrowth::planSkillUp(before, heroId, step.slotId, step.ahead);
    const int64_t morePoints = raise.getCost(kSkillPoint), moreGold = raise.getCost("IR_Gold");
    // A step counts only if all earlier steps of its skill were taken; otherwise the skill would
    // skip a level that wasn't paid for.
    if (!raise.isAllowed() || gained[step.slotId] != step.ahead) continue;
    // Goes on instead of stopping, since a later step of another skill may cost less and still
    // fit.
    if (points + morePoints > heldPoints || gold + moreGold > heldGold) continue;
    points += morePoints;
    gold += moreGold;
    ++gained[step.slotId];
  }
  // Looking up a skill in `gained` creates an entry of 0 even if no step was taken. Without this,
  // the test for an empty map would pass and deeds of zero levels would be noted.
  std::erase_if(gained, [](const auto& slot) { return slot.second == 0; });
  call.require(!gained.empty(), GS_TOO_LITTLE);
  Inventory::take(call.player, kSkillPoint, points);
  Inventory::take(call.player, "IR_Gold", gold);
  for (const auto& [slotId, levels] : gained) addSkillLevels(call.player, heroId, slotId, levels);
  return Heroes::describe(call.player, heroId);
}

// The request names no slot, as a hero's Velar skill has a plan and a slot of its own.
Value raiseVelarSkill(Call& call) {
  const std::string heroId = Heroes::requireOwned(call);
  Heroes::pay(call.player, HeroGrowth::planVelarUp(Strength(call.player.getData()), heroId));
  addSkillLevels(call.player, heroId, SkillSlot::kVelar);
  return Heroes::describe(call.player, heroId);
}

// The request doesn't choose the amount; each purchase gives what the configuration says.
Value buySkillPoints(Call& call) {
  Count(call.player, "BuySkillPoint").buy();
  Inventory::give(call.player, kSkillPoint, DataReader::getConfigValue("SkillPoint_BuyAmount").asInt());
  return {};
}

// Fills up to the daily amount instead of adding it: with 12 points held and 50 a day, 38 are
// given.
void fillUpSkillPoints(Record& player) {
  const int64_t daily = DataReader::getConfigValue("SkillPoint_Daily").asInt();
  Inventory::give(player, kSkillPoint, daily - Inventory::count(player, kSkillPoint));
}

}  // namespace

// unlockSkill stands ahead of the first lockedBy() because it chooses between two features by
// itself.
extern const Operations kSkillOperations = Operations()
                                               .on(Resets::kAt, "SkillPoint_Reset", fillUpSkillPoints)
                                               .on(10655, unlockSkill)
                                               .lockedBy("Hero_Skill")
                                               .on(10652, raiseSkill)
                                               .on(10654, raiseAllSkills)
                                               .on(10665, buySkillPoints)
                                               .lockedBy("Hero_StarSkillGrow")
                                               .on(10653, raiseVelarSkill);
