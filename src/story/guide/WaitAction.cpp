#include "story/guide/WaitAction.h"

#include "qel/utils/GuideState.h"
#include "story/StoryDirector.h"

namespace story {

Outcome WaitAction::start(const Value& args) {
  StoryDirector& director = getContext().getDirector();
  _name = args["type"].asText();
  // The home screen reports its name when it opens, and not again while it is on top.
  if (director.getLinks().wasReported(_name) || (_name == "enter_home_view" && director.getScreens().isHomeOnTop()))
    return kDone;
  director.getLinks().await(_name, this, whenDone());
  startWatching(args["duration"].asNumber(isOnMap() ? 1 : kPatienceSeconds));
  return kLater;
}

// True if the step waits for the map, but the map is open already. It won't report again, so the step ends by itself.
bool WaitAction::isOnMap() const {
  return _name == "enter_mainstage_view" && getContext().getDirector().getScreens().getTopViewName() == "stageView";
}

void WaitAction::observe(double seconds) {
  seek(_name);
  bePatient(seconds);
  if (getContext().pace.isResting && isOnMap()) finish();
}

}  // namespace story
