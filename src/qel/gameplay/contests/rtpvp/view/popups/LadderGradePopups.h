#pragma once

#include "qel/gameplay/shared/battle/BattleResultMediator.h"

class DevelopSystem;
class LadderMatchSystem;

// The result of a ladder match, with the change of grade and score: {`resultData`, `wasAway`}. Closing it leads to the
// ladder's page, unless the match ended while the game wasn't running.
class LadderResultMediator : public BattleResultMediator {
 protected:
  BattleReport makeContent(const Value& data) override;

 private:
  Ref<Node> createGradeSection(int64_t scoreChange) const;

  Inject<DevelopSystem> _developSystem{this};
  Inject<LadderMatchSystem> _ladderMatchSystem{this};
};

// Shows a change of grade, in which the old emblem bursts or cracks into the new one: {`status`: "up" or "down"}.
class LadderGradeChangeMediator : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& data) override;

 private:
  Inject<LadderMatchSystem> _ladderMatchSystem{this};
};

// Announces a season once: its theme, its dates, and the grade with which the player begins.
class LadderNewSeasonMediator : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& data) override;

 private:
  Inject<LadderMatchSystem> _ladderMatchSystem{this};
};
