#pragma once

#include "engine/nodes/Image.h"
#include "engine/stage/Scheduler.h"

class BattleRole;
class BattleViewContext;

// Explains what the player holds a finger on: a fighter, with health and buffs in words, or a card.
class RoleTip : public Panel {
 public:
  explicit RoleTip(BattleViewContext* context);
  // Call `beginHold` when a finger comes down: after half a second, it calls `explain`. Call `endHold` when the finger
  // goes up. It returns true if a tip was shown, so that the touch isn't taken for a tap.
  void beginHold(Callback<void(RoleTip& tip)> explain);
  bool endHold();

  void show(const BattleRole& role);
  // Shows the tip over a card.
  void show(const Node& card, const std::string& name, const std::string& text);

 private:
  void write(const std::string& title, const std::string& text);
  void placeAt(Vec2 point);

  BattleViewContext* _context;
  Ref<ScheduledTask> _holding;
};
