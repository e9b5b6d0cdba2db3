#pragma once

#include <optional>
#include <set>

#include "engine/stage/Scheduler.h"
#include "qel/base/server/Request.h"
#include "qel/gameplay/events/activity/ActivityEvents.h"
#include "qel/gameplay/events/activity/model/ActivityList.h"
#include "vosk/Actor.h"

class ActivityService;
class GameServerAgent;
class HeroBuffActivity;
class MythActivitySystem;
class ResourceDoubleManager;

// The player's events, and the requests about them. Each run of an event has an id of its own, such as `Festival%%%12`.
// The event's real id, `Festival`, stands for its present run. Events end at any time, so a lookup may return null.
class ActivitySystem : public Actor {
 public:
  // Returns the event's record of "Activity" or, with `field`, one of its fields.
  static const Value& getActivityConfigByRealId(std::string_view id, std::string_view field = {});
  static int64_t getCurSystemTime();
  static GameServerAgent* getGameServerAgent();

  const ActivityList* getActivityList() const { return &_list; }
  std::vector<std::string> getAllActivityIds() const;
  // Returns the run as its kind's own class: `getActivityById<FundActivity>(id)`. A screen keeps it in a `Ref`.
  template <class T = BaseActivity>
  T* getActivityById(std::string_view id) const {
    return dynamic_cast<T*>(_list.getActivityById(id));
  }
  // Returns the first live event of that type; null if there is none.
  template <class T = BaseActivity>
  T* getActivityByType(std::string_view type) const {
    return dynamic_cast<T*>(findLive(type));
  }
  std::vector<Ref<BaseActivity>> getActivitysByType(std::string_view type) const;
  // Returns the live events that the hub lists.
  std::vector<Ref<BaseActivity>> getListedActivities() const;

  bool isActivityOpen(std::string_view id) const;
  bool isActivityOver(std::string_view id) const;
  // Returns the milliseconds until `untilMs`, or without it until the event's end; 0 or less if that has passed.
  // Without `untilMs`, returns 0 if there is no such event.
  int64_t getActivityRemainTime(std::string_view id, std::optional<int64_t> untilMs = {}) const;

  // Returns the live event that strengthens heroes in battles of that `GameEnvType`; null if there is none.
  HeroBuffActivity* getHeroBuffActivityByEvn(std::string_view env) const;
  ResourceDoubleManager* getResourceDoubleActivitySystem() const;
  MythActivitySystem* getMythActivitySystem() const;

  // True if that day of the carnival has begun. Its groups are its days and count from 1.
  bool isCarnivalGruopOpen(int group, std::string_view id) const;
  static bool isCarnivalSubActivityOpen(std::string_view childId, const BaseActivity& carnival);
  bool isCarnivalHasCanReceiveTask(std::string_view id) const { return !getClaimableChildIds(id).empty(); }
  // Returns the ids of the event's live children that have a task to claim.
  std::set<std::string> getClaimableChildIds(std::string_view id) const;

  // Sends an action in an event: {`doActivityType`: the action's number, and its own fields}. On success the event's
  // data are updated first. Then `onDone` is called, and EVT_ACTIVITY_DOACTIVITY_SUCC is dispatched. A refusal is shown
  // to the player even without `onRefused`.
  void requestDoActivity(std::string_view id, const Value& params, ResponseCallback onDone = {},
                         ResponseCallback onRefused = {}, bool showsWaiting = true);
  void requestDoChildActivity(std::string_view id, std::string_view childId, const Value& params,
                              ResponseCallback onDone = {}, ResponseCallback onRefused = {});
  // Sends an action in that event, which may be the child of another one.
  void requestDoActivity(const BaseActivity& activity, const Value& params, ResponseCallback onDone = {});
  // Requests the data of one event. On success `onDone` is called, and EVT_ACTIVITY_REQUESTBYID_SUCC is dispatched.
  void requestActicityById(std::string_view id, ResponseCallback onDone = {}, bool showsWaiting = true);
  void requestChildActivityById(std::string_view id, std::string_view childId, ResponseCallback onDone = {},
                                bool showsWaiting = true);
  // Requests the data of all events. On success EVT_ACTIVITY_REFRESH is dispatched.
  void requestActivityExtraData();

  // Sends an action that places an order, and has the order paid. `onDone` is called after the delivery, which is then
  // shown to the player. EVT_ACTIVITY_DOACTIVITY_SUCC comes earlier, when the order is placed. Does nothing unless
  // `PayOffSystem::canPayOff`.
  void requestActivityPayOff(std::string_view id, const Value& params, ResponseCallback onDone = {});
  void requestTimeLimitGiftBuy(std::string_view id, std::string_view giftId, const Value& params);
  void requestShoppingCart(std::string_view id, std::string_view goodsId, int operation);
  void requestStartDeepSea(Callback<void()> onDone);
  void requestBuyDeepSeaTimes(int count, Callback<void()> onDone);

  // Opens the hub; with {`id`}, at that event.
  bool tryEnter(const Value& data, const Callback<void(Value)>& gotoView = {}) override;
  bool hasRedPoint() override;
  void syncLogin(std::string_view part, const Value& data) override;
  void syncDiff(std::string_view part, const Value& data) override;
  void syncDel(std::string_view part, const Value& data) override;
  void doReset(std::string_view resetId, const Value& value, const Value& data) override;
  void startAfterLogin() override { requestActivityExtraData(); }
  void listenPush() override;

 protected:
  void onDispose() override;

 private:
  BaseActivity* findLive(std::string_view type) const;
  void act(Value target, const Value& params, ResponseCallback onDone, ResponseCallback onRefused, bool showsWaiting);
  void actInDeepSea(const Value& params, Callback<void()> onDone);
  void refresh(const Value& target, ResponseCallback onDone, bool showsWaiting);
  void closeActivity(Ref<BaseActivity> activity);
  void closeEnded();
  void awaitNextEnd();

  Inject<ActivityService> _service{this};
  Inject<MythActivitySystem> _myth{this};
  Inject<ResourceDoubleManager> _doubleDrops{this};
  Inject<SystemKeeper> _systemKeeper{this};
  ActivityList _list;
  DelayHandle _nextEnd;
  bool _isResetting = false;
};
