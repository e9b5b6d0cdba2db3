#pragma once

#include "qel/battle/view/guide/StageGuide.h"

// The very first battle: tap a hero, tap again as the ring closes, play a card, fire a unique skill, break a combo.
class StageGuideM01P01 : public StageGuide {
 public:
  GuideTask main(GuideBattleBuilder& battle) override;

 private:
  GuideTask waitForRing(GuideBattleBuilder& battle);
  GuideTask waitForRivalsCombo(GuideBattleBuilder& battle);
  GuideTask teachUniqueAndBreak(GuideBattleBuilder& battle);
};

// No turns any more, and the pause after a combo.
class StageGuideM01P03 : public StageGuide {
 public:
  GuideTask main(GuideBattleBuilder& battle) override;
};

// Battles can play by themselves.
class StageGuideM02P01 : public StageGuide {
 public:
  GuideTask main(GuideBattleBuilder& battle) override;
};
