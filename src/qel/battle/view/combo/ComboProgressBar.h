#pragma once

#include <string>

#include "engine/nodes/Image.h"
#include "engine/nodes/Node.h"

class BattleRole;
class BattleViewContext;

// The time for the next action of a combo: a ring closes on the target. How near it is when the player taps
// decides the action's grade.
class ComboProgressBar : public Node {
 public:
  static constexpr int kFrames = 40;

  explicit ComboProgressBar(BattleViewContext* context);

  // Over this fighter; nothing: over the middle of the rival's half.
  void bindActor(BattleRole* role);
  void reset(double totalSeconds, double leftSeconds, int comboCount);
  void stop();
  void setBroken();
  bool isCounting() const { return _left > 0; }

  // From 1 to 40 over the whole time.
  int getCurrentFrame() const;
  // What a tap would get now; "" when no time runs.
  std::string_view getGrade() const;
  // The player's device hears of the battle so much later than it happens.
  void setDelay(double seconds) { _delay = seconds; }
  void advance(float seconds);

 private:
  void show();

  BattleViewContext* _context;
  std::string _roleId;
  Ref<Image> _zone, _ring;
  double _total = 0, _left = 0, _delay = 0;
};
