#pragma once

#include <array>

#include "qel/assets/widgets/BaseWidget.h"

// Two places of a team, one behind the other: their heroes and up to two souls of each. The rival's cell is the
// mirror image.
class BattleGuessSoulCell : public BaseWidget {
 public:
  // {`hero` model id, `souls` {soul id: level}}; nothing where nobody stands.
  using Slots = std::array<Value, 2>;

  static Ref<Node> createNode();
  explicit BattleGuessSoulCell(Node* node, const Options& = {}) : BaseWidget(node) {}
  // With `isSingle` there is one hero in a cell, larger.
  void setupWithFighters(const Slots& fighters, int cell, bool isSingle, bool isOwner);

 private:
  void showFighter(const Value& fighter, int slot, bool isOwner);
};
