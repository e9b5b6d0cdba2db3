#include "qel/battle/session/trial/TrialWatcher.h"

#include <algorithm>

#include "foundation/Format.h"
#include "qel/battle/core/records/BattleRecords.h"
#include "qel/battle/core/skills/ActionEnv.h"
#include "qel/rules/SkillAnima.h"

namespace {

constexpr double kClipFramesPerMs = 0.03;

bool isTrace(std::string_view event, bool ofActiveSkill) {
  constexpr std::string_view kOfActive[] = {HurtRecord::kEvent, CuredRecord::kEvent, LeftRecord::kEvent};
  constexpr std::string_view kOfPassive[] = {AddBuffRecord::kEvent, SynRpRecord::kEvent, "SynE", SpeakRecord::kEvent};
  return std::ranges::count(kOfActive, event) || (!ofActiveSkill && std::ranges::count(kOfPassive, event));
}

}  // namespace

void TrialWatcher::beginFight(const BattleRecorder* recorder, bool areChancesCertain) {
  _recorder = recorder;
  _areChancesCertain = areChancesCertain;
  _clips.clear();
}

void TrialWatcher::judge() {
  for (const BattleSkillAction& action : _cast.getScript().getActions()) {
    const size_t steps = _stepsRun[&action];
    if (steps == action.getSteps().size()) continue;
    _report.problems.insert(steps == 0 ? StringFormat("the action \"{}\" never started", action.getName().text())
                                       : StringFormat("the step at {} ms of \"{}\" never ran",
                                                      action.getSteps()[steps].ms, action.getName().text()));
  }
  if (!_hasLeftTrace && !_cast.getNeeds()["LeavesNothing"].isOn())
    _report.problems.insert("its runs left nothing; what it needs for that goes into the table SkillTrial");
}

bool TrialWatcher::isOnTrial(const ActionEnv& run) const {
  return run.getSkill().getId() == Name::of(_cast.getScript().getName());
}

std::vector<IRecordsProvider::Event> TrialWatcher::eventsOfFrame() const {
  return _recorder->allRecordsAtFrame(_recorder->getCurrentFrame());
}

void TrialWatcher::willStep(const ActionEnv& run) {
  if (!isOnTrial(run)) return;
  if (_recorder) _eventsBeforeStep = eventsOfFrame().size();
  if (_beforeStep) _beforeStep(run);
}

void TrialWatcher::didStep(const ActionEnv& run) {
  if (!isOnTrial(run) || !_recorder) return;
  size_t& steps = _stepsRun[&run.getAction()];
  steps = std::max(steps, run.getStepsBegun());
  const std::vector<IRecordsProvider::Event> events = eventsOfFrame();
  for (size_t i = _eventsBeforeStep; i < events.size(); ++i) note(run, events[i]);
}

void TrialWatcher::didTimeOut(const ActionEnv& run) {
  _report.problems.insert(StringFormat("no step ends the action \"{}\"", run.getAction().getName().text()));
}

void TrialWatcher::note(const ActionEnv& run, const IRecordsProvider::Event& event) {
  _hasLeftTrace |= isTrace(event.name, _cast.isActive());
  if (event.name == AddBuffRecord::kEvent) {
    const Value& display = event.data["display"];
    const Value displays = display.isList() ? display : Value::list({display});
    for (const Value& name : displays.items())
      if (!name.text().empty()) _report.buffs.insert(name.asText());
  } else if (event.name == SpeakRecord::kEvent) {
    for (const Value& line : event.data["lines"].items()) _report.bubbles.insert(line[0].asText());
  } else if (event.name == PerformRecord::kEvent) {
    noteClips(run, event.data["anim"], run.getAge());
  } else if (event.name == HurtRecord::kEvent) {
    noteBlow(run);
  }
}

int TrialWatcher::noteClips(const ActionEnv& run, const Value& animation, int startMs) {
  const std::string_view type = animation["type"].text();
  if (type == "delay")
    return noteClips(run, animation["action"], startMs + static_cast<int>(animation["delay"].asInt()));
  if (type == "anim") {
    std::string_view clip = animation["name"].text();
    if (clip.starts_with('-')) clip.remove_prefix(1);
    const std::string id = animaIdOf(_cast.getScript().getName(), run.getAction().getName().text(), clip);
    const TrialReport::Move move{std::string(clip.substr(0, clip.find(':')))};
    _clips[run.getId()].push_back({id, startMs, move});
    _report.moves.emplace(id, move);
  }
  int endMs = startMs + static_cast<int>(animation["dur"].asInt());
  for (const Value& part : animation["subActions"].items())
    endMs = std::max(endMs, noteClips(run, part, type == "seq" ? endMs : startMs));
  return endMs;
}

// Adds a blow to the clip that is playing. If an action runs several times, the report keeps the run with the most
// blows.
void TrialWatcher::noteBlow(const ActionEnv& run) {
  Clip* playing = nullptr;
  for (Clip& clip : _clips[run.getId()])
    if (clip.startMs <= run.getAge() && (!playing || clip.startMs >= playing->startMs)) playing = &clip;
  if (!playing) return;
  std::vector<int>& blows = playing->move.blows;
  const int frame = static_cast<int>(std::lround((run.getAge() - playing->startMs) * kClipFramesPerMs));
  if (blows.empty() || blows.back() != frame) blows.push_back(frame);
  if (TrialReport::Move& best = _report.moves[playing->id]; blows.size() > best.blows.size()) best.blows = blows;
}
