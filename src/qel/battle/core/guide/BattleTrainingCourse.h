#pragma once

#include <map>

#include "qel/battle/core/guide/BattleTrainingStep.h"
#include "qel/battle/core/guide/GuideBattleBuilder.h"

// A lesson beside a battle. Its steps show the player operations and wait for them. A section of steps is repeated
// until the player gets it right. Only players who complete the lesson win the battle.
//
//   auto course = make<BattleTrainingCourse>(Value::map({{"steps", steps}}));
//   course->setTrainee(&logic.getPlayerA());
//   course->addTrainingPartner(logic.getPlayerB());
//   auto guide = make<GuideBattleLogic>(course);  // keep it as long as the battle runs
//   guide->attachTo(simulator);
class BattleTrainingCourse : public GuideProgram {
 public:
  // `procedure` is {`steps` [{`type` "ExpectOp", ...}]}.
  explicit BattleTrainingCourse(Value procedure) : _procedure(std::move(procedure)) {}

  void setTrainee(BattlePlayer* trainee) { _trainee = trainee; }
  BattlePlayer* getTrainee() const { return _trainee; }
  // Adds a partner and returns the partner's number, from 1.
  int addTrainingPartner(BattlePlayer& player, const std::string& name = "");
  // Both return null if there is no such partner.
  BattlePlayer* getTrainingPartner(size_t number) const;
  BattlePlayer* getTrainingPartner(const std::string& name) const;
  // Returns the player with a role: "trainee", "partner", "partner#2", or "partner:" and a name. Null if there is none.
  BattlePlayer* getPlayer(std::string_view role) const;

  bool isCompleted() const { return _isCompleted; }
  void setIsCompleted(bool isCompleted) { _isCompleted = isCompleted; }

  // Returns the whole lesson as one step. Throws if its steps don't fit together.
  TrainingStep buildTrainingProcedure() const;

  void onStart(GuideBattleLogic& guide) override;
  GuideTask main(GuideBattleBuilder& battle) override;
  void onExit(GuideBattleLogic& guide, bool hasFailed) override;

 private:
  Value _procedure;
  BattlePlayer* _trainee = nullptr;
  std::vector<BattlePlayer*> _partners;
  std::map<std::string, BattlePlayer*> _partnersByName;
  bool _isCompleted = false;
};
