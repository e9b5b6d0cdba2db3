#pragma once

#include <map>
#include <string>
#include <vector>

#include "foundation/Value.h"

class BaseActivity;
class StageActivityMap;

// One difficulty of a point: a record of "StageActivityDiff", and how far the player got. Indexes count from 1.
class StageActivityDifficult : public Object {
 public:
  StageActivityDifficult(const std::string& id, int index);

  std::string getId() const { return _config["Id"].asText(); }
  int getIndex() const { return _index; }
  const Value& getConfig() const { return _config; }
  bool isUnlock() const { return _isUnlock; }
  bool isPass() const { return _maxScore > 0; }
  bool isNewOpen() const { return _isUnlock && !isPass(); }
  int64_t getMaxScore() const { return _maxScore; }
  // The conditions under which he reached it.
  const Value& getExtraArray() const { return _extraArray; }

 private:
  friend class StageActivityPoint;

  Value _config, _extraArray = Value::list();
  int _index;
  bool _isUnlock = false;
  int64_t _maxScore = 0;
};

// A point of an event's stage. A pass opens its next difficulty.
class StageActivityPoint : public Object {
 public:
  StageActivityPoint(const std::string& id, int index, StageActivityMap* owner);
  // Difficulty id to {`maxScore`, `chosen`}.
  void synchronize(const Value& data);

  std::string getId() const { return _config["Id"].asText(); }
  int getIndex() const { return _index; }
  StageActivityMap* getOwner() const { return _owner; }
  const Value& getConfig() const { return _config; }
  std::string getName() const;
  bool isUnlock() const { return _isOpen; }
  void setIsOpen(bool isOpen);

  const std::vector<Ref<StageActivityDifficult>>& getDifficultList() const { return _difficults; }
  StageActivityDifficult* getDifficultById(std::string_view diffId) const;

 private:
  void unlockDifficults();

  Value _config;
  int _index;
  StageActivityMap* _owner;
  bool _isOpen = false;
  std::vector<Ref<StageActivityDifficult>> _difficults;
};

// The points of an event's stage, in the order in which they open.
class StageActivityMap {
 public:
  // By whom it reaches, then by attribute.
  using BuffDetails = std::map<std::string_view, std::map<std::string_view, double>>;

  StageActivityMap(const std::string& id, BaseActivity* owner);
  StageActivityMap(const StageActivityMap&) = delete;
  // Point id to its data.
  void synchronize(const Value& data);
  // `openMaxOpint` names the last point passed; the next one opens with it.
  void setPointOpenStatus(const Value& data);

  std::string getId() const { return _config["Id"].asText(); }
  BaseActivity* getOwner() const { return _owner; }
  int getPointCount() const { return static_cast<int>(_points.size()); }
  StageActivityPoint* getPointByIndex(int index) const;
  StageActivityPoint* getPointById(std::string_view id) const;
  int getOpenMaxPointIndex() const;
  // The first with a difficulty that is open and not passed; else the last open one.
  int getNewOpenPointIndex() const;

  std::string getName() const;
  const Value& getShowReward() const { return _config["ShowReward"]; }
  // The item that scores are paid in, and the text key of its name.
  std::string getScoreCost() const { return _config["ScoreCost"].asText(); }
  std::string getRewardName() const { return _config["RewardName"].asText(); }
  std::string getMapRule() const { return _config["MapRule"].asText(); }
  int getLevelAmount() const { return _config["LevelAmount"].asInt32(); }
  int getType() const { return _config["type"].asInt32(); }
  // A record of "Skill" that the player's heroes have here; may be empty.
  std::string getBuff() const { return _config["Buff"].asText(); }
  BuffDetails getBuffDetails(int level = 1) const;

 private:
  Value _config;
  BaseActivity* _owner;
  std::vector<Ref<StageActivityPoint>> _points;
};
