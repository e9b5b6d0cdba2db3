#pragma once

#include <map>

#include "qel/rules/collection/FavorProgress.h"

class HeroList;

// One of a hero's foods, and whether it can be made.
class CollectFavor {
 public:
  CollectFavor(size_t food, CollectLockType status) : _config(&FavorProgress::getFoods()[food]), _status(status) {}

  CollectLockType getStatus() const { return _status; }
  // The food's record of "CollectFood".
  const Value& getConfig() const { return *_config; }
  // A list of {`id`, `amount`}.
  const Value& getCost() const { return getConfig()["Cost"]; }
  std::string_view getPhaseImg() const { return getConfig()["Picture"].text(); }

 private:
  const Value* _config;
  CollectLockType _status;
};

// A story on a hero's page, a record of "CollectStory".
struct CollectStory {
  Value config;
  CollectLockType status = CollectLockType::kLock;
};

// A hero's page of the collection: foods, secrets, stories and birthday. Foods come in phases of three. A phase is done
// when its three foods are made. The next one then opens if the hero has the quality for it.
class CollectHero {
 public:
  struct ShownEffect {
    std::string id;
    int level = 1;
  };

  CollectHero(std::string heroId, const HeroList& heroes);
  // `data` is the hero's entry in the player's collection. `stories` maps the ids of all stories to their states.
  void synchronize(const Value& data, const Value& stories);

  int64_t getJoinTime() const { return _joinTime; }
  std::string getTeamName() const;

  // The hero's foods by favour id, which `FavorProgress::makeFavorId` makes.
  std::map<std::string, CollectFavor> getFavors() const;
  std::optional<CollectFavor> getFavourById(std::string_view favorId) const;
  std::optional<CollectLockType> getPhaseStatusById(std::string_view favorId) const;
  // Returns the favour ids of all foods, three for each phase.
  std::vector<std::string> getPhaseShowIdList() const;
  int getFavorLevel() const { return _favor.getFavorLevel(); }

  // Returns the last phase that is open, from 1; 0 if none is.
  int getCurPhase() const { return _favor.getCurPhase(getQuality()); }
  bool getCurPhaseDone() const { return getCurPhase() > 0 && getCurPhase() == countDonePhases(); }
  int countDonePhases() const { return _favor.countDonePhases(); }
  static int getMaxPhase() { return FavorProgress::getMaxPhase(); }
  // What a phase asks for and gives: phase to the hero's quality that opens it, and phase to the id of its effect.
  static std::map<int, int> getConditionList();
  static std::map<int, std::string> getPhaseEffectMap();

  // What the made foods give the hero: the sums by attribute type, and the types in display order.
  Value getAttrMap() const;
  std::vector<std::string> getAttrList() const;
  // What the done phases give: effects on the hero's team, and the records of "SkillSpecialEffect" that add energy.
  std::vector<ShownEffect> getTeamShowEffectList() const;
  std::vector<Value> getEnergyEffectList() const;

  // The ids of the hero's secrets. The first one tells the birthday.
  const std::vector<std::string>& getSecretIdList() const { return _secretIds; }
  std::optional<CollectLockType> getSecretStatusById(std::string_view secretId) const;
  // Returns the secrets whose condition is met, but that the server hasn't lit up yet.
  std::vector<std::string> getCanUnlockSecrets() const;
  // Returns how many secrets the player has opened, and how many there are.
  std::pair<int, int> getSecretUnlockNum() const;

  // True if the player has opened the secret that tells the birthday.
  bool isBirthUnlock() const;
  int getBirthdayMonth() const { return _birthdayMonth; }
  int getBirthdayDay() const { return _birthdayDay; }
  CollectLockType getBirthGiftStatus() const { return _giftStatus; }
  // Returns the name of the birthday story; "" for most heroes.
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
