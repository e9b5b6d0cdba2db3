#pragma once

#include "qel/gameplay/challenges/teamBattle/view/TeamBattlePageMediator.h"

// The team battle's page for players without a team: the three rivals on offer, and the last call for help.
class TeamBattleDifficultyMediator : public TeamBattlePageMediator {
 public:
  void setupView(const Value& data) override;

 private:
  void addPoster(const std::string& rivalId, size_t index);
  void showCall();
  bool checkStagesLeft();
};
