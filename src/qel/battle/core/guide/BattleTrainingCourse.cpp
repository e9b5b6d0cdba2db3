/*
 * Turns the data of a lesson into a tree of steps and runs it beside the battle.
 * buildTrainingProcedure reads the instructions in order and folds each section into one repeating
 * step. main awaits that tree, notes success in _isCompleted and finishes the battle. The judge
 * set in onStart covers battles that end in another way, and it reads the same flag. Steps reach
 * the players through the course, by role, number or name.
 */
#include "qel/battle/core/guide/BattleTrainingCourse.h"

#include <charconv>
#include <stdexcept>

#include "foundation/Format.h"

namespace {

// A single step needs no wrapper. An empty list gives an empty sequence, so the result is never
// null.
TrainingStep asOneStep(TrainingSteps steps) {
  if (steps.size() == 1) return std::move(steps.front());
  return std::make_unique<BTS_Sequence>(std::move(steps));
}

// The part of a lesson that is repeated until it succeeds.
struct Section {
  Value operations, resets;
  // The steps built before the section began. They wait here while the section collects its own.
  TrainingSteps outerSteps;

  const Value& getOperation(const Value& id) const {
    for (const Value& operation : operations.items())
      if (operation["id"] == id) return operation;
    throw std::invalid_argument(StringFormat("Operation is not defined: id=`{}`", id));
  }
};

bool isTraineeInCombo(Lesson lesson, bool) {
  const BattlePlayer* comboing = lesson.battle.getBattleLogic().getComboingPlayer();
  // The first test matters when nobody is in a combo and no trainee is set: two null pointers
  // would compare equal.
  return comboing && comboing == lesson.course.getTrainee();
}

// Builds what happens between two attempts: a pause of 1000 ms, then a wait for the end of the
// trainee's combo if one is running, then the operations are hidden and the players reset. Both
// waits swallow inputs, so that hasty clicks don't count. The reset comes last, after the combo is
// over.
TrainingStep buildWayBack(const Value& resets) {
  TrainingSteps steps;
  steps.push_back(std::make_unique<BTS_WaitUntil>(Value::map({{"millis", 1000}, {"swallowInputs", true}})));
  steps.push_back(std::make_unique<BTS_BranchStep>(
      isTraineeInCombo,
      std::make_unique<BTS_WaitUntil>(Value::map({{"events", Value::list({"EndCombo"})}, {"swallowInputs", true}}))));
  steps.push_back(std::make_unique<BTS_HideOpSequence>());
  if (resets) steps.push_back(std::make_unique<BTS_ResetPlayers>(resets));
  return asOneStep(std::move(steps));
}

// Makes a step of a lesson from its data. Returns null if the type is unknown. `section` is null outside of a section.
TrainingStep buildStep(const Value& instruction, const Section* section) {
  const std::string_view type = instruction["type"].text();
  // Both types look up operations by id, and only a section defines them. The test also keeps the
  // null section from being used below.
  if ((type == "ShowOpSeq" || type == "ExpectOp") && !section)
    throw std::invalid_argument(StringFormat("`{}` can only be used in teaching section.", type));
  if (type == "ShowOpSeq") {
    // Replaces the ids by the operations themselves, in the order of seq. An id may occur more
    // than once.
    Value operations = Value::list();
    for (const Value& id : instruction["seq"].items()) operations.add(section->getOperation(id));
    return std::make_unique<BTS_ShowOpSequence>(operations, instruction["desc"]);
  }
  if (type == "ExpectOp") return std::make_unique<BTS_ExpectOperation>(section->getOperation(instruction["id"]));
  if (type == "HideOpSeq") return std::make_unique<BTS_HideOpSequence>();
  if (type == "AutoOp") return std::make_unique<BTS_AutoOperate>(instruction);
  if (type == "Reset") return std::make_unique<BTS_ResetPlayers>(instruction["resets"]);
  if (type == "Wait") return std::make_unique<BTS_WaitUntil>(instruction);
  if (type == "PlayStory")
    return std::make_unique<BTS_PlayStory>(instruction["storyId"], instruction["pauseBattle"].asFlag());
  if (type == "Complete") return std::make_unique<BTS_CompleteTraining>();
  if (type == "ShowGuideDetail") return std::make_unique<BTS_ShowGuideDetail>();
  // The caller skips the instruction then, so the rest of the lesson still runs.
  return nullptr;
}

}  // namespace

int BattleTrainingCourse::addTrainingPartner(BattlePlayer& player, const std::string& name) {
  _partners.push_back(&player);
  // A partner without a name can be found only by number. If a name is used again, it leads to the
  // later partner.
  if (!name.empty()) _partnersByName[name] = &player;
  return static_cast<int>(_partners.size());
}

BattlePlayer* BattleTrainingCourse::getTrainingPartner(size_t number) const {
  return number >= 1 && number <= _partners.size() ? _partners[number - 1] : nullptr;
}

BattlePlayer* BattleTrainingCourse::getTrainingPartner(const std::string& name) const {
  const auto found = _partnersByName.find(name);
  return found == _partnersByName.end() ? nullptr : found->second;
}

// "partner" means the first one, "partner#2" the second, and "partner:Ann" the one named Ann. Any
// character other than # right after "partner" is skipped as a separator.
BattlePlayer* BattleTrainingCourse::getPlayer(std::string_view role) const {
  constexpr std::string_view kPartner = "partner";
  if (role == "trainee") return _trainee;
  if (!role.starts_with(kPartner)) return nullptr;
  role.remove_prefix(kPartner.size());
  if (role.empty()) return getTrainingPartner(1);
  if (role[0] != '#') return getTrainingPartner(std::string(role.substr(1)));
  // Stays 0 if no digits follow or the number is too large, and 0 leads to null, as partners count
  // from 1.
  size_t number = 0;
  std::from_chars(role.data() + 1, role.data() + role.size(), number);
  return getTrainingPartner(number);
}

// The steps A, BeginSection, B, C, EndSection, D become A, a repeating step around B and C, and D.
TrainingStep BattleTrainingCourse::buildTrainingProcedure() const {
  TrainingSteps steps;
  std::optional<Section> section;
  for (const Value& instruction : _procedure["steps"].items()) {
    const std::string_view type = instruction["type"].text();
    if (type == "BeginSection") {
      if (section) throw std::invalid_argument("Nested section is not allowed!");
      // The exchange puts the outer steps aside and leaves steps empty for the section.
      section = Section{instruction["operations"], instruction["resets"], std::exchange(steps, {})};
    } else if (type == "EndSection") {
      if (!section) throw std::invalid_argument("`EndSection` doesn't match any `BeginSection`.");
      auto repeated = std::make_unique<BTS_RepeatUntil>([](Lesson, bool status) { return status; },
                                                        asOneStep(std::move(steps)), buildWayBack(section->resets));
      // The outer steps must be taken back before the section is reset, and the repeating step
      // goes behind them.
      steps = std::move(section->outerSteps);
      steps.push_back(std::move(repeated));
      section.reset();
    } else if (TrainingStep step = buildStep(instruction, section ? &*section : nullptr)) {
      steps.push_back(std::move(step));
    }
  }
  // At this point steps holds only those of the open section, so going on would lose all that came
  // before it.
  if (section) throw std::invalid_argument("Last section is not closed!");
  return asOneStep(std::move(steps));
}

void BattleTrainingCourse::onStart(GuideBattleLogic& guide) {
  _isCompleted = false;
  // Reasons that begin with "T:" come from the course itself, and their result stands. With any
  // other reason, even a battle that side A has won counts as lost unless the lesson is completed.
  // The judge holds a pointer to the course, which must therefore outlive it.
  guide.getAttachedBattleLogic().setResultJudge([this](BattleResult result, std::string_view reason) {
    if (reason.starts_with("T:")) return result;
    return _isCompleted ? kBattleSideAWin : kBattleSideALose;
  });
}

GuideTask BattleTrainingCourse::main(GuideBattleBuilder& battle) {
  battle.newTimeline(kBRGuideLine, kGuideTimeline);
  // The tree and the lesson are locals of the coroutine, so they live on while it is suspended in
  // the steps.
  const TrainingStep procedure = buildTrainingProcedure();
  const Lesson lesson{*this, battle};
  const bool isSuccess = co_await procedure->execute(lesson);
  if (isSuccess) _isCompleted = true;
  battle.finishBattle(isSuccess ? kBattleSideAWin : kBattleSideALose, isSuccess ? "T:done" : "T:fail");
  co_return isSuccess;
}

// After an error in the lesson, the player could only lose the battle, so it ends at once.
void BattleTrainingCourse::onExit(GuideBattleLogic& guide, bool hasFailed) {
  // The "T:" makes the judge keep this loss, even if a step has marked the lesson as completed
  // before the error.
  if (hasFailed) guide.finish(kBattleSideALose, "T:fail");
}
