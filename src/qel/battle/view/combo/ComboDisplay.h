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

// Shows the combos of both sides: how many actions they have and how much damage they add. For the player's own combo,
// it also shows the ring for the next tap, how well the last tap was timed, and the name of a combo effect.
class ComboDisplay : public BaseWidget {
 public:
  ComboDisplay(Node* words, BattleViewContext* context);

  ComboProgressBar& getRing() const { return *_ring; }
  // Puts the ring on the fighter at whom the player aims, and the grade beside that fighter. If `target` is null, the
  // ring goes to a fixed place on the field, and the grade stays where it is.
  void aimAt(BattleRole* target);
  void begin() { _successivePerfects = 0; }
  // Shows an action of the player's combo. If `canGoOn` is false, the player has nothing for a next action, and there
  // is no ring.
  void step(const ComboRecord& record, BattleRole* target, bool canGoOn);
  void end();
  void stepRivals(const ComboRecord& record);
  void endRivals() { clear(_rivals); }
  // Shows the word of a combo effect, and also a banner if the mode's `onComboEffect` says that the effect is new to
  // the player.
  void showEffect(const ComboEffectRecord& record);
  void advance(float seconds);

 private:
  struct Count {
    Ref<ComboNumWidget> number;
    ComboEffectWidget* effects;
  };
  Count createCount(std::string_view numberPlace, const Ref<Node>& effects, bool isMine);
  static void count(const Count& side, const ComboRecord& record);
  static void clear(const Count& side);
  void showGrade(const std::string& grade);

  BattleViewContext* _context;
  Ref<ComboProgressBar> _ring;
  Ref<ComboGradeWidget> _grade;
  Count _mine, _rivals;
  ComboEffectSuccWidget* _banner;
  int _successivePerfects = 0;
};
