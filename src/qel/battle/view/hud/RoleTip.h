#pragma once

#include "engine/nodes/Image.h"

class BattleRole;

// What that is, while the player holds a finger on it: a fighter with his health and buffs in words, or a card.
class RoleTip : public Panel {
 public:
  RoleTip();
  void show(const BattleRole& role);
  // Over the card.
  void show(const Node& card, const std::string& name, const std::string& text);

 private:
  void write(const std::string& title, const std::string& text);
  void placeAt(Vec2 point);
};
