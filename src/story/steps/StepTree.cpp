/*
 * Turns the steps read from a story file into a tree of steps that can run. buildSteps makes
 * groups out of the combinators by recursion, and makeAction picks the action for a single verb: a
 * plain function, a timer, a wait, a click, or a verb that a node carries out. The tree points
 * into the script instead of copying it. Conditions, nodes and arguments are looked up when the
 * steps run, not while the tree is built.
 */
#include "story/steps/StepTree.h"

#include "engine/stage/Scheduler.h"
#include "story/StoryDirector.h"
#include "story/guide/ClickAction.h"
#include "story/guide/WaitAction.h"
#include "story/nodes/StoryScene.h"
#include "story/steps/InvokeAction.h"
#include "story/steps/ScriptContext.h"

namespace story {
namespace {

using Effect = Callback<void(ScriptContext&, const Value& args)>;

class EffectAction : public BaseAction {
 public:
  explicit EffectAction(Effect effect) : _effect(std::move(effect)) {}

 private:
  Outcome start(const Value& args) override {
    _effect(getContext(), args);
    return kDone;
  }

  Effect _effect;
};

class SleepAction : public BaseAction {
  Outcome start(const Value& args) override {
    const double seconds = args["duration"].asNumber();
    // Zero or less needs no timer; 1.5 seconds become 1500 for the scheduler.
    if (seconds <= 0) return kDone;
    _timer = delayCallByTime(seconds * 1000, whenDone());
    return kLater;
  }
  // Runs on an abort too, so no timer is left behind.
  void onEnd() override { cancelDelayCall(_timer); }

  DelayHandle _timer;
};

void playMus(ScriptContext& context, const Value& args) { context.playMusic(args["id"].text()); }
void sendStaticPoint(ScriptContext&, const Value& args) { sendGuidePoint(args["point"].text()); }
void setValue(ScriptContext& context, const Value& args) {
  context.setVar(args["name"].text(), args["value"].asFlag(true));
}
void save(ScriptContext& context, const Value& args) {
  context.getDirector().getGuideAgent().saveGuideStep(args["steps"].text());
}
void checkGuideView(ScriptContext& context, const Value&) { context.getDirector().getScreens().goHome(); }

Ref<BaseAction> makeAction(const Step& step) {
  constexpr std::pair<std::string_view, void (*)(ScriptContext&, const Value&)> kEffects[] = {
      {"checkGuideView", checkGuideView},   {"playMus", playMus},   {"save", save},
      {"sendStaticPoint", sendStaticPoint}, {"setValue", setValue},
  };
  for (const auto& [verb, effect] : kEffects)
    if (verb == step.verb) return make<EffectAction>(effect);
  // A desktop computer can't vibrate, so the step only lasts its time.
  if (step.verb == "sleep" || step.verb == "vibrate") return make<SleepAction>();
  if (step.verb == "wait") return make<WaitAction>();
  if (step.verb == "click") return make<ClickAction>();
  // The scene itself rocks, so the step needs no node id.
  if (step.verb == "rockScreen")
    return invoke("rock", [](ScriptContext& context) -> StageNode* { return context.getScene(); });
  // Other verbs are left to the node, which is found by its id when the step starts. An empty verb
  // throws here, while the tree is built.
  return invoke(step.verb, getNode(step.node));
}

Steps buildEach(const Step& group) {
  Steps steps;
  for (const Step& step : group.steps) steps.push_back(buildSteps(step));
  return steps;
}

Arm buildArm(const Step& arm) {
  Test test;
  // Without a condition the test stays empty, which branch takes as the else. The lambda refers to
  // the step inside the script.
  if (arm.condition) test = [&arm](ScriptContext& context) { return context.holds(*arm.condition); };
  return {test, sequential(buildEach(arm))};
}

}  // namespace

Ref<BaseBehaviorNode> buildSteps(const Step& step) {
  if (step.verb == "sequential") return sequential(buildEach(step));
  if (step.verb == "concurrent") return concurrent(buildEach(step));
  if (step.verb == "while_do") return while_do(buildArm(step));
  if (step.verb == "branch") {
    std::vector<Arm> arms;
    for (const Step& arm : step.steps) arms.push_back(buildArm(arm));
    return branch(std::move(arms));
  }
  Ref<BaseAction> action = makeAction(step);
  // BaseAction asks for the arguments as it begins, so the rehearsal hears of a single step right
  // then; groups are not reported. An invoked target gets the plain value, so its own start
  // doesn't report the step again.
  action->setArgs(BaseAction::ArgsGetter([&step](ScriptContext& context) {
    context.getDirector().rehearsal.onStep(step);
    return step.args;
  }));
  return action;
}

Ref<BaseBehaviorNode> callStep(Callback<void(ScriptContext&)> function) {
  return make<EffectAction>(
      [function = std::move(function)](ScriptContext& context, const Value&) { function(context); });
}

}  // namespace story
