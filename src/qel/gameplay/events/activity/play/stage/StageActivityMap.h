#pragma once

#include <map>
#include <string>
#include <vector>

#include "foundation/Value.h"

class BaseActivity;
class StageActivityMap;

// One difficulty of a point: a record of "StageActivityDiff", and how far the player has got. Indexes count from 1.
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
  // Returns the conditions under which the player reached the best score.
  const Value& getExtraArray() const { return _extraArray; }

 private:
  friend class StageActivityPoint;

  Value _config, _extraArray = Value::list();
  int _index;
  bool _isUnlock = false;
  int64_t _maxScore = 0;
};

// A point of an event's stage. Passing a difficulty opens the point's next one.
class StageActivityPoint : public Object {
 public:
  StageActivityPoint(const std::string& id, int index, StageActivityMap* owner);
  // Takes {difficulty id: {`maxScore`, `chosen`}}.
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
  // What the stage's buff adds, by the heroes that it reaches, then by attribute.
  using BuffDetails = std::map<std::string_view, std::map<std::string_view, double>>;

  StageActivityMap(const std::string& id, BaseActivity* owner);
  StageActivityMap(const StageActivityMap&) = delete;
  // Takes {point id: its data}.
  void synchronize(const Value& data);
  // Opens the points up to the one after `openMaxOpint`, the number of the last point passed.
  void setPointOpenStatus(const Value& data);

  std::string getId() const { return _config["Id"].asText(); }
  BaseActivity* getOwner() const { return _owner; }
  int getPointCount() const { return static_cast<int>(_points.size()); }
  StageActivityPoint* getPointByIndex(int index) const;
  StageActivityPoint* getPointById(std::string_view id) const;
  int getOpenMaxPointIndex() const;
  // Returns the index of the first point with a difficulty that is open and not passed; if there is none, the last open
  // point's.
  int getNewOpenPointIndex() const;

  std::string getName() const;
  const Value& getShowReward() const { return _config["ShowReward"]; }
  // The item in which scores are paid, and the key of the name that the screen gives it.
  std::string getScoreCost() const { return _config["ScoreCost"].asText(); }
  std::string getRewardName() const { return _config["RewardName"].asText(); }
  std::string getMapRule() const { return _config["MapRule"].asText(); }
  int getLevelAmount() const { return _config["LevelAmount"].asInt32(); }
  int getType() const { return _config["type"].asInt32(); }
  // Returns the id of the "Skill" that strengthens the player's heroes here; "" if there is none.
  std::string getBuff() const { return _config["Buff"].asText(); }
  BuffDetails getBuffDetails(int level = 1) const;

 private:
  Value _config;
  BaseActivity* _owner;
  std::vector<Ref<StageActivityPoint>> _points;
};
