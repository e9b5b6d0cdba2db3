#pragma once

#include "foundation/Value.h"

// A member of the battle team, with their one hero.
class TeamBattlePlayer {
 public:
  // Fields that `data` lacks stay as they were.
  void synchronize(const Value& data) {
    for (const auto& [field, value] : data.entries()) _data.set(field, value);
  }

  std::string getRid() const { return _data["rid"].asText(); }
  // Returns the member's slot in the team, from 1.
  int getIndex() const { return _data["index"].asInt32(); }
  std::string getNickName() const { return _data["nickName"].asText(); }
  int getLevel() const { return _data["level"].asInt32(); }
  int getPassStages() const { return _data["passStages"].asInt32(); }
  // True if the player hasn't joined, but lends the hero, whom a member has invited.
  bool isLent() const { return _data["isLent"].isOn(); }

  std::string getHeroId() const { return _data["heroId"].asText(); }
  int getQuality() const { return _data["quality"].asInt32(); }
  // Returns an empty string if the hero wears no skin.
  std::string getSkinId() const { return _data["skinId"].asText(); }
  int64_t getHeroCombat() const { return _data["heroCombat"].asInt(); }
  // Returns the hero's data as `describeLentHero` takes it.
  const Value& getHero() const { return _data["hero"]; }

 private:
  Value _data;
};
