/*
 * Builds the `Value` that describes a player's hero in battle. It starts from the hero's row of
 * "HeroBattle" and overwrites it with measured attributes, the hero's own skills and their
 * standing. `Strength` supplies the numbers for the given placement, while the hero's data
 * supplies skill levels, potentials, souls and the model. Skills pass through `FighterSkills`,
 * which also applies the swaps and additions that sources of strength granted.
 */
#include "qel/rules/strength/HeroFighter.h"

#include <cctype>

#include "database/DataReader.h"
#include "foundation/Floor.h"
#include "qel/rules/EnemyHeroPrototype.h"
#include "qel/rules/growth/PotentialRules.h"
#include "qel/rules/heroes/HeroGrowth.h"
#include "qel/rules/heroes/SkillRules.h"

namespace {

std::string inSmallLetters(std::string_view word) {
  std::string small(word);
  for (char& letter : small) letter = static_cast<char>(std::tolower(letter));
  return small;
}

// A rate goes to one of three places. One with a family is filed under its rate, so rate `Up` and
// family `fire` would land in `co_up` under `fire`. A few named ones go into `custom`, and the
// rest become fields of the fighter itself.
void writeRate(Value& fighter, const AttrKinds::Kind& kind, double number) {
  using namespace HeroAttributeType;
  if (!kind.family.empty())
    fighter.edit("co_" + inSmallLetters(kind.rate)).set(kind.family, number);
  else if (kind.name == kCtrlRate)
    fighter.edit("custom").set("controlrate", number);
  else if (kind.name == kBleedHurt || kind.name == kBleedUnHurt || kind.name == kBurningunHurt ||
           kind.name == kShieldRate)
    fighter.edit("custom").set(inSmallLetters(kind.name), number);
  else
    fighter.set(inSmallLetters(kind.name), number);
}

void writeAttributes(Value& fighter, const AttrValues& values) {
  using namespace HeroAttributeType;
  // `hp` and `hpMax` both take `kHp`, so the hero begins with full health. These values are made
  // whole, while the rates below keep their fractions.
  for (const auto& [field, attrType] :
       {std::pair{"hp", kHp}, {"hpMax", kHp}, {"atk", kAttack}, {"def", kDefense}, {"firstHand", kFirstHand}})
    fighter.set(field, tolerantFloor(values[attrType]));
  // A rate of 0 isn't written, so whatever the fighter already holds in that field stays.
  for (int kind = AttrKinds::kFirstRate; kind < AttrKinds::kCount; ++kind)
    if (values.byKind[kind] != 0) writeRate(fighter, AttrKinds::get(kind), values.byKind[kind]);
}

// Returns a list with 1 for each potential whose break is finished and 0 for each other one, by position.
Value listBrokenPotentials(const HeroStrength& hero) {
  Value broken = Value::list();
  // Positions count from 1, but the list from 0. If only the second of three potentials is
  // finished, the result is 0, 1, 0.
  for (int position = 1; position <= PotentialRules::count(hero.getPrototype()); ++position) {
    const Value& id = PotentialRules::getConfig(hero.getPrototype(), position)["Id"];
    broken.add(hero.getData()["potentials"][id.text()]["status"] == PotentialState::kSucc ? 1 : 0);
  }
  return broken;
}

// Turns the skills of a row of "HeroBattle" into those of the player's hero: each gets the level of its slot, locked
// ones are left out, and those that the sources of strength give are added.
class FighterSkills {
 public:
  FighterSkills(const Strength& strength, const HeroStrength& hero) : _strength(strength), _hero(hero) {}

  Value dress(const Value& kit) const {
    Value skills = Value::map();
    for (const auto& [kind, content] : kit.entries())
      skills.set(kind, content.isList() ? dressList(content) : dressOne(content));
    // Granted skills are added after the kit is dressed, so they keep the level of their grant and
    // aren't swapped by `getFightingSkill`.
    for (const HeroGifts* gifts : {&_hero.getGifts(), &_strength.getCommonGifts()})
      for (const auto& [id, level] : gifts->passiveSkills)
        skills.edit("passive").add(Value::map({{"level", level}, {"id", id}}));
    // The skill with which the hero enters a running battle has the level of their unique skill.
    if (skills["debut"] && skills["unique"]) skills.edit("debut").set("level", skills["unique"]["level"]);
    return skills;
  }

 private:
  Value dressList(const Value& list) const {
    Value dressed = Value::list();
    // A locked skill comes back empty from `dressOne` and is left out of the list.
    for (const Value& skill : list.items())
      if (Value own = dressOne(skill)) dressed.add(std::move(own));
    return dressed;
  }

  Value dressOne(Value skill) const {
    for (const HeroPrototype::Slot& slot : _hero.getPrototype().getSlots()) {
      const Value& own = _hero.getData()["skills"][slot.slotId];
      // Slots are matched by the id in the kit. A skill that belongs to no slot keeps the level it
      // has there.
      if (!own || slot.skillId != skill["id"].text()) continue;
      if (own["lock"] != SkillLockState::kUnLock) return {};
      skill.set("level", own["level"]);
      // The hero's data may name another skill for the slot. This must come after the match, which
      // needs the id from the kit, and before the swap below, which starts from the skill the hero
      // really has.
      if (own.has("skillId")) skill.set("id", own["skillId"]);
    }
    return skill.set("id", getFightingSkill(_strength, _hero, skill["id"].text()));
  }

  const Strength& _strength;
  const HeroStrength& _hero;
};

}  // namespace

std::string getFightingSkill(const Strength& strength, const HeroStrength& hero, std::string_view skillId) {
  std::string fighting(skillId);
  // Swaps run in order, the hero's before the common ones, and each works on the result of the
  // last. A to B and then B to C turns A into C, but in the opposite order A ends as B.
  for (const HeroGifts* gifts : {&hero.getGifts(), &strength.getCommonGifts()})
    for (const auto& [from, to] : gifts->changedSkills)
      if (fighting == from) fighting = to;
  return fighting;
}

Value makeHeroFighter(const Strength& strength, const HeroStrength& hero, const Placement& placement) {
  const Value& data = hero.getData();
  const HeroStanding standing = strength.getStanding(hero, placement);
  const HeroMeasure measure = strength.measure(hero, placement);

  Value fighter = EnemyHeroPrototype(hero.getId(), "HeroBattle").getEnemyData();
  writeAttributes(fighter, measure.attributes);
  // Reads the skills of the row and then replaces them, so this must not run twice on one fighter.
  fighter.set("skills", FighterSkills(strength, hero).dress(fighter["skills"]));
  // Level, star and quality come from the standing for this placement, not directly from the
  // hero's data.
  fighter.set("level", standing.level);
  fighter.set("star", standing.star);
  // `standing.quality` is only the key of a record here; the fighter gets that record's `Quality`.
  fighter.set("quality", DataReader::getDataByNameIdAndKey("HeroQualityRate", standing.quality, "Quality"));
  fighter.set("rarity", hero.getRarity());
  fighter.set("innerAttrPage", data["innerAttr"]["page"].asInt());
  fighter.set("innerAttrFull", HeroGrowth::isInnerPageFull(hero.getPrototype(), data));
  fighter.set("combat", measure.combat);
  if (!data["potentials"].empty()) fighter.set("HeroPotentialList", listBrokenPotentials(hero));
  for (const auto& [id, soul] : data["souls"].entries()) fighter.edit("souls").set(id, soul["level"]);
  // Without a `modelId` of their own, the hero keeps the model of the row.
  if (!data["modelId"].text().empty()) fighter.set("model", data["modelId"]);
  return fighter;
}
