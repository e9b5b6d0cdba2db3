#include "story/guide/GuideAction.h"

#include "story/StoryDirector.h"

namespace story {

void GuideAction::startWatching(double patienceSeconds) {
  _patience = patienceSeconds;
  _waited = 0;
  _watch =
      LuaScheduler::getInstance()->schedule([weak = WeakRef<GuideAction>(this)](ScheduledTask* task, double seconds) {
        if (const Ref<GuideAction> self = weak.lock())
          self->observe(seconds);
        else
          task->stop();
      });
  observe(0);
}

void GuideAction::bePatient(double seconds) {
  StoryDirector& director = getContext().getDirector();
  const Screens& screens = director.getScreens();
  const bool isUnderStory = getContext().isGuide() && director.getStoryAgent().isRunning();
  if (screens.isInBattle() || screens.hasPopup() || screens.isBusy() || isUnderStory) return;
  _waited += seconds;
  if (_waited >= _patience) getContext().pace.isResting = true;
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
