#pragma once

#include <string>
#include <vector>

#include "foundation/Value.h"
#include "vosk/Injectable.h"

class DevelopSystem;
class Player;
class SystemKeeper;

// One run of an event, with the player's state. A kind with data of its own derives from it
// (`using BaseActivity::BaseActivity;`), may have `Inject` members, and reads its own keys in `synchronize`.
class BaseActivity : public Injectable {
 public:
  explicit BaseActivity(std::string id);

  // Takes the whole event, whenever any part of it has changed. An override calls this first.
  virtual void synchronize(const Value& data);
  // Called with the parts of the event that the server has deleted.
  virtual void syncDeleteData(const Value& deleted);
  // Called when one of the events' resets has run, but not for children. The new data follow.
  virtual void doReset(std::string_view /*resetId*/) {}

  const std::string& getId() const { return _id; }
  const std::string& getActivityID() const { return _id; }
  // Returns the event's record of "Activity".
  const Value& getConfig() const { return _config; }
  // Returns the kind's own settings, with what the server has worked out for this run.
  const Value& getActivityConfig() const { return _activityConfig; }
  std::string_view getType() const { return _config["Type"].text(); }
  std::string_view getUI() const { return _config["UI"].text(); }
  virtual std::string getTabName() const;
  // Returns the key of the description's text.
  std::string_view getDesc() const { return _config["Desc"].text(); }
  bool getDailyReset() const { return _config["DailyReset"].isOn(); }
  int getShowIndex() const { return _config["ShowIndex"].asInt32(); }
  // Returns the group of the hub in which the event is listed; 0 if it isn't.
  int getGroup() const { return _config["Group"].asInt32(); }
  Player* getPlayer() const;

  // The start and end, in milliseconds of the server's clock. A child has a start of its own: the day on which it
  // opens.
  int64_t getStartTime() const { return _startTimeMs; }
  int64_t getEndTime() const { return _endTimeMs; }
  // Returns the second of the server's clock up to which gifts can be taken.
  int64_t getGiftEndTime() const { return _giftEndTime > 0 ? _giftEndTime : _endTimeMs / 1000; }

  // Returns the name of the switch in `GameConfigs` that closes this kind of event; "" if there is none.
  virtual std::string_view getSwitch() const { return {}; }
  // True if the event has begun, the player meets its condition, and its switch doesn't close it.
  bool isOpen() const;
  bool isOver() const;
  bool isLive() const { return isOpen() && !isOver(); }

  // True if the event has a red point, since there is something to take or to do in it.
  virtual bool hasRedPoint() const { return false; }
  // Like `hasRedPoint`, for kinds where that depends on the server's time. The hub and the red points call this one.
  virtual bool hasRedPointAt(int64_t /*seconds*/) const { return hasRedPoint(); }

  // Returns the event's children, sorted by `ShowIndex`. Children of an unknown kind are left out.
  const std::vector<Ref<BaseActivity>>& getSubActivities() const { return _children; }
  BaseActivity* getSubActivityById(std::string_view childId) const;
  // Returns the id of the event that this one is a child of; "" if it is none.
  const std::string& getParentId() const { return _parentId; }

  // Calls back when the event ends, so that a screen can leave with it:
  //
  //   activity->whenClosed(whileAlive([this] { ActivityScreens::leave(*this); }));
  void whenClosed(Callback<void()> callback) { _closeCallbacks.push_back(std::move(callback)); }
  void tellClosed();

  // The order by `ShowIndex`, then by id, in which `ActivityList` keeps events, and an event its children.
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
