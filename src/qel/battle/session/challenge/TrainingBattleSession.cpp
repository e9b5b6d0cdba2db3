/*
 * Runs a practice stage as an ordinary stage battle, and adds a course if the stage is a lesson.
 * The course is made from the steps that the point's record names, and is attached through a
 * `GuideBattleLogic` when the battle logic gets wrapped. Whether that guide exists later decides
 * which operations go into the summary.
 */
#include "qel/battle/session/challenge/TrainingBattleSession.h"

#include <stdexcept>

#include "database/DataReader.h"
#include "qel/battle/core/guide/BattleTrainingCourse.h"
#include "qel/battle/core/guide/GuideBattleLogic.h"
#include "qel/battle/session/challenge/ChallengePoint.h"

namespace {

const Value& findTrainingPoint(const Value& battle) {
  const Value& record = DataReader::getRecordById("StagePracticePoint", battle["pointId"].text());
  if (!record) throw std::invalid_argument("No config record for training stage: " + battle["pointId"].asText());
  return record;
}

}  // namespace

// The record is looked up twice, because the base class is constructed before `_record` and needs
// the point already.
TrainingBattleSession::TrainingBattleSession(const Value& battle)
    : StageBattleSession(ChallengePoint::addTo(
          battle, findTrainingPoint(battle),
          Value::map({{"PlayerAiRules", DataReader::getConfigValue("Fight_AI_PVE_PlayerAuto")}}))),
      _record(findTrainingPoint(battle)) {
  _playerIdPrefix.clear();
}

// Defined here because the header only declares `GuideBattleLogic`, and destroying `_guide` may
// need the whole class.
TrainingBattleSession::~TrainingBattleSession() = default;

Value TrainingBattleSession::listSteps() const {
  Value steps = Value::list();
  for (const Value& id : _record["GuideList"].items()) {
    const Value& record = DataReader::requireRecordById("StagePracticeGuide", id.text());
    // A step is the "Factor" of its record with the "Type" added as `type`. The steps keep the
    // order of "GuideList".
    Value step = record["Factor"];
    steps.add(step.set("type", record["Type"]));
  }
  return steps;
}

void TrainingBattleSession::wrapBattleLogic(BattleSimulator& simulator) {
  // Without a course `_guide` stays null, and the summary keeps the operations that the base class
  // put there.
  if (getStageType() != "TEACH" || _record["GuideList"].empty()) return;
  auto course = make<BattleTrainingCourse>(Value::map({{"steps", listSteps()}}));
  // Side A is the one that learns, side B its partner. Both are set before the guide is attached
  // to the simulator.
  course->setTrainee(&simulator.getLogic().getPlayerA());
  course->addTrainingPartner(simulator.getLogic().getPlayerB());
  _guide = make<GuideBattleLogic>(course);
  _guide->attachTo(simulator);
}

Value TrainingBattleSession::generateResultSummary() {
  Value summary = StageBattleSession::generateResultSummary();
  summary.erase("battleType");
  summary.erase("teamsInfo");
  // The battle's own history lacks the operations that the course has claimed. The server needs them, since it runs the
  // course again.
  if (_guide) summary.set("opData", _guide->getSentInputs());
  return summary.set("statist", summarizeStatistics({kBattleSideA}));
}
