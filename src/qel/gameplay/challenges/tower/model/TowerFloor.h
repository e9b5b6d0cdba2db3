#pragma once

#include <string>

#include "qel/base/config/ConfigReader.h"
#include "qel/rules/tower/TowerRules.h"

// A floor of a phase, and the stars that the player has won on it today.
class TowerFloor {
 public:
  TowerFloor(std::string id, int index)
      : _id(std::move(id)), _config(ConfigReader::getRecordById("TowerChallenge", _id)), _index(index) {}

  // Takes {`floor`, `star`}.
  void synchronize(const Value& data) { _star = data["star"].asInt32(_star); }

  const std::string& getId() const { return _id; }
  const Value& getConfig() const { return _config; }
  // Returns the floor's number in its phase, from 1.
  int getIndex() const { return _index; }
  int getStar() const { return _star; }
  void setStar(int star) { _star = star; }

  // Returns a `KFloorType`.
  std::string_view getType() const { return _config["Type"].text(); }
  int64_t getBaseScore(int difficulty) const { return _config["BaseScore"][difficulty - 1].asInt(); }
  std::string getEnemyAnimId() const { return _config["EnemyArt"].asText(); }
  std::string getBackground() const { return _config["Background"].asText(); }

 private:
  std::string _id;
  Value _config;
  int _index;
  int _star = 0;
};
