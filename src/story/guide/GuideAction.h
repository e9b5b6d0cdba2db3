#pragma once

#include "engine/stage/Scheduler.h"
#include "story/steps/BaseAction.h"

namespace story {

// Base of the steps that wait for the player. They look at the screens every frame. If the player could follow the
// guide but doesn't for some seconds, the guide rests: it leaves the player alone until it can go on.
class GuideAction : public BaseAction {
 protected:
  static constexpr double kPatienceSeconds = 3;

  // Starts to call `observe`, at once and then every frame. `patienceSeconds` is the time after which the guide rests.
  void startWatching(double patienceSeconds);
  virtual void observe(double seconds) = 0;
  // Counts the time until the guide rests. Time in battles, popups and stories, and time spent loading or waiting for
  // the server doesn't count.
  void bePatient(double seconds);
  // Ends the guide's rest, and counts the time until the next one from 0.
  void wake();
  // True while the step must wait for a story, a request or a screen that loads.
  bool isHeldUp() const;
  // Tells the screens what the step waits for, so that they can bring it into view: the map turns to its page. Does so
  // only once, since the player may want to look elsewhere.
  void seek(std::string_view name);
  void onEnd() override;

 private:
  Ref<ScheduledTask> _watch;
  double _patience = 0, _waited = 0;
  bool _hasSought = false;
};

}  // namespace story
