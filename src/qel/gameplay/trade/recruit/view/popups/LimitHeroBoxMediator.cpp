/*
 * Feeds the shared box popup from one activity: the boxes, the draw count and the bubbles all come
 * from it, and opening a box is a request to it.
 */
#include "qel/gameplay/trade/recruit/view/popups/LimitHeroBoxMediator.h"

#include "qel/base/text/Strings.h"
#include "qel/gameplay/events/activity/controller/ActivitySystem.h"

void LimitHeroBoxMediator::enterWithData(const Value& data) {
  _activity =
      Ref<LimitHeroUpActivity>(_activitySystem->getActivityById<LimitHeroUpActivity>(data["activityId"].text()));
  if (!_activity) return close();
  // The base class calls the overridden getters at once, and these dereference `_activity`, so it
  // must be set by now.
  RecruitHeroBoxMediator::enterWithData(data);
}

void LimitHeroBoxMediator::addOwnParts() {
  setText("main.txt_note", Strings::get("Recruit_BoxesRun"));
  _activity->whenClosed(whileAlive([this] { close(); }));
}

void LimitHeroBoxMediator::requestOpen(const RecruitBox& box) {
  // Boxes count from 1 and the request from 0, so box 3 is sent as 2.
  _activitySystem->requestDoActivity(
      *_activity, Value::map({{"doActivityType", RecruitCommand::kOpenBox}, {"index", box.index - 1}}),
      onSuccess([this](const Value& data) { showOpened(data["rewards"]); }));
}
