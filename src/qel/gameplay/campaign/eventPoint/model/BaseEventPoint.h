#pragma once

#include <string>
#include <vector>

#include "foundation/Value.h"
#include "qel/rules/stage/EventPointRules.h"

// A small surprise on a map or another screen, which gives the player something once: a record of "StageEventPoint". It
// may give skills, which strengthen the player's heroes (`kEventPointStrength`).
class BaseEventPoint : public Object {
 public:
  static constexpr int kOpen = 0, kFinished = 1;

  explicit BaseEventPoint(Value config) : _config(std::move(config)) {}
  // Applies a change {`status`, `skills`}. The skills are added to those that the point already has.
  virtual void sync(const Value& data);
  // Called when the server has deleted the point from the player's data: the point loses its skills, and keeps its
  // status until the next `sync`.
  virtual void forget() { _skills.clear(); }

  std::string getEventPointId() const { return _config["Id"].asText(); }
  const Value& getConfig() const { return _config; }
  const Value& getEvent() const { return _config["Event"]; }
  // Returns an `EventPointType`.
  std::string_view getType() const { return getEvent()["type"].text(); }
  const Value& getSkillId() const { return getEvent()["skill"]; }
  int getStatus() const { return _status; }
  const std::vector<std::string>& getSkills() const { return _skills; }

  const Value& getTimeType() const { return _config["EventType"]; }
  const Value& getDuration() const { return _config["Duration"]; }
  bool isExpire() const;
  bool isInShowTime() const;
  // True if the player can see the point now.
  bool isEndAndCanShow() const;
  // True if a screen makes a widget for the point. The widget stays hidden until the point's time begins.
  bool isCanCreate() const;

 private:
  bool staysWhenFinished() const { return _config["EndStatus"] == 1; }

  Value _config;
  int _status = kOpen;
  std::vector<std::string> _skills;
};
