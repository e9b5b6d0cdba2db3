/*
 * Makes, completes and updates the hero records under "develop.heroes", and holds the steps that
 * the hero requests share. Such a request typically goes through requireOwned and pay, writes its
 * change and ends with describe, which renews the derived states before it reads the hero. New
 * records and missing parts both come from HeroGrowth::makeHero, so that is where a hero's shape
 * is decided. Nothing is kept between calls except in the player's record.
 */
#include "server/features/heroes/hero/Heroes.h"

#include "database/DataReader.h"
#include "qel/rules/heroes/RelationRules.h"
#include "qel/rules/heroes/SkillRules.h"
#include "qel/rules/strength/Strength.h"
#include "server/player/Deeds.h"
#include "server/player/Payout.h"

namespace {

// Adds the parts that a hero from an older store, or from a test, may lack.
void completeHero(Record& player, const HeroPrototype& prototype, const Value& hero) {
  // Takes `innerAttr` and the number of skills as the mark of a complete hero, which spares making
  // a fresh one at each renewal. A field newly added to makeHero reaches heroes who pass this test
  // only if the test asks for it too.
  if (hero.has("innerAttr") && hero["skills"].size() >= prototype.getSlots().size()) return;
  const Value fresh = HeroGrowth::makeHero(prototype);
  const std::string& id = prototype.getId();
  for (const auto& [field, value] : fresh.entries())
    if (!hero.has(field)) player.set({"develop", "heroes", id, field}, value);
  // A hero can have "skills" and still lack single slots, which the loop over the top fields
  // doesn't notice.
  for (const auto& [slotId, skill] : fresh["skills"].entries())
    if (!hero["skills"].has(slotId)) player.set({"develop", "heroes", id, "skills", slotId}, skill);
  const Value& quality = hero["quality"];
  if (quality && !DataReader::getRecordById("HeroQualityRate", quality))
    player.set({"develop", "heroes", id, "quality"}, fresh["quality"]);
}

// An unlocked skill stays unlocked whatever the stars say. The other locks follow the stars: with
// an `unlockStar` of 3, a hero of 2 stars gets kLock and one of 3 stars kCanUnLock.
void renewSkillLocks(Record& player, const HeroPrototype& prototype, const Value& hero) {
  for (const HeroPrototype::Slot& slot : prototype.getSlots()) {
    const Value& lock = hero["skills"][slot.slotId]["lock"];
    const auto due = hero["star"].asInt() >= slot.unlockStar ? SkillLockState::kCanUnLock : SkillLockState::kLock;
    if (lock != SkillLockState::kUnLock && lock != due)
      player.set({"develop", "heroes", prototype.getId(), "skills", slot.slotId, "lock"}, due);
  }
}

// Takes the whole player's data besides the hero, because getLockState judges a relation by them.
// A state that is right already isn't written again, as renew() itself runs on changes of
// "develop".
void renewRelationStates(Record& player, const Value& data, const HeroPrototype& prototype, const Value& hero) {
  for (const Value& id : prototype.getConfig()["RelationList"].items()) {
    const Value& own = hero["relations"][id.text()];
    const RelationLockState due = RelationRules::getLockState(
        data, prototype.getId(), DataReader::requireRecordById("HeroRelation", id), own["level"].asInt32());
    if (own["lock"].asInt() != static_cast<int>(due))
      player.set({"develop", "heroes", prototype.getId(), "relations", id.text(), "lock"}, due);
  }
}

// Passes over stored heroes whose id has no prototype, so the visitors can rely on one.
template <class Visit>
void forEachHero(const Value& data, Visit visit) {
  for (const auto& [id, hero] : data["develop"]["heroes"].entries())
    if (const HeroPrototype* prototype = HeroPrototype::find(id)) visit(*prototype, hero);
}

// Climbs one quality at a time and stops before the first that asks for this level or more. If the
// next ones ask for levels 10, 20 and 30, a hero of level 20 gets the first. A quality without a
// `LevelRequest` counts as asking for just this level and so ends the climb.
int findQualityAtLevel(int quality, int level) {
  while (const auto next = HeroGrowth::getNextQuality(quality)) {
    // Stays below a quality that asks for just this level, since players lag a little behind.
    if (DataReader::getDataByNameIdAndKey("HeroQualityBase", *next, "LevelRequest").asInt(level) >= level) break;
    quality = *next;
  }
  return quality;
}

}  // namespace

bool Heroes::owns(const Record& player, std::string_view heroId) {
  return !player.get({"develop", "heroes", heroId}).isNothing();
}

// Both tests come before the write, so an owned hero's progress isn't replaced by a new record.
// Unlike raiseTo, this notes a deed.
void Heroes::give(Record& player, std::string_view heroId) {
  const HeroPrototype* prototype = HeroPrototype::find(heroId);
  Parameters::require(prototype != nullptr);
  Parameters::require(!owns(player, heroId), GS_OWNED_ALREADY);
  player.set({"develop", "heroes", heroId}, HeroGrowth::makeHero(*prototype));
  Deeds::note(player, "heroGot", 1, heroId);
}

void Heroes::raiseTo(Record& player, std::string_view heroId, int level, int moreStars) {
  const HeroPrototype* prototype = HeroPrototype::find(heroId);
  Parameters::require(prototype != nullptr);
  Value hero = HeroGrowth::makeHero(*prototype);
  // Hero_Maxstar limits the sum: a new hero of 1 star with 5 more ends at 5 if that is the limit.
  const int star = std::min(hero["star"].asInt32() + moreStars, DataReader::getConfigValue("Hero_Maxstar").asInt32());
  hero.set("level", level).set("star", star).set("quality", findQualityAtLevel(hero["quality"].asInt32(), level));
  // Slots within reach of the stars open at half the hero's level, at least 1: level 45 gives 22,
  // level 1 gives 1. The kVelar slot stays as makeHero leaves it.
  for (const HeroPrototype::Slot& slot : prototype->getSlots())
    if (slot.unlockStar <= star && slot.slotId != SkillSlot::kVelar)
      hero.edit("skills").edit(slot.slotId).set("lock", SkillLockState::kUnLock).set("level", std::max(1, level / 2));
  // Writes field by field, so an owned hero keeps any field that makeHero doesn't supply.
  for (const auto& [field, value] : hero.entries()) player.set({"develop", "heroes", heroId, field}, value);
}

// Asks for a prototype as well as a record, which lets callers follow HeroPrototype::find without
// a test.
std::string Heroes::requireOwned(Call& call) {
  std::string heroId = call.text("heroId");
  call.require(owns(call.player, heroId) && HeroPrototype::find(heroId), static_cast<int>(RaiseProblem::kNotOwned));
  return heroId;
}

void Heroes::pay(Record& player, const Raise& raise) {
  Parameters::require(raise.isAllowed(), static_cast<int>(raise.problem));
  Payout::charge(player, raise.costs);
}

void Heroes::renew(Record& player) {
  forEachHero(player.getData(), [&](auto&... hero) { completeHero(player, hero...); });
  // Reads the data again after the first pass, so that the parts just added count for the locks
  // and relation states.
  const Value data = player.getData();
  forEachHero(data, [&](const HeroPrototype& prototype, const Value& hero) {
    renewSkillLocks(player, prototype, hero);
    renewRelationStates(player, data, prototype, hero);
  });
}

Value Heroes::describe(Record& player, std::string_view heroId) {
  renew(player);
  return player.get({"develop", "heroes", heroId});
}

Value Heroes::rank(Call& call) {
  Value ranks = Value::map();
  // The size is taken before the entry is added, so the first hero gets 1 and the second 2.
  for (const std::string& id : Strength(call.player.getData()).getHeroIdsByCombat()) ranks.set(id, ranks.size() + 1);
  return Value::map({{"heroesRank", ranks}});
}
