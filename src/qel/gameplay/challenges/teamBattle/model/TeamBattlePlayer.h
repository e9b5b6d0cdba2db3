#pragma once

#include "foundation/Value.h"

// A member of the battle team with his one hero.
class TeamBattlePlayer {
 public:
  // What the data lack stays as it was.
  void synchronize(const Value& data) {
    for (const auto& [field, value] : data.entries()) _data.set(field, value);
  }

  std::string getRid() const { return _data["rid"].asText(); }
  // His slot, from 1.
  int getIndex() const { return _data["index"].asInt32(); }
  std::string getNickName() const { return _data["nickName"].asText(); }
  int getLevel() const { return _data["level"].asInt32(); }
  int getPassStages() const { return _data["passStages"].asInt32(); }
  // He hasn't joined; somebody has invited the hero whom he lends.
  bool isLent() const { return _data["isLent"].isOn(); }

  std::string getHeroId() const { return _data["heroId"].asText(); }
  int getQuality() const { return _data["quality"].asInt32(); }
  // Empty for none.
  std::string getSkinId() const { return _data["skinId"].asText(); }
  int64_t getHeroCombat() const { return _data["heroCombat"].asInt(); }
  // As the embattle screen takes a lent one.
  const Value& getHero() const { return _data["hero"]; }

 private:
  Value _data;
};
