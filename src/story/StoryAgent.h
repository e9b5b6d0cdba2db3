#pragma once

#include <deque>

#include "story/steps/BaseBehaviorNode.h"
#include "story/steps/ScriptContext.h"

namespace story {

// Plays stories over the screen and the popups that are open, one play at a time. `names` is a name or a list.
// A story that is missing or has a mistake is passed over. A scene switch ends all plays without their callbacks.
class StoryAgent {
 public:
  // The last story that was played, if any; its stage is still there. "curOptionId" is in the context.
  using OnEnd = Callback<void(const StoryScript* script, ScriptContext& context)>;

  explicit StoryAgent(StoryDirector& director) : _director(director) {}

  // Seen or not. Calls back once, after the last.
  void play(const Value& names, OnEnd onEnd = {});
  // Only those that the player hasn't seen. Calls back once in every case.
  void trigger(const Value& names, OnEnd onEnd = {});
  bool isSaved(std::string_view name) const;

  bool isRunning() const { return !_context.empty(); }
  // The one on show; empty when there is none.
  std::string_view getStoryName() const;
  // Ends the story on show, unless it has hidden its skip button; the next of its list follows.
  void skip();
  // All plays, without their callbacks.
  void stop();

  // For the director and the steps.
  void playNext();
  void showScene(StoryScene& scene);
  bool isUnderPopup() const;

 private:
  struct Play {
    Value names;
    bool isOnlyUnseen;
    OnEnd onEnd;
    size_t next = 0;
  };

  void add(const Value& names, bool isOnlyUnseen, OnEnd onEnd);
  void playNextStory();
  Ref<StoryScript> takeNextStory(Play& play);
  void endPlay();

  StoryDirector& _director;
  std::deque<Play> _plays;
  Ref<ScriptContext> _context;
  Ref<BaseBehaviorNode> _steps;
};

}  // namespace story
