#pragma once

#include <string>
#include <vector>

#include "engine/stage/Scheduler.h"
#include "qel/assets/widgets/BaseWidget.h"
#include "qel/battle/core/records/BattleRecords.h"

class BattleViewContext;
class Clip;

// The actions of a running combo in a row, and the word of a combo effect that they have brought.
class ComboEffectWidget : public BaseWidget {
 public:
  ComboEffectWidget(Node* node, BattleViewContext* context);

  // Adds an action. `feature` is the card's cost, or "B" for a unique skill; for anything else the place stays empty.
  void addComboNode(const Value& feature);
  void clearFeatureList();
  // Shows the effect's word for two seconds of battle time. Does nothing if the effect has no picture.
  void setEffect(const ComboEffectRecord& effect);
  Node* getFeatureList() { return child("bg"); }
  Node* getEffectNode() { return child("effectNode"); }

 protected:
  void onDispose() override;

 private:
  BattleViewContext* _context;
  float _baseX, _targetX;
  int _features = 0;
  Ref<ScheduledTask> _hiding;
};

// A banner that names a combo effect when the player has earned it for the first time.
class ComboEffectSuccWidget : public BaseWidget {
 public:
  ComboEffectSuccWidget(Node* node, BattleViewContext* context);
  void setEffect(const ComboEffectRecord* effect);

 private:
  Ref<Clip> _banner;
};
