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

// What the player sees of combos: the actions so far and what they add, each on its side. Of his own also the ring for
// the next tap, how well the last one was timed, and the name of an effect that they brought.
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
  void stepRivals(const ComboRecord& record);
  void endRivals() { clear(_rivals); }
  // By its word, and the first time in a sentence, too.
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
