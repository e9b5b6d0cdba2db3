/*
 * Works out what the halls of the heritage are worth, from the placed forms up to the skills. The
 * bonuses of a slot add up to a rate, which raises the value and the attributes of the form in it.
 * The raised values make the hall's value, against which the skill's demands are checked. All
 * results are computed afresh from the config tables and the records passed in.
 */
#include "qel/rules/teamGrowth/HeritageRules.h"

#include <algorithm>

#include "database/DataReader.h"
#include "foundation/Floor.h"
#include "qel/rules/heroes/HeroPrototype.h"

namespace {

const Value& listSlotsOfHall(std::string_view hallId) {
  return DataReader::getDataByNameIdAndKey("HeritageHall", hallId, "Slots");
}

// Calls `visit` with the record of each form in the hall's slots, and with the factor by which its slot multiplies it.
template <class Visitor>
void visitPlacedForms(std::string_view hallId, const Value& hall, Visitor visit) {
  for (const Value& slotId : listSlotsOfHall(hallId).items()) {
    const Value& slot = hall["slots"][slotId.text()];
    // An empty slot gives nothing, whatever bonuses its record holds.
    if (!slot["curHeroId"].isOn()) continue;
    visit(DataReader::getRecordById("HeritageHeroLib", slot["curHeroId"].text()),
          1 + HeritageRules::getSubRate(slotId.text(), slot));
  }
}

// Looks through the forms of all groups that the slot lists, and returns 0 if there are none.
double findBestFormValue(const Value& slotConfig) {
  double best = 0;
  for (const Value& groupId : slotConfig["Groups"].items())
    for (const Value& formId : DataReader::getDataByNameIdAndKey("HeritageHeroGroup", groupId, "Heritage").items())
      best = std::max(best, DataReader::getDataByNameIdAndKey("HeritageHeroLib", formId, "Value").asNumber());
  return best;
}

// Counts flags rather than heroes: a hero who has two of the flags adds 2. An id without a
// prototype adds nothing.
int countFlagCarriers(const Value& flags, std::span<const std::string> heroIds) {
  int count = 0;
  for (const std::string& heroId : heroIds)
    if (const HeroPrototype* hero = HeroPrototype::find(heroId))
      for (const Value& flag : flags.items()) count += hero->hasHeritageFlag(flag.text());
  return count;
}

}  // namespace

namespace HeritageRules {

// Level 1 reads entry 0 of "Rate", and at level 0 the list isn't read.
double getBonusRate(const Value& bonus, int level) { return level > 0 ? bonus["Rate"][level - 1].asNumber() : 0; }

int getBonusMaxLevel(const Value& bonus) { return bonus["MaxLevel"].asInt32(3); }

int findBonusLevel(const Value& bonus, const Value& hero) {
  const std::string_view condition = bonus["Condition"].text();
  // Any condition other than "star" is measured by the hero's level.
  const int64_t reached = hero[condition == "star" ? "star" : "level"].asInt();
  // Counts the steps that the hero has reached. With steps at 10, 20 and 30, level 25 earns bonus
  // level 2.
  const auto steps = std::ranges::count_if(DataReader::getConfigValue("Heritage_BonusSteps").items(),
                                           [&](const Value& step) { return step[condition].asInt() <= reached; });
  // There may be more steps than this bonus has levels, so the count is capped.
  return std::min(static_cast<int>(steps), getBonusMaxLevel(bonus));
}

double getSubRate(std::string_view slotId, const Value& slot) {
  double rate = 0;
  for (const Value& id : DataReader::getDataByNameIdAndKey("HeritageSlot", slotId, "Bonuses").items())
    rate += getBonusRate(DataReader::getRecordById("HeritageBonus", id), slot["bonuses"][id.text()]["level"].asInt32());
  return rate;
}

// Rounds down once, after all slots are summed. Two forms of value 15 at factor 1.1 give 33, where
// rounding each would give 32.
int64_t getHallValue(std::string_view hallId, const Value& hall) {
  double value = 0;
  visitPlacedForms(hallId, hall, [&](const Value& form, double factor) { value += form["Value"].asNumber() * factor; });
  return static_cast<int64_t>(tolerantFloor(value));
}

int64_t getMostValue(std::string_view hallId) {
  double value = 0;
  for (const Value& slotId : listSlotsOfHall(hallId).items()) {
    const Value& slot = DataReader::getRecordById("HeritageSlot", slotId);
    // This is the factor of visitPlacedForms, 1 plus the slot's rates, but with each bonus at its
    // maximum instead of the player's level.
    double factor = 1;
    for (const Value& id : slot["Bonuses"].items()) {
      const Value& bonus = DataReader::getRecordById("HeritageBonus", id);
      factor += getBonusRate(bonus, getBonusMaxLevel(bonus));
    }
    value += findBestFormValue(slot) * factor;
  }
  return static_cast<int64_t>(tolerantFloor(value));
}

// Each form counts at level 1, multiplied by its slot's factor.
AttrSum getHallAttributes(std::string_view hallId, const Value& hall) {
  AttrSum sum;
  visitPlacedForms(hallId, hall, [&](const Value& form, double factor) { sum.add(form["Attr"].text(), 1, factor); });
  return sum;
}

const Value& getSkillConfig(std::string_view hallId) {
  return DataReader::getRecordById("HeritageSkill",
                                   DataReader::getDataByNameIdAndKey("HeritageHall", hallId, "Skill").text());
}

// Entry 0 is the demand for opening the skill. With 5 entries the top level is 5, and levels 4 and
// 5 both read entry 4.
int64_t getDemand(const Value& skill, int level) {
  return skill["Demand"][std::min(level, getSkillMaxLevel(skill) - 1)].asInt();
}

// The level decides first, so an opened skill stays kUnLock even if the hall's value is below the
// demand. The value matters only at level 0.
HeritageSkillState getSkillState(const Value& skill, int level, int64_t hallValue) {
  if (level >= getSkillMaxLevel(skill)) return HeritageSkillState::kMaxLevel;
  if (level > 0) return HeritageSkillState::kUnLock;
  return hallValue >= getDemand(skill, 0) ? HeritageSkillState::kCanUnLock : HeritageSkillState::kLock;
}

int64_t getSkillCombat(const Value& skill, int level) { return level > 0 ? skill["Combat"][level - 1].asInt() : 0; }

// Goes through the halls in the player's record, not those in the table, so an empty record gives
// 0.
int64_t getCombat(const Value& heritage) {
  int64_t combat = 0;
  for (const auto& [hallId, hall] : heritage.entries())
    combat += getSkillCombat(getSkillConfig(hallId), hall["skillLevel"].asInt32());
  return combat;
}

// A hall whose skill is at level 0 gives a team nothing. The `skillId` in each result is a view of
// the config record's text, so it must not outlive that record.
std::vector<TeamSkill> listTeamSkills(const Value& heritage, std::span<const std::string> heroIds) {
  std::vector<TeamSkill> skills;
  for (const auto& [hallId, config] : DataReader::getDataTable("HeritageHall").entries()) {
    const int level = heritage[hallId]["skillLevel"].asInt32();
    if (level == 0) continue;
    const Value& skill = getSkillConfig(hallId);
    if (countFlagCarriers(skill["Tag"], heroIds) >= skill["Num"].asInt())
      skills.push_back({skill["TeamEffect"].text(), level});
  }
  return skills;
}

}  // namespace HeritageRules
