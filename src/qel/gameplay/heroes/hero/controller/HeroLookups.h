#pragma once

#include <optional>

#include "qel/gameplay/heroes/hero/HeroTypes.h"
#include "qel/gameplay/heroes/hero/model/Hero.h"
#include "qel/gameplay/heroes/hero/model/HeroList.h"
#include "qel/rules/heroes/HeroGrowth.h"
#include "qel/rules/heroes/TeamRules.h"
#include "vosk/Actor.h"

class BagSystem;
class DevelopSystem;
class LoginSystem;
class SystemKeeper;

// Answers questions about heroes, owned or not. It changes nothing and keeps nothing, so inject this class wherever you
// only ask.
class HeroLookups : public Actor {
 public:
  // The heroes that the player owns.
  HeroList* getHeroList() const;
  const HeroList::Heroes& getHeros() const { return getHeroList()->getHeros(); }
  std::vector<std::string> getOwnHeroIds() const { return getHeroList()->getOwnHeroIds(); }
  std::vector<std::string> getHeroIdsByType(std::string_view type) const;
  std::vector<std::string> getHerosBySchool(std::string_view school) const;
  // Returns null for a hero that the player doesn't own.
  Hero* getHeroById(std::string_view heroId) const { return getHeroList()->getHeroById(heroId); }
  int getHeroCount() const { return getHeroList()->getHeroCount(); }
  bool hasHero(std::string_view heroId) const { return getHeroList()->hasHero(heroId); }
  int getHeroTopRarity() const;
  int64_t getBestHeroesCombat() const { return getStrength().getBestHeroesCombat(); }
  // Returns the owned heroes, the strongest first.
  std::vector<std::string> getEmbattleSortHeroList() const;
  // Like `getEmbattleSortHeroList`, but only heroes for whom there are skins.
  std::vector<std::string> getHasSkinHeroList() const;
  // Returns the hero marked to assist friends, or the strongest one if none is marked. "" if the player has no heroes.
  std::string getAssistHeroId() const;
  // Returns the first owned hero of the highest blue quality, or "" if there is none.
  std::string getFirstBlueQuailtyHero() const;
  // True if no hero is marked to assist friends.
  bool checkAssistHeroId() const;
  // Returns what functions such as `HeroGrowth::planEvolution` ask for. Don't keep the reference: it ends with the next
  // change of the player's data.
  const Strength& getStrength() const;

  // All heroes of the tables. Some are shown only once the server has run for enough days.
  const HeroPrototype* getHeroProById(std::string_view heroId) const { return HeroPrototype::find(heroId); }
  bool canShowHero(std::string_view heroId) const;
  std::vector<std::string> filterHeroList(std::vector<std::string> heroIds) const;
  // Returns the heroes that are owned or can be shown, in the table's order.
  std::vector<std::string> getTotalHeroIds() const;
  // Returns the combat of each hero of `getTotalHeroIds`, by hero id. What a place in a team adds isn't counted.
  std::map<std::string, int64_t> getCombatCache() const;
  int getActualHeroRarity(std::string_view heroId) const;
  std::string getBattleModelByHeroId(std::string_view heroId) const;
  bool checkHeroModelChange(std::string_view heroId) const;
  // Returns the moves with which the hero shows off; the last one is "win".
  std::vector<std::string> getShowSkillAnimPath(std::string_view heroId) const;
  static std::optional<TeamRules::SchoolBuff> parseTeamActive(const std::vector<std::string>& sectTypes) {
    return TeamRules::parseTeamActive(sectTypes);
  }

  // Levels.
  int64_t getHeroExpByLvl(int level) const { return HeroGrowth::getHeroExpByLvl(level); }
  int64_t getNeedExpByLevel(std::string_view heroId, int level) const;
  int64_t getItemExtraExp(int64_t baseExp) const { return getStrength().getEffectManager().getExtraExp(baseExp); }
  // Returns the tab of the hero screen that suits the player's level, as {`tabType`}, or `Value()` if there is none.
  Value getStrengthenLink() const;

  // Qualities.
  std::optional<int> getNextQuality(int quality) const { return HeroGrowth::getNextQuality(quality); }
  // Like `getNextQuality`, but throws if there is no next quality.
  int getNextQualityIndex(int quality) const { return getNextQuality(quality).value(); }
  // Returns "" for a quality without a name.
  std::string getQualityName(const Value& quality) const;
  bool checkHeroMaxQuality(std::string_view heroId) const;

  // Stars and fragments.
  bool checkHeroMaxStar(std::string_view heroId) const;
  std::string getUnLockSoulByStar(std::string_view heroId, int star) const;
  int64_t getHeroDebrisCount(std::string_view heroId) const;
  int64_t getHeroOwnerFragCount(std::string_view heroId) const { return getHeroDebrisCount(heroId); }
  int64_t getComposeHeroFragCount(std::string_view heroId) const;
  bool canCompareDebris(std::string_view heroId) const;
  // Returns the item that can be exchanged for fragments of the hero.
  std::string getDebrisItemByHeroId(std::string_view heroId) const;
  // Returns the fragments that the player holds of other heroes than `curHeroId`, if the heroes have the flag `sectId`:
  // a list of {`id`, `heroId`, `count`, `sort`}, the lowest rarity first.
  Value getHerosPieceBySectType(std::string_view sectId, std::string_view curHeroId) const;
  int64_t getPieceEnagery(std::string_view pieceId) const;
  int getVelarLevelById(std::string_view heroId) const;
  std::pair<int, int> getSubHeroSoulLevelById(std::string_view) const { return {0, 0}; }

  // Returns null if the hero isn't owned or has no such relation.
  const Relation* getRelationById(std::string_view heroId, std::string_view relationId) const;
  // Returns each target of the relation, with true if it is a hero that the player owns.
  std::map<std::string, bool> getHeroRelatioDescResult(std::string_view relationId) const;
  // Returns how many of the hero's relations have a level or can get their first one now; 0 if the player doesn't own
  // the hero.
  int getHeroRelationSubCountById(std::string_view heroId) const;
  // Returns how many of the hero's relations can be developed now; 0 if the player doesn't own the hero.
  int getCanDevelopRelationSubCountById(std::string_view heroId) const;
  // Returns the sum of the levels of the hero's relations, and how many relations the hero has. Both are 0 if the
  // player doesn't own the hero.
  std::pair<int, int> getHeroRelationSubLevelById(std::string_view heroId) const;
  std::pair<int, int> get(std::string_view heroId) const { return getHeroRelationSubLevelById(heroId); }
  // Returns how far the conditions of a level of the relation are met.
  RelationRules::Progress getRelationRateByLevel(std::string_view heroId, std::string_view relationId, int level) const;

 protected:
  // Throws for an id that "HeroBase" lacks.
  static const HeroPrototype& requirePrototype(std::string_view heroId);
  int getPlayerLevel() const;

  Inject<DevelopSystem> _developSystem{this};
  Inject<BagSystem> _bagSystem{this};
  Inject<SystemKeeper> _systemKeeper{this};

 private:
  int getServerAgeDays() const;
  static bool isShownAtAge(const Value& hero, int days);
};
