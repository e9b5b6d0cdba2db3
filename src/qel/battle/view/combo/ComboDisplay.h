#pragma once

#include <string>

#include "qel/assets/widgets/BaseWidget.h"
#include "qel/battle/core/records/BattleRecords.h"

class BattleRole;
class BattleViewContext;
class ComboEffectSuccWidget;
class ComboEffectWidget;
class ComboGradeWidget;
class ComboNumWidget;
class ComboProgressBar;

// What the player sees of his own combos: the ring for the next tap, how well the last one was timed, the actions so
// far and what they add, and the name of an effect that they brought.
class ComboDisplay : public BaseWidget {
 public:
  ComboDisplay(Node* words, BattleViewContext* context);

  ComboProgressBar& getRing() const { return *_ring; }
  // The ring and the words appear over this fighter.
  void aimAt(BattleRole* target);
  void begin() { _successivePerfects = 0; }
  // Without a next action that he could take there is no ring.
  void step(const ComboRecord& record, BattleRole* target, bool canGoOn);
  void end();
  // By its word, and the first time in a sentence, too.
  void showEffect(const ComboEffectRecord& record);
  void advance(float seconds);

 private:
  void showGrade(const std::string& grade);

  BattleViewContext* _context;
  Ref<ComboProgressBar> _ring;
  Ref<ComboGradeWidget> _grade;
  Ref<ComboNumWidget> _number;
  ComboEffectWidget* _effects;
  ComboEffectSuccWidget* _banner;
  int _successivePerfects = 0;
};
