#pragma once

#include <string>

#include "engine/nodes/Image.h"
#include "engine/nodes/Node.h"

class BattleRole;
class BattleViewContext;

// The time for the next action of a combo, as a ring that closes on the target. How near the ring is when the player
// taps decides the action's grade.
class ComboProgressBar : public Node {
 public:
  static constexpr int kFrames = 40;

  explicit ComboProgressBar(BattleViewContext* context);

  // Puts the ring over a fighter, or with null over the middle of the rival's half.
  void bindActor(BattleRole* role);
  void reset(double totalSeconds, double leftSeconds, int comboCount);
  void stop();
  void setBroken();
  bool isCounting() const { return _left > 0; }

  // Returns how much of the time has passed, from 1 to 40; 0 if no time is running.
  int getCurrentFrame() const;
  // Returns the grade that a tap would get now, or "" if no time is running.
  std::string_view getGrade() const;
  // Lets the ring run ahead by the time that the player's taps need to reach the battle.
  void setDelay(double seconds) { _delay = seconds; }
  void advance(float seconds);

 private:
  void show();

  BattleViewContext* _context;
  std::string _roleId;
  Ref<Image> _zone, _ring;
  double _total = 0, _left = 0, _delay = 0;
};
