/*
 * Runs guides from a queue, one after another, and saves their progress by name. trigger() fills
 * the queue, runNext() builds and starts the next guide, and the callback at its end saves it and
 * calls runNext() again. `_context` is set while a guide runs or rests. `_tried` outlasts a stop,
 * so noteLight() can tell whether a guide that was begun again gets any further.
 */
#include "story/guide/GuideAgent.h"

#include "engine/stage/Stage.h"
#include "story/StoryDirector.h"
#include "story/boxes/StoryTexts.h"
#include "story/nodes/StoryScene.h"
#include "story/steps/StepTree.h"

namespace story {

bool GuideAgent::isSaved(std::string_view key) const {
  return _director.getPlayer().hasMark(StoryPlayer::Mark::kGuideDone, key);
}

void GuideAgent::saveGuideStep(std::string_view key) {
  _director.getPlayer().setMark(StoryPlayer::Mark::kGuideDone, key);
}

bool GuideAgent::isOver(std::string_view name) const {
  constexpr int kMostInVain = 2;
  const auto tried = _tried.find(name);
  return isSaved(name) || (tried != _tried.end() && tried->second.timesInVain >= kMostInVain);
}

// If a guide lights the same control first in three runs, `timesInVain` goes 0, 1, 2, and isOver()
// then holds. Only the first light of a run can raise the count, and a control not lit before sets
// it back to 0.
void GuideAgent::noteLight(std::string_view controlId) {
  const auto tried = _context ? _tried.find(_context->getScript()->name) : _tried.end();
  if (tried == _tried.end()) return;
  Attempt& attempt = tried->second;
  const bool isFresh = std::exchange(attempt.isFresh, false);
  if (attempt.lights.emplace(controlId).second)
    attempt.timesInVain = 0;
  else if (isFresh)
    ++attempt.timesInVain;
}

void GuideAgent::trigger(const Value& names, std::string_view reported) {
  if (isGuiding()) return;
  std::deque<std::string> due;
  const Value all = toLines(names);
  for (const Value& name : all.items())
    if (!isOver(name.text())) due.push_back(name.asText());
  if (due.empty()) return;
  // Only now is a resting guide ended, since there is something to take its place.
  stop();
  _waiting = std::move(due);
  runNext(reported);
}

void GuideAgent::stop() {
  _waiting.clear();
  // Empties `_context` before the abort, so that isGuiding() is already false, while the local
  // reference keeps the context alive until the steps have ended.
  const Ref<ScriptContext> context = std::move(_context);
  if (_steps) std::exchange(_steps, nullptr)->abort();
}

bool GuideAgent::letGo() {
  if (!_context || !_context->pace.isHoldingBack) return false;
  _context->pace.isWeak = true;
  return true;
}

void GuideAgent::runNext(std::string_view reported) {
  Ref<StoryScript> script;
  // Asks again what is saved, since that may have changed while the guide waited. A script that
  // doesn't load is skipped, and the loaded one leaves the queue too.
  for (; !script && !_waiting.empty(); _waiting.pop_front())
    if (!isSaved(_waiting.front())) script = _director.getSandbox().load(_waiting.front());
  if (!script) return stop();

  const Ref<ScriptContext> context = _context = make<ScriptContext>(_director, ScriptContext::Kind::kGuide);
  context->setScript(script);
  const auto [attempt, isFirst] = _tried.try_emplace(script->name);
  attempt->second.isFresh = true;
  context->pace.isWeak = !isFirst;
  // Old reports must go before the new one is noted, or it would be forgotten with them.
  _director.getLinks().forgetReports();
  if (!reported.empty()) _director.getLinks().report(reported);

  Steps steps;
  for (const SceneAction& action : script->actions) steps.push_back(buildGuideStep(action));
  _steps = sequential(std::move(steps));
  // The callback holds the script because the steps refer to its actions without owning them.
  _steps->run(*context, [this, script](BaseBehaviorNode*, BehaviorResult) {
    saveGuideStep(script->name);
    _tried.erase(script->name);
    runNext({});
  });
}

// A step that asks `getCondResult` isn't saved, since its condition decides each time.
Ref<BaseBehaviorNode> GuideAgent::buildGuideStep(const SceneAction& action) {
  bool hasCondition = false;
  action.steps.visit(
      [&](const Step& step) { hasCondition |= step.condition && step.condition->query == "getCondResult"; });
  Steps steps{enterScene(buildSteps(action.steps))};
  if (!hasCondition) steps.push_back(callStep([this, &action](ScriptContext&) { saveGuideStep(action.name); }));
  return branch({{[this, &action](ScriptContext&) { return !isSaved(action.name); }, sequential(std::move(steps))}});
}

void GuideAgent::showScene(StoryScene& scene) { scene.showOver(*Stage::getNotificationNode()); }

}  // namespace story
