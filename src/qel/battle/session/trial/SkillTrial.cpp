/*
 * Tries out a skill script in a fixed list of fights and gathers whatever goes wrong in one
 * report. Each plan is fought twice, with and without a recorder, and the two checksums are
 * compared. One watcher follows all the fights and judges at the end. From the blows in the
 * report, `makeAnimaEvents` then makes the events of an animation.
 */
#include "qel/battle/session/trial/SkillTrial.h"

#include "foundation/Log.h"
#include "qel/battle/session/trial/TrialFight.h"
#include "qel/battle/session/trial/TrialWatcher.h"

namespace {

using Field = TrialPlan::Field;

// A fight takes the defaults of `TrialPlan` for what its row leaves out. The names precede the
// problems in the report, so they should differ: equal texts merge, as the problems are a set.
constexpr TrialPlan kTrialPlans[] = {
    {.name = "left, in real time", .side = kBattleSideA, .cell = 2, .cardCost = 1000},
    {.name = "left, in turns", .side = kBattleSideA, .cell = 1, .cardCost = 2000, .hasTurns = true},
    {.name = "right, in real time", .side = kBattleSideB, .cell = 5, .cardCost = 3000},
    {.name = "right, in turns", .side = kBattleSideB, .cell = 2, .hasTurns = true, .comesLate = true},
    {.name = "falling at once", .fallsAtOnce = true},
    {.name = "among the weak", .field = Field::kWeakEnemies},
    {.name = "against one", .side = kBattleSideB, .hasTurns = true, .field = Field::kOneEnemy},
    {.name = "against a third row", .field = Field::kThirdRow},
};

// Adds each warning and error of the log to the report's problems while it exists.
class LogTrap {
 public:
  explicit LogTrap(TrialReport& report) {
    setLogSink([&report](LogLevel level, std::string_view line) {
      if (level != LogLevel::kInfo) report.problems.emplace(line);
    });
  }
  // The sink holds a reference to the report, so it must not outlive it.
  ~LogTrap() { setLogSink({}); }
};

void fightTwice(const TrialCast& cast, const TrialPlan& plan, TrialWatcher& watcher, TrialReport& report) {
  auto complain = [&](std::string_view what) { report.problems.insert(StringFormat("{}: {}", plan.name, what)); };
  BattleRecorder recorder;
  uint64_t checksums[2];
  // The flag is also the index, so `checksums[1]` is the recorded fight and `checksums[0]` the
  // other. The recorder lives outside the loop, because its records are checked after both fights.
  for (const bool isRecorded : {true, false}) {
    watcher.beginFight(isRecorded ? &recorder : nullptr, plan.field == Field::kFull);
    TrialFight fight(cast, plan, watcher, isRecorded ? &recorder : nullptr);
    if (!fight.play()) complain("the fight got stuck");
    checksums[isRecorded] = fight.getChecksum();
  }
  if (const std::string problem = checkRecords(recorder.dumpRecords()); !problem.empty()) complain(problem);
  if (checksums[0] != checksums[1]) complain("it goes another way without a recorder");
}

}  // namespace

TrialReport runSkillTrial(const SkillLibrary& library, const std::string& script,
                          const Callback<void(const ActionEnv&)>& beforeStep) {
  TrialReport report;
  // Set before the cast is made, so that what is logged while the script is being loaded counts as
  // a problem too.
  const LogTrap trap(report);
  const TrialCast cast(library, script);
  TrialWatcher watcher(cast, report, beforeStep);
  for (const TrialPlan& plan : kTrialPlans) fightTwice(cast, plan, watcher, report);
  // Comes after the last plan, since a step may run in only one of the fights.
  watcher.judge();
  return report;
}

Value makeAnimaEvents(const TrialReport::Move& move, const std::string& sound) {
  // In frames: how long before its blow a sound begins, and how far apart the blows are that have sounds of their own.
  constexpr int kSoundAhead = 3, kLeastGap = 6;
  Value events = Value::list();
  auto add = [&](int frame, Value event) { events.add(Value::map({{"f", frame}, {"evts", Value::list({event})}})); };
  // Starts a whole gap before frame 0, so that even a blow at frame 0 gets a sound.
  int last = -kLeastGap;
  for (int blow : move.blows) {
    // The gap is measured from the previous blow, not from the previous sound. Blows at 2, 6, 10
    // and 16 give sounds at 0 and 13: the second and third come only 4 frames after the blow
    // before them, and the first sound can't begin before the clip. With ascending blows the
    // events are in order as well, since a sound begins at least 3 frames after the previous blow.
    if (blow - last >= kLeastGap)
      add(std::max(blow - kSoundAhead, 0), Value::map({{"e", "sound"}, {"d", Value::map({{"file", sound}})}}));
    add(last = blow, Value::map({{"e", "hit"}}));
  }
  return events;
}
