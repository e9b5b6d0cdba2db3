#pragma once

#include <string_view>

#include "qel/battle/core/guide/GuideBattleBuilder.h"
#include "qel/battle/core/guide/GuideRecords.h"
#include "qel/battle/view/BattleViewContext.h"

struct BattleSceneData;

// Explains the battle of one stage point to a new player.
class StageGuide : public GuideProgram {
 public:
  // Nothing for a point that needs no words.
  static Ref<StageGuide> create(std::string_view pointId);
  // Lets the point's guide run beside the battle, before its first frame. False when it has none.
  static bool attach(BattleSceneData& battle, std::string_view pointId);

  // Without one the guide does without what only the screen knows.
  void setViewContext(BattleViewContext* context) { _viewContext = WeakRef<BattleViewContext>(context); }

 protected:
  // The battle plays for the player, who needs no lesson then.
  bool isAuto() const { return _viewContext && _viewContext->getValue("IsAutoMode").isOn(); }
  // Waits for a card that the player can pay for, and lights it up until he plays it.
  GuideTask pointAtCard(GuideBattleBuilder& battle, GuideSpeech speech) const;
  // The ring of the running combo is near its best moment.
  bool isRingClosing() const;

 private:
  WeakRef<BattleViewContext> _viewContext;
};
