#pragma once

#include "engine/Geometry.h"
#include "qel/gameplay/heroes/collection/model/PlayerCollection.h"
#include "vosk/Facade.h"

class BagSystem;
class CollectionService;
class DevelopSystem;
class HeroLookups;
class StageSystem;
class SystemKeeper;

// The part of `CollectionSystem` that answers questions. Nothing is kept: every call works out its answer.
class CollectionQueries : public Facade<CollectionService> {
 public:
  PlayerCollection* getCollection() const;
  // Returns null if the player doesn't own the hero.
  const CollectHero* getHeroRecord(std::string_view heroId) const;

  // The heroes of all teams, in the teams' order. A hero who belongs to two teams counts twice, and a placeholder
  // counts as a hero whom the player doesn't own.
  struct HeroIds {
    std::vector<std::string> owned;
    // The last place of each hero in `owned`, from 1.
    std::map<std::string, int> places;
    int total = 0;
    std::vector<std::string> notOwned;
  };
  HeroIds getCollectHeroConfigIds() const;

  // Returns the numbers of owned heroes and of all heroes, such as "12/40".
  std::string getCollectHeroProgress() const;
  bool isTeamCollected(std::string_view teamId) const;
  bool isGroupComplete(std::string_view groupId) const { return isTeamCollected(groupId); }
  // Returns how many teams are complete, and how many there are.
  std::pair<int, int> getCollectGroupProgress() const;
  int getGroupStarNum(std::string_view groupId) const;
  // Returns how many of the owned heroes' secrets are opened, as a share from 0 to 1.
  double getSecretCollectProgress() const;

  // The functions from here to `getCurPhaseLightAnim` are about the foods that the player makes for a hero, and the
  // favour that the hero gains by them.
  bool isFavorMaterialEnough(const Value& costs) const;
  int getFavorLevel(std::string_view heroId) const;
  // True if the player can pay for one of the hero's open foods.
  bool isHeroPhaseCanUnlock(std::string_view heroId) const;
  // These three look only at the heroes who stand in the main team, not at its substitutes. They make that team the
  // active one in the `TeamBook`.
  bool isMainTeamHasPhaseCanUnlock() const;
  bool isHasPhaseCanUnlock() const { return isMainTeamHasPhaseCanUnlock(); }
  bool isMainTeamById(std::string_view heroId) const;

  // An attribute that a food raises.
  struct FoodAttr {
    std::string attrName;
    double attrNum = 0;
  };
  static std::vector<FoodAttr> getFoodAttrDesc(std::string_view effectId);
  // Returns what the hero's favour gives the hero's team, attribute type to value.
  Value getHeroTeamAttrMap(std::string_view heroId) const;
  double getHeroEnergyEffect(std::string_view heroId) const;
  double getTotalEnergyEffect() const;

  // Returns the frame for the card of a hero whose last finished phase of foods is `phase`, from 1.
  static std::string getPhaseRes(int phase);
  struct PhaseAnim {
    std::string clip, sound;
  };
  // Returns the clip that shows the title for a phase, and its sound.
  static PhaseAnim getPhaseAnimName(int phase);
  struct PhaseLight {
    std::string clip;
    Vec2 offset;
  };
  // Returns the light on the hero's card, or `std::nullopt` if the hero hasn't finished a phase of foods.
  std::optional<PhaseLight> getCurPhaseLightAnim(std::string_view heroId) const;

  // These ask if the player has enough fragments to compose a hero whom they don't own yet.
  bool isHeroCanCompose(std::string_view heroId) const;
  bool isHasCanComposeHero() const;

  // Secrets: the first two ask if one can be opened for its reward, the others if one is ready to light up.
  bool isHeroCanGetSecretReward(std::string_view heroId) const;
  bool isCanGetSecretReward() const { return holdsForAnyOwned(&CollectionQueries::isHeroCanGetSecretReward); }
  bool isHeroSecretCanUnlock(std::string_view heroId) const;
  bool isHasSecretCanUnlock() const { return holdsForAnyOwned(&CollectionQueries::isHeroSecretCanUnlock); }

  // What an owned hero has gained since a file of the album last recorded their star and quality.
  struct FileGain {
    int stars = 0, qualityLevels = 0;
    int getPoints() const { return std::max(stars, 0) + std::max(qualityLevels, 0); }
  };
  // Returns 0 for both if the player doesn't own the hero.
  FileGain checkFileHeroUpdate(const CollectFileHero& recorded) const;
  static bool checkFileHeroActive(const CollectFileHero& hero) { return hero.getStatus() == CollectLockType::kLock; }
  // The first two ask if an owned hero could be recorded for the first time, the others if recording a hero would gain
  // points.
  bool checkFileSubActiveRedpoint(std::string_view fileId) const;
  bool checkFilesActiveRedpoint() const { return holdsForAnyFile(&CollectionQueries::checkFileSubActiveRedpoint); }
  bool checkFileSubRedpoint(std::string_view fileId) const;
  bool checkFilesRedpoint() const { return holdsForAnyFile(&CollectionQueries::checkFileSubRedpoint); }
  int64_t getFileCombat(std::string_view fileId) const;
  int64_t getAllFilesCombat() const;

  bool checkMemoriesRedpoint() const;
  // Always false, since stories have no red points.
  static bool isHasStoryUnlock() { return false; }
  static bool isHeroStoryCanUnlock(std::string_view /*heroId*/) { return false; }
  bool isHasTeamReward() const;
  // The red point of the button that leads to the collection. Foods, memories, secrets that can light up, and recorded
  // heroes who have grown have red points only inside the collection.
  bool hasRedPoint() override;

 protected:
  Inject<DevelopSystem> _developSystem{this};
  Inject<HeroLookups> _heroLookups{this};
  Inject<SystemKeeper> _systemKeeper{this};

 private:
  using Question = bool (CollectionQueries::*)(std::string_view id) const;
  bool holdsForAnyOwned(Question question) const;
  bool holdsForAnyFile(Question question) const;

  Inject<BagSystem> _bagSystem{this};
  Inject<StageSystem> _stageSystem{this};
};
