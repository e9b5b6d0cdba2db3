#include "story/guide/WaitAction.h"

#include "story/StoryDirector.h"

namespace story {

Outcome WaitAction::start(const Value& args) {
  StoryDirector& director = getContext().getDirector();
  const std::string name = args["type"].asText();
  // The home screen says nothing more while it stays on top.
  if (director.getLinks().wasReported(name) || (name == "enter_home_view" && director.getScreens().isHomeOnTop()))
    return kDone;
  director.getLinks().await(name, this, whenDone());
  startWatching(args["duration"].asNumber(kPatienceSeconds));
  return kLater;
}

void WaitAction::observe(double seconds) { bePatient(seconds); }

}  // namespace story
