#pragma once

#include <array>

#include "qel/assets/widgets/BaseWidget.h"

// Two places of a team, one behind the other, with their heroes and up to two souls of each. The rival's cell is a
// mirror image.
class BattleGuessSoulCell : public BaseWidget {
 public:
  // What each place has: {`hero`: model id, `souls` {soul id: level}}, or `Value()` if nobody stands there.
  using Slots = std::array<Value, 2>;

  static Ref<Node> createNode();
  explicit BattleGuessSoulCell(Node* node, const Options& = {}) : BaseWidget(node) {}
  // With `isSingle`, the cell shows one hero instead of two, and larger.
  void setupWithFighters(const Slots& fighters, int cell, bool isSingle, bool isOwner);

 private:
  void showFighter(const Value& fighter, int slot, bool isOwner);
};
