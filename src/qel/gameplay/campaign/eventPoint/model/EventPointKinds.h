#pragma once

#include "qel/base/server/GameServerAgent.h"
#include "qel/gameplay/campaign/eventPoint/model/BaseEventPoint.h"

using RewardEventPoint = BaseEventPoint;
using StoryEventPoint = BaseEventPoint;
using CrackEventPoint = BaseEventPoint;
using StarEventPoint = BaseEventPoint;

// An event point with a hero who wants a round of sparring. There is no battle: a tap pays at once.
class BattleEventPoint : public BaseEventPoint {
 public:
  using BaseEventPoint::BaseEventPoint;

  std::string getHeroId() const { return getEvent()["hero"].asText(); }
};

// A flowerpot. The first trigger plants a seed, and the second one pays the reward once the flower is ripe.
class FlowerpotEventPoint : public BaseEventPoint {
 public:
  using BaseEventPoint::BaseEventPoint;

  // Also takes `eggEvent` {`flowerSeed`, `lastUpdateTime`} from the change.
  void sync(const Value& data) override {
    BaseEventPoint::sync(data);
    if (const Value& seed = data["eggEvent"]["flowerSeed"]) _flowerSeed = seed.asText();
    _lastUpdateTime = data["eggEvent"]["lastUpdateTime"].asInt(_lastUpdateTime);
  }
  void forget() override {
    BaseEventPoint::forget();
    _flowerSeed.clear();
  }

  Value getSeedData() const { return Value::map({{"id", getEvent()["seed"]}, {"amount", getEvent()["amount"]}}); }
  // Returns the seconds that the flower takes to ripen.
  int64_t getCd() const { return getEvent()["duration"].asInt(); }
  // Returns the id of the planted seed, or an empty string if there is none.
  const std::string& getFlowerSeed() const { return _flowerSeed; }
  int64_t getLastUpdateTime() const { return _lastUpdateTime; }

  bool isPlanted() const { return !_flowerSeed.empty(); }
  int64_t getSecondsLeft() const { return _lastUpdateTime + getCd() - GameServerAgent::remoteTimestamp(); }
  bool isRipe() const { return getStatus() == kOpen && isPlanted() && getSecondsLeft() <= 0; }

 private:
  std::string _flowerSeed;
  int64_t _lastUpdateTime = 0;
};
