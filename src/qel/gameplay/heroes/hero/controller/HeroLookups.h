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

// Answers questions about heroes, owned or not. It changes nothing and keeps nothing, so whoever only asks injects
// this.
class HeroLookups : public Actor {
 public:
  // Owned heroes.
  HeroList* getHeroList() const;
  const HeroList::Heroes& getHeros() const { return getHeroList()->getHeros(); }
  std::vector<std::string> getOwnHeroIds() const { return getHeroList()->getOwnHeroIds(); }
  std::vector<std::string> getHeroIdsByType(std::string_view type) const;
  std::vector<std::string> getHerosBySchool(std::string_view school) const;
  // Null for one that the player doesn't own.
  Hero* getHeroById(std::string_view heroId) const { return getHeroList()->getHeroById(heroId); }
  int getHeroCount() const { return getHeroList()->getHeroCount(); }
  bool hasHero(std::string_view heroId) const { return getHeroList()->hasHero(heroId); }
  int getHeroTopRarity() const;
  int64_t getBestHeroesCombat() const { return getStrength().getBestHeroesCombat(); }
  // The strongest first; of these, those with skins.
  std::vector<std::string> getEmbattleSortHeroList() const;
  std::vector<std::string> getHasSkinHeroList() const;
  // The one marked to assist friends, else the strongest. These give an empty text for nobody.
  std::string getAssistHeroId() const;
  std::string getFirstBlueQuailtyHero() const;
  // True while nobody is marked.
  bool checkAssistHeroId() const;
  // For `HeroGrowth::planEvolution` and the like. Don't keep it: it ends with the next diff.
  const Strength& getStrength() const;

  // The catalogue. Heroes show as the server grows older.
  const HeroPrototype* getHeroProById(std::string_view heroId) const { return HeroPrototype::find(heroId); }
  bool canShowHero(std::string_view heroId) const;
  std::vector<std::string> filterHeroList(std::vector<std::string> heroIds) const;
  // Those owned or shown, in the table's order.
  std::vector<std::string> getTotalHeroIds() const;
  // What each of them is worth without his place in a team.
  std::map<std::string, int64_t> getCombatCache() const;
  int getActualHeroRarity(std::string_view heroId) const;
  std::string getBattleModelByHeroId(std::string_view heroId) const;
  bool checkHeroModelChange(std::string_view heroId) const;
  // The moves of his showcase, "win" last.
  std::vector<std::string> getShowSkillAnimPath(std::string_view heroId) const;
  static std::optional<TeamRules::SchoolBuff> parseTeamActive(const std::vector<std::string>& sectTypes) {
    return TeamRules::parseTeamActive(sectTypes);
  }

  // Levels.
  int64_t getHeroExpByLvl(int level) const { return HeroGrowth::getHeroExpByLvl(level); }
  int64_t getNeedExpByLevel(std::string_view heroId, int level) const;
  int64_t getItemExtraExp(int64_t baseExp) const { return getStrength().getEffectManager().getExtraExp(baseExp); }
  // The tab that suits the player's level: {`tabType`}, or nothing.
  Value getStrengthenLink() const;

  // Qualities. The second is for one that surely has a next.
  std::optional<int> getNextQuality(int quality) const { return HeroGrowth::getNextQuality(quality); }
  int getNextQualityIndex(int quality) const { return getNextQuality(quality).value(); }
  // Empty for one without a name.
  std::string getQualityName(const Value& quality) const;
  bool checkHeroMaxQuality(std::string_view heroId) const;

  // Stars and fragments.
  bool checkHeroMaxStar(std::string_view heroId) const;
  std::string getUnLockSoulByStar(std::string_view heroId, int star) const;
  int64_t getHeroDebrisCount(std::string_view heroId) const;
  int64_t getHeroOwnerFragCount(std::string_view heroId) const { return getHeroDebrisCount(heroId); }
  int64_t getComposeHeroFragCount(std::string_view heroId) const;
  bool canCompareDebris(std::string_view heroId) const;
  // What can be exchanged for his fragments.
  std::string getDebrisItemByHeroId(std::string_view heroId) const;
  // The fragments held of other heroes with that flag, the lowest rarity first: a list of {`id`, `heroId`, `count`,
  // `sort`}.
  Value getHerosPieceBySectType(std::string_view sectId, std::string_view curHeroId) const;
  int64_t getPieceEnagery(std::string_view pieceId) const;
  int getVelarLevelById(std::string_view heroId) const;
  std::pair<int, int> getSubHeroSoulLevelById(std::string_view) const { return {0, 0}; }

  // Null when he isn't owned or has none such.
  const Relation* getRelationById(std::string_view heroId, std::string_view relationId) const;
  // Each target of the relation, and whether it is a hero that the player owns.
  std::map<std::string, bool> getHeroRelatioDescResult(std::string_view relationId) const;
  // Of an owned hero's relations: the active ones; those that can be developed; the sum of their levels, and all.
  int getHeroRelationSubCountById(std::string_view heroId) const;
  int getCanDevelopRelationSubCountById(std::string_view heroId) const;
  std::pair<int, int> getHeroRelationSubLevelById(std::string_view heroId) const;
  std::pair<int, int> get(std::string_view heroId) const { return getHeroRelationSubLevelById(heroId); }
  // How far the conditions of that level are met.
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
