#pragma once

#include "engine/stage/Scheduler.h"
#include "story/steps/BaseAction.h"

namespace story {

// A step that waits for the player. It looks at the screens every frame, and loses patience only while he could act.
class GuideAction : public BaseAction {
 protected:
  static constexpr double kPatienceSeconds = 3;

  // Begins to call `observe`, at once and then every frame.
  void startWatching(double patienceSeconds);
  virtual void observe(double seconds) = 0;
  // Counts the time, but not that of battles, popups, stories, loading and requests. At its end the guide rests.
  void bePatient(double seconds);
  void wake();
  // A story, a request or a screen that loads comes first.
  bool isHeldUp() const;
  // Asks the screens for it, once: the player may look elsewhere.
  void seek(std::string_view name);
  void onEnd() override;

 private:
  Ref<ScheduledTask> _watch;
  double _patience = 0, _waited = 0;
  bool _hasSought = false;
};

}  // namespace story
