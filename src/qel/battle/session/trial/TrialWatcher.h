#pragma once

#include "qel/battle/core/records/BattleRecorder.h"
#include "qel/battle/core/skills/SkillWatcher.h"
#include "qel/battle/session/trial/SkillTrial.h"
#include "qel/battle/session/trial/TrialCast.h"

class BattleSkillAction;

// Watches the runs of one script in all fights of its trial, and writes what they did into the report.
class TrialWatcher : public ISkillWatcher {
 public:
  TrialWatcher(const TrialCast& cast, TrialReport& report, Callback<void(const ActionEnv&)> beforeStep)
      : _cast(cast), _report(report), _beforeStep(std::move(beforeStep)) {}

  // Call it before each fight. `recorder` is null if the fight isn't recorded; then only actions that never end are
  // reported.
  void beginFight(const BattleRecorder* recorder, bool areChancesCertain);
  // Call it after the last fight. Reports actions and steps that never ran, and a script without any effect.
  void judge();

  void willStep(const ActionEnv& run) override;
  void didStep(const ActionEnv& run) override;
  void didTimeOut(const ActionEnv& run) override;
  bool areChancesCertain() const override { return _areChancesCertain; }

 private:
  struct Clip {
    std::string id;  // in "SkillAnima"
    int startMs;
    TrialReport::Move move;
  };

  bool isOnTrial(const ActionEnv& run) const;
  std::vector<IRecordsProvider::Event> eventsOfFrame() const;
  void note(const ActionEnv& run, const IRecordsProvider::Event& event);
  // Notes the clips that an animation plays. Returns the time at which the animation ends.
  int noteClips(const ActionEnv& run, const Value& animation, int startMs);
  void noteBlow(const ActionEnv& run);

  const TrialCast& _cast;
  TrialReport& _report;
  Callback<void(const ActionEnv&)> _beforeStep;

  const BattleRecorder* _recorder = nullptr;
  bool _areChancesCertain = false;
  size_t _eventsBeforeStep = 0;
  std::map<int, std::vector<Clip>> _clips;  // of the current fight, by the id of the run

  std::map<const BattleSkillAction*, size_t> _stepsRun;
  bool _hasLeftTrace = false;
};
