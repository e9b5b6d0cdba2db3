/*
 * Answers questions about heroes by combining the player's own heroes with the config tables. Many
 * methods look for an owned hero first and, if there is none, either use the hero's prototype or
 * return a neutral result such as 0, false or null. The player, bag and skills are read afresh at
 * each call, so results follow the present state and nothing is cached here.
 */
#include "qel/gameplay/heroes/hero/controller/HeroLookups.h"

#include <algorithm>
#include <stdexcept>
#include <tuple>

#include "qel/base/config/ConfigReader.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/heroes/hero/controller/SkillSystem.h"
#include "qel/gameplay/player/bag/controller/BagSystem.h"
#include "qel/gameplay/player/develop/controller/DevelopSystem.h"
#include "qel/gameplay/player/develop/model/Player.h"
#include "qel/launch/login/controller/LoginSystem.h"
#include "qel/rules/heroes/ListedHeroes.h"
#include "vosk/Injector.h"

// An unknown id throws here, so callers can use the result without a test. Methods that pass an id
// on to this one therefore need an id from the hero table, owned or not.
const HeroPrototype& HeroLookups::requirePrototype(std::string_view heroId) {
  const HeroPrototype* prototype = HeroPrototype::find(heroId);
  if (!prototype) throw std::invalid_argument("HeroBase has no hero \"" + std::string(heroId) + "\"");
  return *prototype;
}

int HeroLookups::getPlayerLevel() const { return _developSystem->getPlayer()->getLevel(); }
HeroList* HeroLookups::getHeroList() const { return _developSystem->getPlayer()->getHeroList().get(); }
const Strength& HeroLookups::getStrength() const { return _developSystem->getPlayer()->getStrength(); }

std::vector<std::string> HeroLookups::getHeroIdsByType(std::string_view type) const {
  return getHeroList()->getHeroIdsByType(type);
}

std::vector<std::string> HeroLookups::getHerosBySchool(std::string_view school) const {
  std::vector<std::string> ids;
  for (const auto& [id, hero] : getHeros())
    if (hero->getConfig()["School"].text() == school) ids.push_back(id);
  return ids;
}

// Returns 0 for a player without heroes.
int HeroLookups::getHeroTopRarity() const {
  int top = 0;
  for (const auto& [id, hero] : getHeros()) top = std::max(top, hero->getRareity());
  return top;
}

// The first hero marked as assistant wins at once, however weak. Only if nobody is marked does the
// strongest one count, and the result is "" if no hero is owned.
std::string HeroLookups::getAssistHeroId() const {
  std::string strongest;
  int64_t best = 0;
  for (const std::string& id : getTotalHeroIds()) {
    const Hero* hero = getHeroById(id);
    if (!hero) continue;
    if (hero->getIsAssist()) return id;
    // The comparison is strict, so of two equally strong heroes the earlier one in the table
    // stays.
    if (const int64_t combat = hero->getCombat(); combat > best) std::tie(best, strongest) = std::pair(combat, id);
  }
  return strongest;
}

// True if no hero is marked as assistant yet, not if there is one.
bool HeroLookups::checkAssistHeroId() const {
  return std::ranges::none_of(getHeros(), [](const auto& entry) { return entry.second->getIsAssist(); });
}

// Only a quality of exactly 32 matches, and a hero above it is passed over. The first match in the
// order of the hero list is returned, or "" if there is none.
std::string HeroLookups::getFirstBlueQuailtyHero() const {
  constexpr int kBestBlue = 32;
  for (const auto& [id, hero] : getHeros())
    if (hero->getQuality() == kBestBlue) return id;
  return {};
}

// Sorts by combat, strongest first. Equal combats fall back to the id in descending order, so
// heroes "a" and "b" with 500 each come out as "b", "a", which keeps the order stable between
// calls.
std::vector<std::string> HeroLookups::getEmbattleSortHeroList() const {
  std::vector<std::pair<int64_t, std::string>> ranked;
  for (const auto& [id, hero] : getHeros()) ranked.emplace_back(hero->getCombat(), id);
  std::ranges::sort(ranked, std::greater<>());
  std::vector<std::string> ids;
  for (auto& [combat, id] : ranked) ids.push_back(std::move(id));
  return ids;
}

// Removing ids keeps the others in place, so this list is also ordered by combat.
std::vector<std::string> HeroLookups::getHasSkinHeroList() const {
  std::vector<std::string> ids = getEmbattleSortHeroList();
  std::erase_if(ids, [](const std::string& id) { return requirePrototype(id).getConfig()["HeroSkin"].empty(); });
  return ids;
}

// Covers shown heroes as well as owned ones. A hero who isn't owned counts with the basic power
// from the table.
std::map<std::string, int64_t> HeroLookups::getCombatCache() const {
  std::map<std::string, int64_t> combats;
  for (const std::string& id : getTotalHeroIds()) {
    const Hero* hero = getHeroById(id);
    combats[id] = hero ? hero->getCombatWithoutPos() : requirePrototype(id).getConfig()["BasicPower"].asInt();
  }
  return combats;
}

// The login system is looked up at the moment of the call and may be absent. That case and a
// negative number of days both count as day 0.
int HeroLookups::getServerAgeDays() const {
  const Ref<LoginSystem> login = getInjector()->getInstance<LoginSystem>();
  return login ? std::max(0, login->getOpenServerDays()) : 0;
}

bool HeroLookups::isShownAtAge(const Value& hero, int days) { return ListedHeroes::isShownAtAge(hero, days); }

// Goes by the server's age alone. An owned hero gets no exception here, unlike in
// `getTotalHeroIds`.
bool HeroLookups::canShowHero(std::string_view heroId) const {
  return isShownAtAge(ConfigReader::getRecordById("HeroBase", heroId), getServerAgeDays());
}

std::vector<std::string> HeroLookups::filterHeroList(std::vector<std::string> heroIds) const {
  std::erase_if(heroIds, [this](const std::string& id) { return !canShowHero(id); });
  return heroIds;
}

// An owned hero is listed even if the server is too young to show him. The order is that of the
// table, on which the tie rules of other methods rest.
std::vector<std::string> HeroLookups::getTotalHeroIds() const {
  const int days = getServerAgeDays();
  std::vector<std::string> ids;
  // The key "$" is skipped because it must not be taken for a hero id.
  for (const auto& [id, hero] : ConfigReader::getDataTable("HeroBase").entries())
    if (id != "$" && (hasHero(id) || isShownAtAge(hero, days))) ids.push_back(id);
  return ids;
}

// An owned hero's rarity may differ from the one in the table, so the owned hero is asked first.
int HeroLookups::getActualHeroRarity(std::string_view heroId) const {
  const Hero* hero = getHeroById(heroId);
  return hero ? hero->getRareity() : requirePrototype(heroId).getRarity();
}

std::string HeroLookups::getBattleModelByHeroId(std::string_view heroId) const {
  const Hero* hero = getHeroById(heroId);
  return hero ? hero->getModelId() : requirePrototype(heroId).getModelId();
}

// Compares the present model with the configured one. A hero who isn't owned has no present model,
// which gives false.
bool HeroLookups::checkHeroModelChange(std::string_view heroId) const {
  const Hero* hero = getHeroById(heroId);
  return hero && hero->getModelId() != hero->getCfgModel();
}

// Skills without an animation are left out. The list is never empty, since "win" is added at the
// end in every case.
std::vector<std::string> HeroLookups::getShowSkillAnimPath(std::string_view heroId) const {
  std::vector<std::string> moves;
  for (const std::string& skillId : SkillSystem::getAnimSkillIds(heroId))
    if (const Value& move = SkillRules::getConfig(skillId)["Anima"]; move.isOn()) moves.push_back(move.asText());
  moves.emplace_back("win");
  return moves;
}

int64_t HeroLookups::getNeedExpByLevel(std::string_view heroId, int level) const {
  return HeroGrowth::getNeedExp(requirePrototype(heroId), level);
}

// Each entry whose level is reached replaces the one before, so the last match wins and the config
// must list levels in ascending order. With levels 1, 10 and 20, a player of level 15 gets the tab
// of the entry for 10. The result is nothing if no level is reached.
Value HeroLookups::getStrengthenLink() const {
  Value link;
  for (const Value& entry : ConfigReader::getConfigValue("Hero_StrengthenLink").items())
    if (entry["level"].asInt() <= getPlayerLevel()) link = Value::map({{"tabType", entry["type"].asInt()}});
  return link;
}

// The two config lists belong together by index. If the qualities are 10, 20 and 21, then quality
// 21 is found at index 2 and takes the third name. Both lists must be changed together. An
// unlisted quality gives "".
std::string HeroLookups::getQualityName(const Value& quality) const {
  const Value& qualities = ConfigReader::getConfigValue("Hero_Quality");
  for (size_t i = 0; i < qualities.size(); ++i)
    if (qualities[i].asInt() == quality.asInt())
      return Strings::get(ConfigReader::getConfigValue("Hero_QualityName")[i].text());
  return {};
}

// False for a hero who isn't owned, so false doesn't mean that the hero can still be raised.
bool HeroLookups::checkHeroMaxQuality(std::string_view heroId) const {
  const Hero* hero = getHeroById(heroId);
  return hero && hero->getQuality() == ConfigReader::getConfigValue("Hero_Maxquality").asInt();
}

bool HeroLookups::checkHeroMaxStar(std::string_view heroId) const {
  const Hero* hero = getHeroById(heroId);
  return hero && hero->getStar() == ConfigReader::getConfigValue("Hero_Maxstar").asInt();
}

std::string HeroLookups::getUnLockSoulByStar(std::string_view heroId, int star) const {
  return requirePrototype(heroId).getStarConfig(star)["BattleSoul"].asText();
}

// A negative count from the bag is treated as none.
int64_t HeroLookups::getHeroDebrisCount(std::string_view heroId) const {
  return std::max<int64_t>(0, _bagSystem->getItemCount(requirePrototype(heroId).getFragmentId()));
}

int64_t HeroLookups::getComposeHeroFragCount(std::string_view heroId) const {
  return requirePrototype(heroId).getStarNumByCompose();
}

// Having exactly the needed number is enough: 30 of 30 gives true, 29 of 30 false.
bool HeroLookups::canCompareDebris(std::string_view heroId) const {
  return getHeroDebrisCount(heroId) >= getComposeHeroFragCount(heroId);
}

std::string HeroLookups::getDebrisItemByHeroId(std::string_view heroId) const {
  return HeroGrowth::getStarFragmentId(requirePrototype(heroId));
}

// Lists the fragments in the bag that belong to heroes of a sect, without those of the current
// hero. The heroes need not be owned.
Value HeroLookups::getHerosPieceBySectType(std::string_view sectId, std::string_view curHeroId) const {
  std::vector<Value> pieces;
  for (const std::string& id : getTotalHeroIds()) {
    const HeroPrototype& prototype = requirePrototype(id);
    const int64_t count = getHeroDebrisCount(id);
    if (id == curHeroId || count == 0 || !prototype.getFlagMap().contains(sectId)) continue;
    pieces.push_back(Value::map(
        {{"id", prototype.getFragmentId()}, {"heroId", id}, {"count", count}, {"sort", getActualHeroRarity(id)}}));
  }
  // Lowest rarity comes first. The sort is stable, so heroes of equal rarity keep the order of the
  // table.
  std::ranges::stable_sort(pieces, {}, [](const Value& piece) { return piece["sort"].asInt(); });
  return Value::takeList(pieces);
}

// Finds the hero to whom the piece belongs and reads the energy by that hero's rarity, written as
// a text key. For an owned hero this is the actual rarity, so the value of a piece can change with
// the hero. A piece that belongs to no hero gives 0.
int64_t HeroLookups::getPieceEnagery(std::string_view pieceId) const {
  for (const auto& [id, hero] : ConfigReader::getDataTable("HeroBase").entries())
    if (hero["ItemId"].text() == pieceId)
      return ConfigReader::getConfigValue("HeroPotential_Energy")[std::to_string(getActualHeroRarity(id))].asInt();
  return 0;
}

// Returns 0 if the hero has no such skill at present, so callers needn't test for null.
int HeroLookups::getVelarLevelById(std::string_view heroId) const {
  const Skill* skill = _developSystem->getSkillSystem()->getVelarSkill(heroId);
  return skill ? skill->getLevel() : 0;
}

// The result is null if the hero isn't owned, so test it before use.
const Relation* HeroLookups::getRelationById(std::string_view heroId, std::string_view relationId) const {
  const Hero* hero = getHeroById(heroId);
  return hero ? hero->getRelationList()->getRelationById(relationId) : nullptr;
}

// Works from the player's strength data and the table, so the hero need not be owned.
RelationRules::Progress HeroLookups::getRelationRateByLevel(std::string_view heroId, std::string_view relationId,
                                                            int level) const {
  const Value& relation = ConfigReader::getRecordById("HeroRelation", relationId);
  return RelationRules::getProgress(getStrength().getData(), heroId, relation, level);
}

// Each target of the relation gets an entry, but only a relation between heroes can have true
// ones. For other types all targets are false, whatever the player owns.
std::map<std::string, bool> HeroLookups::getHeroRelatioDescResult(std::string_view relationId) const {
  const Value& relation = ConfigReader::getRecordById("HeroRelation", relationId);
  std::map<std::string, bool> owned;
  for (const Value& target : relation["RelationList"].items())
    owned[target.asText()] = relation["Type"].text() == RelationType::kHero && hasHero(target.text());
  return owned;
}

// Counts the relations that are active already, while the next method counts those that can be
// developed now.
int HeroLookups::getHeroRelationSubCountById(std::string_view heroId) const {
  const Hero* hero = getHeroById(heroId);
  return hero ? int(std::ranges::count_if(hero->getRelationList()->getRelationArr(), &Relation::getIsActive)) : 0;
}

int HeroLookups::getCanDevelopRelationSubCountById(std::string_view heroId) const {
  const Hero* hero = getHeroById(heroId);
  return hero ? int(std::ranges::count_if(hero->getRelationList()->getRelationArr(), &Relation::getCanDevelop)) : 0;
}

// The first number is the sub level of the whole relation list, the second how many relations it
// has. Both are 0 for a hero who isn't owned.
std::pair<int, int> HeroLookups::getHeroRelationSubLevelById(std::string_view heroId) const {
  const Hero* hero = getHeroById(heroId);
  if (!hero) return {0, 0};
  return {hero->getRelationList()->getSubLevel(), int(hero->getRelationList()->getRelationArr().size())};
}
