/*
 * Keeps the player's events in step with the server and answers questions about them. Data for an
 * unknown id create a record, which stays in `_list` until the server drops it or its end passes.
 * One delayed call waits for the earliest end; it closes what is over and then sets itself up
 * again. The multiplied drops are derived from the same list, so they are refreshed after each
 * sync and each closing. Lookups and the red point read the list directly.
 */
#include "qel/gameplay/events/activity/controller/ActivitySystem.h"

#include <algorithm>

#include "qel/assets/widgets/RedPoint.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/base/server/GameServerAgent.h"
#include "qel/base/server/ServerClock.h"
#include "qel/base/systems/SystemKeeper.h"
#include "qel/base/view/ViewEvents.h"
#include "qel/gameplay/events/activity/controller/MythActivitySystem.h"
#include "qel/gameplay/events/activity/controller/ResourceDoubleManager.h"
#include "qel/gameplay/events/activity/model/ActivityModel.h"
#include "qel/gameplay/events/activity/model/HeroBuffActivity.h"
#include "qel/gameplay/events/activity/model/TaskActivity.h"
#include "qel/rules/ActivityRules.h"
#include "qel/utils/toast/ToastEvent.h"

// Takes the id of a run as well: the settings belong to the real id, so `Festival%%%12` reads the
// record of `Festival`.
const Value& ActivitySystem::getActivityConfigByRealId(std::string_view id, std::string_view field) {
  const Value& config = ConfigReader::getRecordById("Activity", ActivityRules::getRealId(id));
  return field.empty() ? config : config[field];
}

// Counts in seconds, whereas the start and end times of events are in milliseconds.
int64_t ActivitySystem::getCurSystemTime() { return GameServerAgent::remoteTimestamp(); }
GameServerAgent* ActivitySystem::getGameServerAgent() { return GameServerAgent::getInstance(); }
ResourceDoubleManager* ActivitySystem::getResourceDoubleActivitySystem() const { return _doubleDrops.get(); }
MythActivitySystem* ActivitySystem::getMythActivitySystem() const { return _myth.get(); }

std::vector<std::string> ActivitySystem::getAllActivityIds() const {
  std::vector<std::string> ids;
  for (const auto& activity : _list.getAll()) ids.push_back(activity->getId());
  return ids;
}

// Also returns events that aren't live; callers must test that themselves.
std::vector<Ref<BaseActivity>> ActivitySystem::getActivitysByType(std::string_view type) const {
  std::vector<Ref<BaseActivity>> found = _list.getAll();
  std::erase_if(found, [type](const auto& activity) { return activity->getType() != type; });
  return found;
}

std::vector<Ref<BaseActivity>> ActivitySystem::getListedActivities() const {
  std::vector<Ref<BaseActivity>> found = _list.getAll();
  std::erase_if(found, [](const auto& activity) {
    // An event of group 0 never shows in the hub, so it can't light the red point in `hasRedPoint`
    // either.
    return activity->getGroup() == 0 || !activity->isLive() || activity->getActivityConfig()["isFinished"].isOn();
  });
  return found;
}

// The list is sorted, so among several live events of a type the one listed first wins.
BaseActivity* ActivitySystem::findLive(std::string_view type) const {
  for (const auto& activity : _list.getAll())
    if (activity->getType() == type && activity->isLive()) return activity.get();
  return nullptr;
}

bool ActivitySystem::isActivityOpen(std::string_view id) const {
  const BaseActivity* activity = getActivityById(id);
  return activity && activity->isOpen();
}

// An unknown event counts as over, since closed events leave the list. `isActivityOpen` answers
// false for it too.
bool ActivitySystem::isActivityOver(std::string_view id) const {
  const BaseActivity* activity = getActivityById(id);
  return !activity || activity->isOver();
}

int64_t ActivitySystem::getActivityRemainTime(std::string_view id, std::optional<int64_t> untilMs) const {
  const BaseActivity* activity = getActivityById(id);
  // With `untilMs` the event needn't exist, as only the clock is compared.
  if (!untilMs && !activity) return 0;
  return (untilMs ? *untilMs : activity->getEndTime()) - GameServerAgent::remoteTimeMillis();
}

HeroBuffActivity* ActivitySystem::getHeroBuffActivityByEvn(std::string_view env) const {
  for (const auto& activity : _list.getAll()) {
    auto* buff = dynamic_cast<HeroBuffActivity*>(activity.get());
    if (buff && buff->isLive() && buff->isEvnMatched(env)) return buff;
  }
  return nullptr;
}

// Day 1 begins with the carnival itself and day 3 two days later, because `group - 1` days are
// added to the start. Only the beginning is tested, so past days stay open. The start is divided
// by 1000 to match the clock's seconds.
bool ActivitySystem::isCarnivalGruopOpen(int group, std::string_view id) const {
  const BaseActivity* carnival = getActivityById(id);
  return carnival && carnival->getStartTime() / 1000 + (group - 1) * ActivityRules::kDaySeconds <= getCurSystemTime();
}

bool ActivitySystem::isCarnivalSubActivityOpen(std::string_view childId, const BaseActivity& carnival) {
  const BaseActivity* child = carnival.getSubActivityById(childId);
  return child && child->isLive();
}

std::set<std::string> ActivitySystem::getClaimableChildIds(std::string_view id) const {
  std::set<std::string> ids;
  if (const BaseActivity* parent = getActivityById(id))
    for (const auto& child : parent->getSubActivities()) {
      // Children of other classes yield null here and are skipped.
      const auto* tasks = dynamic_cast<const TaskActivity*>(child.get());
      if (tasks && tasks->isLive() && tasks->hasRewardToGet()) ids.insert(child->getId());
    }
  return ids;
}

// A locked feature shows its tip and returns false. Otherwise `gotoView`, if given, replaces the
// opening of the hub.
bool ActivitySystem::tryEnter(const Value& data, const Callback<void(Value)>& gotoView) {
  if (const auto unlock = _systemKeeper->isUnlock(ActivityRules::kFeature); !unlock) {
    dispatch(ShowTipEvent(unlock.tip));
    return false;
  }
  if (gotoView)
    gotoView(data);
  else
    dispatch(ViewEvent(EVT_PUSH_VIEW, "ActivityView", {}, data));
  return true;
}

bool ActivitySystem::hasRedPoint() {
  return std::ranges::any_of(getListedActivities(),
                             [](const auto& one) { return one->hasRedPointAt(getCurSystemTime()); });
}

// The login data are taken as complete: an event that they lack is closed before the rest is
// synchronized.
void ActivitySystem::syncLogin(std::string_view part, const Value& data) {
  // Goes through a copy of the ids, because `closeActivity` removes entries from the list.
  for (const std::string& id : getAllActivityIds())
    if (!data.has(id)) closeActivity(Ref<BaseActivity>(getActivityById(id)));
  syncDiff(part, data);
}

void ActivitySystem::syncDiff(std::string_view, const Value& data) {
  for (const auto& [id, state] : data.entries()) {
    Ref<BaseActivity> activity(getActivityById(id));
    if (!activity) {
      activity = ActivityModel::createRecord(*getInjector(), id);
      // The type isn't registered; the other events are still synchronized.
      if (!activity) continue;
      // The record is placed before its first data arrive, so its place in the list can't depend
      // on them.
      _list.add(activity);
    }
    activity->synchronize(state);
  }
  // Must follow the loop, since it reads which events are live now.
  _doubleDrops->refresh();
  awaitNextEnd();
}

void ActivitySystem::syncDel(std::string_view, const Value& data) {
  for (const auto& [id, deleted] : data.entries()) {
    const Ref<BaseActivity> activity(getActivityById(id));
    if (!activity) continue;
    // A map deletes parts within the event; any other value closes the whole event.
    if (deleted.isMap())
      activity->syncDeleteData(deleted);
    else
      closeActivity(activity);
  }
}

// Several resets come at the same time, and one request is enough for all.
void ActivitySystem::doReset(std::string_view resetId, const Value&, const Value&) {
  // The events reset themselves even if the feature is locked or a request is already under way.
  for (const auto& activity : _list.getAll()) activity->doReset(resetId);
  // The flag is only set once the unlock test has passed. Otherwise a reset of a locked feature
  // would leave it set, with no answer to clear it, and block later requests.
  if (!_systemKeeper->isUnlock(ActivityRules::kFeature) || std::exchange(_isResetting, true)) return;
  _service->requestAll(false, whileAlive([this](const Response& response) {
                         // Cleared before the result is tested, so a refusal doesn't block the
                         // next reset.
                         _isResetting = false;
                         if (!response.isSuccess()) return;
                         dispatch(Event(EVT_ACTIVITY_RESET));
                         dispatch(Event(EVT_ACTIVITY_REFRESH));
                       }));
}

// The content of the push is ignored; it only prompts a new request for all events.
void ActivitySystem::listenPush() {
  _service->addPushHandler(ActivityRules::kChangedPush,
                           whileAlive([this](int, const Value&) { requestActivityExtraData(); }));
}

// Takes the `Ref` by value, which keeps the event alive after the list lets go of it.
void ActivitySystem::closeActivity(Ref<BaseActivity> activity) {
  // Dispatched while the event is still listed, so listeners can look it up by its id.
  dispatch(Event(EVT_ACTIVITY_CLOSE, Value::map({{"activityId", activity->getId()}})));
  activity->tellClosed();
  _list.remove(activity.get());
  // Comes after the removal, or the closed event could still count.
  _doubleDrops->refresh();
}

void ActivitySystem::closeEnded() {
  // Loops over a copy, because `closeActivity` erases from the list itself.
  for (const Ref<BaseActivity>& activity : std::vector(_list.getAll()))
    if (activity->isOver()) closeActivity(activity);
  dispatch(Event(EVT_REDPOINT_REFRESH));
  awaitNextEnd();
}

// A deletion by the server doesn't move the call. If it then comes too early, `closeEnded` finds
// nothing over and sets the next one.
void ActivitySystem::awaitNextEnd() {
  // Leaves at most one call pending, however often the data change.
  cancelDelayCall(_nextEnd);
  // `std::ranges::min` must not be given an empty range.
  if (_list.getAll().empty()) return;
  const auto first = std::ranges::min(_list.getAll(), {}, [](const auto& activity) { return activity->getEndTime(); });
  _nextEnd = ServerClock::callAt(first->getEndTime(), bind(&ActivitySystem::closeEnded));
}

void ActivitySystem::onDispose() {
  // Comes first, so that `closeEnded` can't run on disposed events.
  cancelDelayCall(_nextEnd);
  for (const auto& activity : _list.getAll()) activity->dispose();
  _list.clear();
  Actor::onDispose();
}
