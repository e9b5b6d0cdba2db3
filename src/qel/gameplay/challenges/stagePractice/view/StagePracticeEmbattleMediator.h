#pragma once

#include "qel/gameplay/heroes/team/view/EmbattleMediator.h"

class StagePracticeSystem;

// The line-up of a puzzle, with its lent heroes and its enemies. Its data is {`pointId`}.
class StagePracticeEmbattleMediator : public EmbattleMediator {
 public:
  void setupUIViewHierarchy(const Value& data) override;

 protected:
  void save(SaveReason reason, Callback<void()> done) override;
  void fight() override;

 private:
  void showEnemies(const Value& point);

  Inject<StagePracticeSystem> _practiceSystem{this};
  std::string _pointId;
};
