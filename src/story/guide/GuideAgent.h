#pragma once

#include <deque>
#include <map>
#include <set>

#include "story/steps/BaseBehaviorNode.h"
#include "story/steps/ScriptContext.h"

namespace story {

// Runs guides. Each action of a guide is a step that is saved when it ends, unless a condition decides each time
// whether it is due. A guide goes on after a scene switch, and rests if the player doesn't follow it. A guide that is
// begun a second time only points at controls, and the whole screen can be used. If it is begun again and again and
// gets no further, it is over until the next login.
class GuideAgent {
 public:
  explicit GuideAgent(StoryDirector& director) : _director(director) {}

  // Runs guides in order, each without its saved steps. `names` is a name or a list. Does nothing if all of them are
  // over, or while a guide is active; a resting guide is ended. `reported` is the name that a screen has reported to
  // start the guide. If the guide waits for that name, the wait is over at once.
  void trigger(const Value& names, std::string_view reported = {});
  void stop();

  // True while a guide runs and doesn't rest.
  bool isGuiding() const { return _context && !_context->pace.isResting; }
  // True while a guide runs that may block all of the screen except the control that it points at.
  bool isLeading() const { return isGuiding() && !_context->pace.isWeak; }
  // Called when the player wants to leave the guide. If it blocks the rest of the screen, it only points from now on.
  // Otherwise returns false.
  bool letGo();
  // Returns the context of the guide that runs or rests, or null.
  ScriptContext* getCurrentScriptCtx() const { return _context.get(); }
  bool wasTried(std::string_view name) const { return _tried.contains(name); }
  // True if the guide was finished, or was begun too often in vain.
  bool isOver(std::string_view name) const;

  // The keys are the names of guides and of their steps.
  bool isSaved(std::string_view key) const;
  void saveGuideStep(std::string_view key);

  void showScene(StoryScene& scene);
  void noteLight(std::string_view controlId);

 private:
  // A guide that was begun since the last login, and isn't finished yet.
  struct Attempt {
    // The ids of the controls that it has lit.
    std::set<std::string, std::less<>> lights;
    // How often the guide was begun anew and first lit one of these controls again. It is 0 again once the guide lights
    // a new one.
    int timesInVain = 0;
    // True until the guide lights its first control after it was begun.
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
