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

// The part of `CollectionSystem` that answers questions. Every answer is worked out anew.
class CollectionQueries : public Facade<CollectionService> {
 public:
  PlayerCollection* getCollection() const;
  // Null for a hero that the player doesn't own.
  const CollectHero* getHeroRecord(std::string_view heroId) const;

  // The places of all teams, in order. A hero who stands in two counts twice, and a placeholder as missing.
  struct HeroIds {
    std::vector<std::string> owned;
    // Each one's last place in `owned`, from 1.
    std::map<std::string, int> places;
    int total = 0;
    std::vector<std::string> notOwned;
  };
  HeroIds getCollectHeroConfigIds() const;

  // Progress: "12/40".
  std::string getCollectHeroProgress() const;
  bool isTeamCollected(std::string_view teamId) const;
  bool isGroupComplete(std::string_view groupId) const { return isTeamCollected(groupId); }
  // The complete ones, and all.
  std::pair<int, int> getCollectGroupProgress() const;
  int getGroupStarNum(std::string_view groupId) const;
  // From 0 to 1.
  double getSecretCollectProgress() const;

  // Foods.
  bool isFavorMaterialEnough(const Value& costs) const;
  int getFavorLevel(std::string_view heroId) const;
  // One of his open foods can be paid.
  bool isHeroPhaseCanUnlock(std::string_view heroId) const;
  // These three make the main team the active one.
  bool isMainTeamHasPhaseCanUnlock() const;
  bool isHasPhaseCanUnlock() const { return isMainTeamHasPhaseCanUnlock(); }
  bool isMainTeamById(std::string_view heroId) const;

  // What favour gives.
  struct FoodAttr {
    std::string attrName;
    double attrNum = 0;
  };
  static std::vector<FoodAttr> getFoodAttrDesc(std::string_view effectId);
  // Attribute type to value, in the order in which the types first come.
  Value getHeroTeamAttrMap(std::string_view heroId) const;
  double getHeroEnergyEffect(std::string_view heroId) const;
  double getTotalEnergyEffect() const;

  // How it looks.
  static std::string getPhaseRes(int phase);
  struct PhaseAnim {
    std::string clip, sound;
  };
  static PhaseAnim getPhaseAnimName(int phase);
  struct PhaseLight {
    std::string clip;
    Vec2 offset;
  };
  // Of his last done phase.
  std::optional<PhaseLight> getCurPhaseLightAnim(std::string_view heroId) const;

  bool isHeroCanCompose(std::string_view heroId) const;
  bool isHasCanComposeHero() const;

  // Secrets: one can be opened; one is ready to light up.
  bool isHeroCanGetSecretReward(std::string_view heroId) const;
  bool isCanGetSecretReward() const { return holdsForAnyOwned(&CollectionQueries::isHeroCanGetSecretReward); }
  bool isHeroSecretCanUnlock(std::string_view heroId) const;
  bool isHasSecretCanUnlock() const { return holdsForAnyOwned(&CollectionQueries::isHeroSecretCanUnlock); }

  // Files. How far an owned hero has come since he was recorded.
  struct FileGain {
    int stars = 0, qualityLevels = 0;
    int getPoints() const { return std::max(stars, 0) + std::max(qualityLevels, 0); }
  };
  FileGain checkFileHeroUpdate(const CollectFileHero& recorded) const;
  static bool checkFileHeroActive(const CollectFileHero& hero) { return hero.getStatus() == CollectLockType::kLock; }
  // A hero can be activated; can be updated.
  bool checkFileSubActiveRedpoint(std::string_view fileId) const;
  bool checkFilesActiveRedpoint() const { return holdsForAnyFile(&CollectionQueries::checkFileSubActiveRedpoint); }
  bool checkFileSubRedpoint(std::string_view fileId) const;
  bool checkFilesRedpoint() const { return holdsForAnyFile(&CollectionQueries::checkFileSubRedpoint); }
  int64_t getFileCombat(std::string_view fileId) const;
  int64_t getAllFilesCombat() const;

  bool checkMemoriesRedpoint() const;
  // Stories never call for attention.
  static bool isHasStoryUnlock() { return false; }
  static bool isHeroStoryCanUnlock(std::string_view /*heroId*/) { return false; }
  bool isHasTeamReward() const;
  // Foods, memories and files that can be updated show only inside.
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
