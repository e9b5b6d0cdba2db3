#pragma once

#include <string>
#include <vector>

#include "foundation/Value.h"
#include "qel/rules/stage/EventPointRules.h"

// A small surprise on a map or another screen, which the player triggers once: a record of "StageEventPoint".
// What its skills add to the heroes is reckoned with all other strength (`kEventPointStrength`).
class BaseEventPoint : public Object {
 public:
  static constexpr int kOpen = 0, kFinished = 1;

  explicit BaseEventPoint(Value config) : _config(std::move(config)) {}
  // {`status`, `skills`}. Skills are only ever added, also those that it has.
  virtual void sync(const Value& data);
  // What the player has done there.
  virtual void forget() { _skills.clear(); }

  std::string getEventPointId() const { return _config["Id"].asText(); }
  const Value& getConfig() const { return _config; }
  const Value& getEvent() const { return _config["Event"]; }
  // An `EventPointType`.
  std::string_view getType() const { return getEvent()["type"].text(); }
  const Value& getSkillId() const { return getEvent()["skill"]; }
  int getStatus() const { return _status; }
  const std::vector<std::string>& getSkills() const { return _skills; }

  const Value& getTimeType() const { return _config["EventType"]; }
  const Value& getDuration() const { return _config["Duration"]; }
  bool isExpire() const;
  bool isInShowTime() const;
  // Whether it is shown, and whether it gets a widget: one whose time is still to come waits unseen.
  bool isEndAndCanShow() const;
  bool isCanCreate() const;

 private:
  bool staysWhenFinished() const { return _config["EndStatus"] == 1; }

  Value _config;
  int _status = kOpen;
  std::vector<std::string> _skills;
};
