/*
 * Answers questions about the album by joining the records in `PlayerCollection` with the player's
 * heroes, bag, teams and stage progress, and with the config. Questions about one hero go through
 * `getHeroRecord`, whose null for a hero not owned turns into false, zero or an empty result.
 * Questions about the whole album take the ids from `getCollectHeroConfigIds` or the file list and
 * put the question for one id to them in turn. `hasRedPoint` joins several of these into the
 * answer for the album's entrance.
 */
#include "qel/gameplay/heroes/collection/controller/CollectionQueries.h"

#include <algorithm>
#include <cmath>

#include "foundation/Format.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/base/systems/SystemKeeper.h"
#include "qel/base/text/HeroAttrTypeConfig.h"
#include "qel/gameplay/campaign/stage/controller/StageSystem.h"
#include "qel/gameplay/campaign/stage/model/BaseStage.h"
#include "qel/gameplay/heroes/hero/controller/HeroLookups.h"
#include "qel/gameplay/heroes/hero/team/TeamBook.h"
#include "qel/gameplay/player/bag/controller/BagSystem.h"
#include "qel/gameplay/player/develop/controller/DevelopSystem.h"
#include "qel/gameplay/player/develop/model/Player.h"
#include "qel/rules/attributes/HeroAttributeType.h"
#include "qel/rules/collection/CollectRules.h"

PlayerCollection* CollectionQueries::getCollection() const {
  return _developSystem->getPlayer()->getCollection().get();
}

const CollectHero* CollectionQueries::getHeroRecord(std::string_view heroId) const {
  // Ownership is asked first, so a record that the collection holds for a hero not owned stays
  // hidden from the callers.
  return _heroLookups->hasHero(heroId) ? getCollection()->getHeroRecord(heroId) : nullptr;
}

// Goes through the teams once and sorts their heroes into owned and not owned. With teams {A, B}
// and {A}, where only A is owned, `owned` is A, A, `notOwned` is B, `total` is 3 and A's place is
// 2.
CollectionQueries::HeroIds CollectionQueries::getCollectHeroConfigIds() const {
  HeroIds ids;
  for (const CollectTeam* team : getCollection()->getTeamList())
    for (const std::string& id : team->getHero()) {
      ++ids.total;
      const bool isOwned = _heroLookups->hasHero(id);
      (isOwned ? ids.owned : ids.notOwned).push_back(id);
      // The size is read after the hero was added, so places begin at 1. A hero who comes again
      // overwrites the earlier place.
      if (isOwned) ids.places[id] = static_cast<int>(ids.owned.size());
    }
  return ids;
}

bool CollectionQueries::holdsForAnyOwned(Question question) const {
  // The search ends at the first hero for whom the question holds. With no owned heroes the answer
  // is false.
  return std::ranges::any_of(getCollectHeroConfigIds().owned,
                             [&](const std::string& id) { return (this->*question)(id); });
}

// ---- Progress

std::string CollectionQueries::getCollectHeroProgress() const {
  const HeroIds ids = getCollectHeroConfigIds();
  return StringFormat("{}/{}", ids.owned.size(), ids.total);
}

bool CollectionQueries::isTeamCollected(std::string_view teamId) const {
  const CollectTeam* team = PlayerCollection::find(getCollection()->getTeamMap(), teamId);
  // An unknown id gives false, but a known team without heroes counts as collected, since `all_of`
  // is true for an empty list. `isGroupComplete` passes a group's id to this lookup, so a group is
  // complete only if a team has the same id.
  return team && std::ranges::all_of(team->getHero(), [this](const auto& id) { return _heroLookups->hasHero(id); });
}

std::pair<int, int> CollectionQueries::getCollectGroupProgress() const {
  const auto& groups = getCollection()->getGroupList();
  const auto isComplete = [this](const CollectGroup* group) { return isGroupComplete(group->getId()); };
  return {static_cast<int>(std::ranges::count_if(groups, isComplete)), static_cast<int>(groups.size())};
}

int CollectionQueries::getGroupStarNum(std::string_view groupId) const {
  const CollectGroup* group = PlayerCollection::find(getCollection()->getGroupMap(), groupId);
  return group ? group->getStarNum() : 0;
}

// Adds up the secrets of all heroes before dividing, so a hero with many secrets weighs more.
// Heroes with 2 of 2 and 0 of 6 opened give 2 / 8 = 0.25, not the mean of their shares, 0.5.
double CollectionQueries::getSecretCollectProgress() const {
  double opened = 0, all = 0;
  for (const std::string& id : getCollectHeroConfigIds().owned) {
    const auto [hisOpened, hisAll] = getHeroRecord(id)->getSecretUnlockNum();
    opened += hisOpened;
    all += hisAll;
  }
  // Without any secrets, `all` is 0, and the test avoids dividing by it.
  return all > 0 ? opened / all : 0;
}

// ---- Foods

bool CollectionQueries::isFavorMaterialEnough(const Value& costs) const { return _bagSystem->checkCostsEnough(costs); }

int CollectionQueries::getFavorLevel(std::string_view heroId) const {
  const CollectHero* record = getHeroRecord(heroId);
  return record ? record->getFavorLevel() : 0;
}

// A food has to be both open and payable. The costs are compared with the bag food by food, so
// true means that one food can be made, not that all the open ones can be paid for together.
bool CollectionQueries::isHeroPhaseCanUnlock(std::string_view heroId) const {
  const CollectHero* record = getHeroRecord(heroId);
  return record && std::ranges::any_of(record->getFavors(), [this](const auto& entry) {
           const CollectFavor& favor = entry.second;
           return favor.getStatus() == CollectLockType::kCanUnlock && isFavorMaterialEnough(favor.getCost());
         });
}

bool CollectionQueries::isMainTeamHasPhaseCanUnlock() const {
  const Team* team = _developSystem->getTeamBook()->activeTeam(TeamType::kMain);
  // The number of positions comes from the matrix that the config names, and positions count from
  // 1, hence the `<=`.
  const Value& matrix = ConfigReader::requireRecordById("BattleMatrix", ConfigReader::getConfigValue("Stage_Matrix"));
  for (int position = 1; position <= matrix["BattleField"].asInt(); ++position)
    if (isHeroPhaseCanUnlock(team->getMemberHeroId(position))) return true;
  return false;
}

bool CollectionQueries::isMainTeamById(std::string_view heroId) const {
  constexpr int kMostPositions = 9;
  const Team* team = _developSystem->getTeamBook()->activeTeam(TeamType::kMain);
  for (int position = 1; position <= kMostPositions; ++position)
    if (const Hero* hero = team->getMemberHero(position); hero && hero->getId() == heroId) return true;
  return false;
}

// Pairs two parallel lists of the effect's record, `AttrType` and `Value`. The number of lines
// made so far serves as the index: for the second type `lines` holds one entry, so `Value[1]` is
// read before the new line is added.
std::vector<CollectionQueries::FoodAttr> CollectionQueries::getFoodAttrDesc(std::string_view effectId) {
  const Value& effect = ConfigReader::getRecordById("SkillAttrEffect", effectId);
  std::vector<FoodAttr> lines;
  for (const Value& type : effect["AttrType"].items())
    lines.push_back({HeroAttrTypeConfig::getAttName(type.text()), effect["Value"][lines.size()].asNumber()});
  return lines;
}

// Sums the effects by attribute type, each worked out for its level. Two effects that give 10 and
// 5 of the same type become 15. The first value of a type is added to an entry that doesn't exist
// yet, which has to read as 0. An effect for which the formula has no result is left out.
Value CollectionQueries::getHeroTeamAttrMap(std::string_view heroId) const {
  Value sums = Value::map();
  const CollectHero* record = getHeroRecord(heroId);
  if (!record) return sums;
  for (const auto& [effectId, level] : record->getTeamShowEffectList())
    if (const auto effect = AttrEffectFormula::getAttrMapByEffectId(effectId, level))
      for (const auto& [type, value] : effect->attrMap.entries())
        sums.set(type, sums[type].asNumber() + value.asNumber());
  return sums;
}

// The config gives these effects in thousandths, so they are summed as they are and divided once
// at the end: 50 and 25 give 0.075.
double CollectionQueries::getHeroEnergyEffect(std::string_view heroId) const {
  double thousandths = 0;
  if (const CollectHero* record = getHeroRecord(heroId))
    for (const Value& effect : record->getEnergyEffectList())
      thousandths += SpecialEffectFormula::getAddNumByConfig(effect);
  return thousandths / 1000;
}

double CollectionQueries::getTotalEnergyEffect() const {
  double energy = 0;
  for (const std::string& id : getCollectHeroConfigIds().owned) energy += getHeroEnergyEffect(id);
  return energy;
}

std::string CollectionQueries::getPhaseRes(int phase) {
  // Phases count from 1 and the config list from 0, so phase 1 takes entry 0. A caller must not
  // pass 0.
  return ConfigReader::getConfigValue("Collect_Favor_Frame")[phase - 1].asText();
}

CollectionQueries::PhaseAnim CollectionQueries::getPhaseAnimName(int phase) {
  // Phases out of range take the nearest clip: 0 plays that of phase 1, and one too high plays
  // that of `kMostPhases`.
  return {StringFormat("phase{}_lianziqiehuan", std::clamp(phase, 1, FavorProgress::kMostPhases)),
          "Se_Effect_Relation"};
}

std::optional<CollectionQueries::PhaseLight> CollectionQueries::getCurPhaseLightAnim(std::string_view heroId) const {
  static constexpr Vec2 kOffsets[FavorProgress::kMostPhases] = {{0, 26}, {1, -6}, {1, -6}, {0, -6}, {0, -6}, {0, -6}};
  const CollectHero* record = getHeroRecord(heroId);
  const int phase = record ? record->countDonePhases() : 0;
  // Both a hero not owned and one without a finished phase come out as 0. Leaving here also keeps
  // the index below from becoming -1. For phase 2 the result is "light2_lianziqiehuan" with the
  // offset {1, -6}.
  if (phase == 0) return {};
  return PhaseLight{StringFormat("light{}_lianziqiehuan", phase), kOffsets[phase - 1]};
}

// ---- Heroes and their secrets

bool CollectionQueries::isHeroCanCompose(std::string_view heroId) const {
  // An id without a prototype can't be composed, so such entries among `notOwned` simply answer
  // false. Having exactly as many fragments as `CombineCost` is enough.
  const HeroPrototype* prototype = HeroPrototype::find(heroId);
  return prototype && !_heroLookups->hasHero(heroId) &&
         _bagSystem->getItemCount(prototype->getFragmentId()) >= prototype->getConfig()["CombineCost"].asInt();
}

bool CollectionQueries::isHasCanComposeHero() const {
  return std::ranges::any_of(getCollectHeroConfigIds().notOwned,
                             [this](const std::string& id) { return isHeroCanCompose(id); });
}

bool CollectionQueries::isHeroCanGetSecretReward(std::string_view heroId) const {
  const CollectHero* record = getHeroRecord(heroId);
  // Reads the status of the hero's secrets, whereas `isHeroSecretCanUnlock` relies on the record's
  // own list of those ready to light up. The two can differ for the same hero.
  return record && std::ranges::any_of(record->getSecretIdList(), [record](const std::string& id) {
           return record->getSecretStatusById(id) == CollectLockType::kCanUnlock;
         });
}

bool CollectionQueries::isHeroSecretCanUnlock(std::string_view heroId) const {
  const CollectHero* record = getHeroRecord(heroId);
  return record && !record->getCanUnlockSecrets().empty();
}

// ---- Files

CollectionQueries::FileGain CollectionQueries::checkFileHeroUpdate(const CollectFileHero& recorded) const {
  const Hero* hero = _heroLookups->getHeroById(recorded.getId());
  if (!hero) return {};
  return {hero->getStar() - recorded.getStar(),
          CollectRules::getQualityLevel(hero->getQuality()) - CollectRules::getQualityLevel(recorded.getQuality())};
}

bool CollectionQueries::checkFileSubActiveRedpoint(std::string_view fileId) const {
  const CollectFile* file = PlayerCollection::find(getCollection()->getFileMap(), fileId);
  // The status kLock alone says that the hero isn't recorded yet, not that the player has the
  // hero, so ownership is asked as well.
  return file && std::ranges::any_of(file->getHeroList(), [this](const CollectFileHero& hero) {
           return _heroLookups->hasHero(hero.getId()) && checkFileHeroActive(hero);
         });
}

bool CollectionQueries::checkFileSubRedpoint(std::string_view fileId) const {
  const CollectFile* file = PlayerCollection::find(getCollection()->getFileMap(), fileId);
  // Ownership needs no test of its own here, because `checkFileHeroUpdate` returns zeros for a
  // hero not owned.
  return file && std::ranges::any_of(file->getHeroList(), [this](const CollectFileHero& hero) {
           return checkFileHeroUpdate(hero).getPoints() > 0;
         });
}

bool CollectionQueries::holdsForAnyFile(Question question) const {
  // While "Collect_File" is locked, both questions about all files are false, whatever the files
  // hold.
  return _systemKeeper->isUnlock("Collect_File") &&
         std::ranges::any_of(getCollection()->getFileList(),
                             [&](const CollectFile* file) { return (this->*question)(file->getId()); });
}

int64_t CollectionQueries::getFileCombat(std::string_view fileId) const {
  using namespace HeroAttributeType;
  const CollectFile* file = PlayerCollection::find(getCollection()->getFileMap(), fileId);
  if (!file) return 0;
  const Value attributes = file->getAttrMap();
  const Value& weights = ConfigReader::getConfigValue("CollectFile_BattleValue");
  // The first weight brings HP to the scale of attack and defence, the second scales the sum, and
  // the result is rounded up. With weights of 0.1 and 1.25, attack 100, defence 50 and HP 1000
  // give 250 * 1.25 = 312.5, so 313.
  const double sum = attributes[kAttack].asNumber() + attributes[kDefense].asNumber() +
                     attributes[kHp].asNumber() * weights[0].asNumber();
  return static_cast<int64_t>(std::ceil(sum * weights[1].asNumber()));
}

// Adds numbers that are already rounded up, so the total matches the sum of the files' own
// numbers: two files of 10.2 count as 11 each and give 22. An id in the config without a file adds
// 0.
int64_t CollectionQueries::getAllFilesCombat() const {
  int64_t combat = 0;
  for (const Value& id : ConfigReader::getConfigValue("CollectTitleList").items()) combat += getFileCombat(id.text());
  return combat;
}

// ---- Red points

bool CollectionQueries::checkMemoriesRedpoint() const {
  const Value& groups = ConfigReader::getConfigValue("CollectMemoryGroup");
  const int maps = _stageSystem->getStage(StageType::kMain)->getUnlockMapCount();
  // Looks only at the maps that the player has reached. Map 0 is the first entry of the config,
  // which therefore needs an entry for each unlocked map.
  for (int map = 0; map < maps; ++map)
    for (const Value& id : groups[map]["memory"].items()) {
      const CollectMemory* memory = PlayerCollection::find(getCollection()->getMemoryMap(), id.text());
      if (memory && memory->getStatus() == CollectLockType::kCanUnlock) return true;
    }
  return false;
}

bool CollectionQueries::isHasTeamReward() const {
  return _systemKeeper->isUnlock("Collect_Collection") &&
         std::ranges::count(getCollection()->getGroupList(), CollectLockType::kCanUnlock, &CollectGroup::getTeamLock) >
             0;
}

bool CollectionQueries::hasRedPoint() {
  // The entrance's lock is asked first, so a locked album shows no red point even if something
  // inside is ready.
  return _systemKeeper->isUnlock("Collect_System") &&
         (isHasTeamReward() || checkFilesActiveRedpoint() || isHasCanComposeHero() || isCanGetSecretReward() ||
          isHasStoryUnlock());
}
