/*
 * Builds steps out of other steps by starting them and waiting for their callbacks. A group's
 * begin starts the first steps; from then on a finished step comes back through onStepFinished,
 * which starts more or finishes the group. A step may be over before runStep returns, so a group
 * must have its state ready before that call. The result of a step is ignored, so a failed one
 * counts as over like the others.
 */
#include "story/steps/Combinators.h"

#include "engine/stage/Scheduler.h"
#include "story/nodes/StoryScene.h"
#include "story/steps/ScriptContext.h"

namespace story {
namespace {

class StepGroup : public BaseBehaviorNode {
 protected:
  explicit StepGroup(Steps steps) : _steps(std::move(steps)) {}

  virtual void onStepFinished() { finish(); }
  void runStep(size_t index) {
    // Weak, since the group holds the step and the step holds this callback.
    _steps[index]->run(getContext(), [weak = WeakRef<StepGroup>(this)](BaseBehaviorNode*, BehaviorResult) {
      if (const Ref<StepGroup> group = weak.lock()) group->onStepFinished();
    });
  }
  void onAbort() override {
    // Steps that aren't running ignore the abort, so the group needn't know which ones are.
    for (const Ref<BaseBehaviorNode>& step : _steps) step->abort();
  }

  const Steps _steps;
};

class SequentialSteps : public StepGroup {
 public:
  explicit SequentialSteps(Steps steps) : StepGroup(std::move(steps)) {}

 private:
  Outcome begin() override {
    _next = 0;
    onStepFinished();
    return kLater;
  }

  // A loop, so that a long row of steps that are over at once doesn't nest calls.
  void onStepFinished() override {
    // Called from inside the loop, it only sets the flag. If step 1 of the steps 0, 1 and 2 takes
    // time, the loop runs 0 and 1 and leaves with _next at 2; the callback of step 1 then runs 2
    // and finishes. An empty list finishes at once.
    _isStepOver = true;
    if (std::exchange(_isLooping, true)) return;
    while (isRunning() && _isStepOver && _next < _steps.size()) {
      _isStepOver = false;
      runStep(_next++);
    }
    _isLooping = false;
    if (_isStepOver) finish();
  }

  size_t _next = 0;
  bool _isStepOver = false, _isLooping = false;
};

class ConcurrentSteps : public StepGroup {
 public:
  explicit ConcurrentSteps(Steps steps) : StepGroup(std::move(steps)) {}

 private:
  Outcome begin() override {
    // The extra one stands for begin itself, so that steps over at once can't finish the group
    // while others have yet to start. Two such steps count 3, 2, 1, and the call below makes it 0.
    _open = _steps.size() + 1;
    for (size_t i = 0; i < _steps.size() && isRunning(); ++i) runStep(i);
    onStepFinished();
    return kLater;
  }
  void onStepFinished() override {
    if (--_open == 0) finish();
  }

  size_t _open = 0;
};

class BranchSteps : public StepGroup {
 public:
  BranchSteps(Steps arms, std::vector<Test> tests) : StepGroup(std::move(arms)), _tests(std::move(tests)) {}

 private:
  Outcome begin() override {
    for (size_t i = 0; i < _tests.size(); ++i) {
      // An empty test is taken as true, so arms behind an else are not reached.
      if (_tests[i] && !_tests[i](getContext())) continue;
      runStep(i);
      return kLater;
    }
    return kDone;
  }

  std::vector<Test> _tests;
};

class LoopSteps : public StepGroup {
 public:
  explicit LoopSteps(Arm loop) : StepGroup({std::move(loop.subnode)}), _test(std::move(loop.cond)) {}

 private:
  Outcome begin() override {
    pass();
    return kLater;
  }
  void pass() {
    if (!_test(getContext())) return finish();
    runStep(0);
  }
  // Goes through the scheduler, so that steps that are over at once don't nest passes.
  void onStepFinished() override { _nextPass = delayCallByTime(0, Callback<void()>::of(this, &LoopSteps::pass)); }
  void onEnd() override { cancelDelayCall(_nextPass); }

  Test _test;
  DelayHandle _nextPass;
};

class SceneSteps : public StepGroup {
 public:
  explicit SceneSteps(Ref<BaseBehaviorNode> steps) : StepGroup({std::move(steps)}) {}

 private:
  Outcome begin() override {
    _scene = getContext().openScene();
    runStep(0);
    return kLater;
  }
  void onStepFinished() override {
    // Taken out first, as finish may run this step again, which sets _scene anew. Unless the steps
    // were over within begin, the next step starts inside finish, so its scene is up before this
    // one closes.
    const Ref<StoryScene> scene = std::move(_scene);
    finish();
    scene->close();
  }
  void onAbort() override {
    StepGroup::onAbort();
    if (_scene) std::exchange(_scene, nullptr)->close();
  }

  Ref<StoryScene> _scene;
};

}  // namespace

Ref<BaseBehaviorNode> sequential(Steps steps) { return make<SequentialSteps>(std::move(steps)); }
Ref<BaseBehaviorNode> concurrent(Steps steps) { return make<ConcurrentSteps>(std::move(steps)); }
Ref<BaseBehaviorNode> while_do(Arm loop) { return make<LoopSteps>(std::move(loop)); }
Ref<BaseBehaviorNode> enterScene(Ref<BaseBehaviorNode> steps) { return make<SceneSteps>(std::move(steps)); }

Ref<BaseBehaviorNode> branch(std::vector<Arm> arms) {
  Steps steps;
  std::vector<Test> tests;
  for (Arm& arm : arms) {
    steps.push_back(std::move(arm.subnode));
    tests.push_back(std::move(arm.cond));
  }
  return make<BranchSteps>(std::move(steps), std::move(tests));
}

}  // namespace story
