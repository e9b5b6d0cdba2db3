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

// The player's events, and every request about them. Wherever an id is asked for, a bare real id stands for the
// present run. A lookup may give nothing: events end.
class ActivitySystem : public Actor {
 public:
  // The record of "Activity", or one of its fields.
  static const Value& getActivityConfigByRealId(std::string_view id, std::string_view field = {});
  static int64_t getCurSystemTime();
  static GameServerAgent* getGameServerAgent();

  const ActivityList* getActivityList() const { return &_list; }
  std::vector<std::string> getAllActivityIds() const;
  // `getActivityById<FundActivity>(id)` gives the kind's own class. A screen keeps it in a `Ref`.
  template <class T = BaseActivity>
  T* getActivityById(std::string_view id) const {
    return dynamic_cast<T*>(_list.getActivityById(id));
  }
  // The first that is live.
  template <class T = BaseActivity>
  T* getActivityByType(std::string_view type) const {
    return dynamic_cast<T*>(findLive(type));
  }
  std::vector<Ref<BaseActivity>> getActivitysByType(std::string_view type) const;
  // The live ones that the hub lists.
  std::vector<Ref<BaseActivity>> getListedActivities() const;

  bool isActivityOpen(std::string_view id) const;
  bool isActivityOver(std::string_view id) const;
  // Milliseconds to its end, or to that time; 0 or less when it has passed.
  int64_t getActivityRemainTime(std::string_view id, std::optional<int64_t> untilMs = {}) const;

  // The event that strengthens heroes in that `GameEnvType`.
  HeroBuffActivity* getHeroBuffActivityByEvn(std::string_view env) const;
  ResourceDoubleManager* getResourceDoubleActivitySystem() const;
  MythActivitySystem* getMythActivitySystem() const;

  // A carnival's groups are its days, from 1.
  bool isCarnivalGruopOpen(int group, std::string_view id) const;
  static bool isCarnivalSubActivityOpen(std::string_view childId, const BaseActivity& carnival);
  bool isCarnivalHasCanReceiveTask(std::string_view id) const { return !getClaimableChildIds(id).empty(); }
  // The open children that have a task to claim.
  std::set<std::string> getClaimableChildIds(std::string_view id) const;

  // One action: {`doActivityType`, its fields}. The record is up to date first, then come the callback and
  // EVT_ACTIVITY_DOACTIVITY_SUCC. Of a refusal the player is told anyway.
  void requestDoActivity(std::string_view id, const Value& params, ResponseCallback onDone = {},
                         ResponseCallback onRefused = {}, bool showsWaiting = true);
  void requestDoChildActivity(std::string_view id, std::string_view childId, const Value& params,
                              ResponseCallback onDone = {}, ResponseCallback onRefused = {});
  // The same for a record, be it a child or not.
  void requestDoActivity(const BaseActivity& activity, const Value& params, ResponseCallback onDone = {});
  // Reads one event anew; then the callback and EVT_ACTIVITY_REQUESTBYID_SUCC.
  void requestActicityById(std::string_view id, ResponseCallback onDone = {}, bool showsWaiting = true);
  void requestChildActivityById(std::string_view id, std::string_view childId, ResponseCallback onDone = {},
                                bool showsWaiting = true);
  // Reads all anew; then EVT_ACTIVITY_REFRESH.
  void requestActivityExtraData();

  // Actions that place an order. They have it paid, report after its delivery, and show what came.
  void requestActivityPayOff(std::string_view id, const Value& params, ResponseCallback onDone = {});
  void requestTimeLimitGiftBuy(std::string_view id, std::string_view giftId, const Value& params);
  void requestShoppingCart(std::string_view id, std::string_view goodsId, int operation);
  void requestStartDeepSea(Callback<void()> onDone);
  void requestBuyDeepSeaTimes(int count, Callback<void()> onDone);

  // Opens the hub, with {`id`} at that event.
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
