#pragma once

#include <string>
#include <vector>

#include "foundation/Value.h"
#include "vosk/Injectable.h"

class DevelopSystem;
class Player;
class SystemKeeper;

// One run of an event, as the player has it. A kind derives from it (`using BaseActivity::BaseActivity;`), may have
// `Inject` members, and reads its own keys in `synchronize`.
class BaseActivity : public Injectable {
 public:
  explicit BaseActivity(std::string id);

  // The whole event, whenever any of it has changed. An override calls this first.
  virtual void synchronize(const Value& data);
  // What the server has deleted within it.
  virtual void syncDeleteData(const Value& deleted);
  // One of the events' resets has run; the fresh data follow.
  virtual void doReset(std::string_view /*resetId*/) {}

  const std::string& getId() const { return _id; }
  const std::string& getActivityID() const { return _id; }
  // Its record of "Activity".
  const Value& getConfig() const { return _config; }
  // The kind's own settings, with what the server has worked out for this run.
  const Value& getActivityConfig() const { return _activityConfig; }
  std::string_view getType() const { return _config["Type"].text(); }
  std::string_view getUI() const { return _config["UI"].text(); }
  virtual std::string getTabName() const;
  // The key of a text.
  std::string_view getDesc() const { return _config["Desc"].text(); }
  bool getDailyReset() const { return _config["DailyReset"].isOn(); }
  int getShowIndex() const { return _config["ShowIndex"].asInt32(); }
  // Its place in the hub; 0 when it isn't listed there.
  int getGroup() const { return _config["Group"].asInt32(); }
  Player* getPlayer() const;

  // Server milliseconds.
  int64_t getStartTime() const { return _startTimeMs; }
  int64_t getEndTime() const { return _endTimeMs; }
  // Server seconds.
  int64_t getGiftEndTime() const { return _giftEndTime > 0 ? _giftEndTime : _endTimeMs / 1000; }

  // The switch of `GameConfigs` that closes the kind.
  virtual std::string_view getSwitch() const { return {}; }
  // It has begun, the player meets its condition, and its switch is off.
  bool isOpen() const;
  bool isOver() const;
  bool isLive() const { return isOpen() && !isOver(); }

  // Something of it can be taken now, without paying.
  virtual bool hasRedPoint() const { return false; }
  // What the framework asks, for kinds whose red point depends on the server's time.
  virtual bool hasRedPointAt(int64_t /*seconds*/) const { return hasRedPoint(); }

  // By `ShowIndex`. Those of an unknown kind are left out.
  const std::vector<Ref<BaseActivity>>& getSubActivities() const { return _children; }
  BaseActivity* getSubActivityById(std::string_view childId) const;
  // Empty unless it is a child.
  const std::string& getParentId() const { return _parentId; }

  // How a screen goes with its event: `activity->whenClosed(whileAlive([this] { ActivityScreens::leave(*this); }))`.
  void whenClosed(Callback<void()> callback) { _closeCallbacks.push_back(std::move(callback)); }
  void tellClosed();

  // The order of all lists of events.
  static bool comesBefore(const Ref<BaseActivity>& a, const Ref<BaseActivity>& b);

 protected:
  bool meets(const Value& condition) const;

  const std::string _id;
  const Value _config;

 private:
  void synchronizeChild(const std::string& childId, const Value& data);

  Inject<DevelopSystem> _playerSource{this};
  Inject<SystemKeeper> _conditionSource{this};
  Value _activityConfig;
  int64_t _startTimeMs = 0, _endTimeMs = 0, _giftEndTime = 0;
  std::string _parentId;
  std::vector<Ref<BaseActivity>> _children;
  std::vector<Callback<void()>> _closeCallbacks;
};
