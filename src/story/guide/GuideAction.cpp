/*
 * Lets a step watch the screens and measures how long the player hasn't followed. startWatching()
 * schedules observe() until onEnd() stops the task. Derived steps call bePatient() to add waiting
 * time and wake() to reset it, and the result is the flag `isResting` in the context's pace.
 */
#include "story/guide/GuideAction.h"

#include "qel/utils/GuideState.h"
#include "story/StoryDirector.h"

namespace story {

void GuideAction::startWatching(double patienceSeconds) {
  _patience = patienceSeconds;
  _waited = 0;
  _hasSought = false;
  _watch =
      LuaScheduler::getInstance()->schedule([weak = WeakRef<GuideAction>(this)](ScheduledTask* task, double seconds) {
        if (const Ref<GuideAction> self = weak.lock())
          self->observe(seconds);
        else
          task->stop();
      });
  // Runs after `_watch` is set, so that onEnd() can stop the task if this first look already ends
  // the step.
  observe(0);
}

void GuideAction::bePatient(double seconds) {
  const Screens& screens = getContext().getDirector().getScreens();
  if (screens.isInBattle() || screens.hasPopup() || isHeldUp()) return;
  _waited += seconds;
  if (_waited >= _patience) getContext().pace.isResting = true;
}

bool GuideAction::isHeldUp() const {
  StoryDirector& director = getContext().getDirector();
  return director.getScreens().isBusy() || (getContext().isGuide() && director.getStoryAgent().isRunning());
}

void GuideAction::seek(std::string_view name) {
  // The test for being held up comes first, so that a call made too early doesn't use up the only
  // try.
  if (isHeldUp() || std::exchange(_hasSought, true)) return;
  getContext().getDirector().dispatch(Event(EVT_GUIDE_SEEKS, Value::map({{"id", name}})));
}

void GuideAction::wake() {
  _waited = 0;
  getContext().pace.isResting = false;
}

void GuideAction::onEnd() {
  if (_watch) std::exchange(_watch, nullptr)->stop();
  wake();
}

}  // namespace story
