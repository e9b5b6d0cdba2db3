#pragma once

#include <deque>
#include <map>
#include <set>

#include "story/steps/BaseBehaviorNode.h"
#include "story/steps/ScriptContext.h"

namespace story {

// Runs guides, each action a step that is saved as it ends. A guide outlives scene switches. One whose player
// doesn't come along rests, and one that is begun a second time only points: none can hold him. One that begins again
// and again and gets no further is over until the next login.
class GuideAgent {
 public:
  explicit GuideAgent(StoryDirector& director) : _director(director) {}

  // A name or a list, in order, each from its first unsaved step. Nothing for saved names, and while a guide is
  // active; a resting one gives way. `reported` is the name that made it due, and counts for its waits.
  void trigger(const Value& names, std::string_view reported = {});
  void stop();

  // One runs and doesn't rest.
  bool isGuiding() const { return _context && !_context->pace.isResting; }
  // And it keeps the player to its way.
  bool isLeading() const { return isGuiding() && !_context->pace.isWeak; }
  // The player wants out: from here on it only points. False when it holds nothing back now.
  bool letGo();
  // Of the one that runs or rests.
  ScriptContext* getCurrentScriptCtx() const { return _context.get(); }
  bool wasTried(std::string_view name) const { return _tried.contains(name); }
  // Saved, or in vain.
  bool isOver(std::string_view name) const;

  // Guides and their steps alike.
  bool isSaved(std::string_view key) const;
  void saveGuideStep(std::string_view key);

  void showScene(StoryScene& scene);
  void noteLight(std::string_view controlId);

 private:
  // A guide that was begun since the game started, and hasn't come to its end.
  struct Attempt {
    std::set<std::string, std::less<>> lights;
    // How often in a row it has shown only what it had shown before.
    int timesInVain = 0;
    bool isFresh = true;
  };
  void runNext(std::string_view reported);
  Ref<BaseBehaviorNode> buildGuideStep(const SceneAction& action);

  StoryDirector& _director;
  std::deque<std::string> _waiting;
  std::map<std::string, Attempt, std::less<>> _tried;
  Ref<ScriptContext> _context;
  Ref<BaseBehaviorNode> _steps;
};

}  // namespace story
