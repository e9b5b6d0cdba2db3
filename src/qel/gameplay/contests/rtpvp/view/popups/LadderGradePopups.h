#pragma once

#include "qel/gameplay/shared/battle/BattleResultMediator.h"

class DevelopSystem;
class LadderMatchSystem;

// How a ladder match ended, with what it did to grade and score: {`resultData`}. It leads back to the ladder's page.
class LadderResultMediator : public BattleResultMediator {
 protected:
  BattleReport makeContent(const Value& data) override;

 private:
  Ref<Node> createGradeSection(int64_t scoreChange) const;

  Inject<DevelopSystem> _developSystem{this};
  Inject<LadderMatchSystem> _ladderMatchSystem{this};
};

// The old emblem bursts or cracks into the new: {`status`: "up" or "down"}.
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
