#pragma once

#include "engine/nodes/Image.h"
#include "engine/stage/Scheduler.h"

class BattleRole;
class BattleViewContext;

// What that is, while the player holds a finger on it: a fighter with his health and buffs in words, or a card.
class RoleTip : public Panel {
 public:
  explicit RoleTip(BattleViewContext* context);
  // A finger lies on something: after a moment it is explained. Lifting it then is no tap: `endHold` gives true.
  void beginHold(Callback<void(RoleTip& tip)> explain);
  bool endHold();

  void show(const BattleRole& role);
  // Over the card.
  void show(const Node& card, const std::string& name, const std::string& text);

 private:
  void write(const std::string& title, const std::string& text);
  void placeAt(Vec2 point);

  BattleViewContext* _context;
  Ref<ScheduledTask> _holding;
};
