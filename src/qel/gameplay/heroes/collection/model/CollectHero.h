#pragma once

#include <map>

#include "qel/rules/collection/FavorProgress.h"

class HeroList;

// One of a hero's foods, as it stands now.
class CollectFavor {
 public:
  CollectFavor(size_t food, CollectLockType status) : _config(&FavorProgress::getFoods()[food]), _status(status) {}

  CollectLockType getStatus() const { return _status; }
  // Its record of "CollectFood".
  const Value& getConfig() const { return *_config; }
  // A list of {`id`, `amount`}.
  const Value& getCost() const { return getConfig()["Cost"]; }
  std::string_view getPhaseImg() const { return getConfig()["Picture"].text(); }

 private:
  const Value* _config;
  CollectLockType _status;
};

// One of the stories that a hero's page offers: a record of "CollectStory".
struct CollectStory {
  Value config;
  CollectLockType status = CollectLockType::kLock;
};

// A hero's page of the collection: foods, secrets, stories and birthday.
class CollectHero {
 public:
  struct ShownEffect {
    std::string id;
    int level = 1;
  };

  CollectHero(std::string heroId, const HeroList& heroes);
  // His entry of `heroes`, and the player's `stories`.
  void synchronize(const Value& data, const Value& stories);

  int64_t getJoinTime() const { return _joinTime; }
  std::string getTeamName() const;

  // Foods, by favour id.
  std::map<std::string, CollectFavor> getFavors() const;
  std::optional<CollectFavor> getFavourById(std::string_view favorId) const;
  std::optional<CollectLockType> getPhaseStatusById(std::string_view favorId) const;
  // Three for each phase.
  std::vector<std::string> getPhaseShowIdList() const;
  int getFavorLevel() const { return _favor.getFavorLevel(); }

  // Phases count from 1; 0: none is open yet.
  int getCurPhase() const { return _favor.getCurPhase(getQuality()); }
  bool getCurPhaseDone() const { return getCurPhase() > 0 && getCurPhase() == countDonePhases(); }
  int countDonePhases() const { return _favor.countDonePhases(); }
  static int getMaxPhase() { return FavorProgress::getMaxPhase(); }
  // Phase to the quality that opens it, and to the effect that it gives.
  static std::map<int, int> getConditionList();
  static std::map<int, std::string> getPhaseEffectMap();

  // What the made foods give him: attribute type to value, and the types in display order.
  Value getAttrMap() const;
  std::vector<std::string> getAttrList() const;
  // What the done phases give: to his team, and as records of "SkillSpecialEffect" to the player.
  std::vector<ShownEffect> getTeamShowEffectList() const;
  std::vector<Value> getEnergyEffectList() const;

  // The first tells his birthday.
  const std::vector<std::string>& getSecretIdList() const { return _secretIds; }
  std::optional<CollectLockType> getSecretStatusById(std::string_view secretId) const;
  // Those that are due, but that the server hasn't lit up yet.
  std::vector<std::string> getCanUnlockSecrets() const;
  // The opened ones, and all.
  std::pair<int, int> getSecretUnlockNum() const;

  bool isBirthUnlock() const;
  int getBirthdayMonth() const { return _birthdayMonth; }
  int getBirthdayDay() const { return _birthdayDay; }
  CollectLockType getBirthGiftStatus() const { return _giftStatus; }
  // Empty for most.
  std::string getBirthdayStory() const;

  const std::vector<CollectStory>& getStories() const { return _stories; }

 private:
  int getQuality() const;

  std::string _heroId;
  const HeroList& _heroes;
  FavorProgress _favor;
  std::vector<std::string> _secretIds;
  std::map<std::string, CollectLockType, std::less<>> _secrets;
  std::vector<CollectStory> _stories;
  int64_t _joinTime = 0;
  int _birthdayMonth = 0, _birthdayDay = 0;
  CollectLockType _giftStatus = CollectLockType::kLock;
};

inline CollectLockType toCollectLockType(const Value& state) { return static_cast<CollectLockType>(state.asInt32()); }
