#pragma once

#include "qel/gameplay/shared/boards/RankListMediator.h"
#include "qel/gameplay/shared/boards/SpStageRuleMediator.h"

class GoalListWidget;
class PeakBattleSystem;
class TaskSystem;

// Announces a season with the player's cup under a banner. A tap anywhere closes it.
class PeakRankNewSeasonMediator : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& data) override;

 private:
  Inject<PeakBattleSystem> _system{this};
};

// The best players: a list for all servers, and one for the player's own.
class PeakBattleRankMediator : public RankListMediator {
 protected:
  RankBoards makeContent(const Value& data) override;

 private:
  RankBoard makeBoard(std::string_view nameKey, int rankType);

  Inject<PeakBattleSystem> _system{this};
};

// The tasks of the season.
class PeakBattleTaskMediator : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& data) override;

 private:
  void showTasks();

  Inject<TaskSystem> _taskSystem{this};
  GoalListWidget* _tasks = nullptr;
};

// The rules, and what tiers and places earn.
class PeakBattleRuleMediator : public SpStageRuleMediator {
 public:
  void enterWithData(const Value& data) override;

 private:
  void addTier(const Value& tier);

  Inject<PeakBattleSystem> _system{this};
};
