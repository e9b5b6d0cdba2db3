#pragma once

#include <map>
#include <optional>
#include <string>

#include "foundation/Value.h"
#include "qel/gameplay/heroes/hero/model/Hero.h"
#include "qel/rules/wof/WOFKinds.h"
#include "qel/rules/wof/WOFRules.h"

// A hero as the map sees them. The fighter's id is the hero's.
class WOFFighter {
 public:
  WOFFighter(std::string id, Hero* hero) : _id(std::move(id)), _hero(hero) {}

  // Takes over the data. Fields that are missing stay as they were.
  void sync(const Value& data) {
    _speed = data["speed"].asNumber(_speed);
    _hp = data["hp"].asInt32(_hp);
    _maxHp = data["hpMax"].asInt32(_maxHp);
    _teamIndex = data["teamIndex"].asInt32(_teamIndex);
    if (data.has("status")) _state = static_cast<WOFFighterState>(data["status"].asInt32());
    for (const auto& [key, value] : data["stamina"].entries()) _stamina.set(key, value);
  }

  const std::string& getId() const { return _id; }
  Hero* getHero() const { return _hero.get(); }
  double getSpeed() const { return _speed; }
  int getHp() const { return _hp; }
  int getMaxHp() const { return _maxHp; }
  bool isFullHp() const { return _hp >= _maxHp; }
  int getCombat() const { return _hp * 2; }
  WOFFighterState getState() const { return _state; }
  int getStaminaCount(int64_t nowMs) const { return WOFRules::getStamina(_stamina, nowMs); }
  // Returns the index of the hero's team, or 0 outside all teams.
  int getTeamIndex() const { return _teamIndex; }

  std::optional<WOFScheduleTaskType> getCurSchTaskType() const {
    switch (_state) {
      case WOFFighterState::kMarch: return WOFScheduleTaskType::kExpedition;
      case WOFFighterState::kCuring: return WOFScheduleTaskType::kCure;
      case WOFFighterState::kInjury: return WOFScheduleTaskType::kInjury;
      case WOFFighterState::kMovement: return WOFScheduleTaskType::kMoving;
      default: return {};
    }
  }

 private:
  std::string _id;
  Ref<Hero> _hero;
  double _speed = 5;
  int _hp = 0, _maxHp = 0, _teamIndex = 0;
  WOFFighterState _state = WOFFighterState::kIdle;
  Value _stamina;
};

// Every hero who has been in a team.
class WOFFighterBook {
 public:
  const WOFFighter* getFighterById(const std::string& id) const {
    return _fighters.contains(id) ? &_fighters.at(id) : nullptr;
  }
  void sync(const std::string& id, Hero* hero, const Value& data) {
    _fighters.try_emplace(id, id, hero).first->second.sync(data);
  }

 private:
  std::map<std::string, WOFFighter> _fighters;
};
