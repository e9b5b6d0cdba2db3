#pragma once

#include "qel/assets/widgets/BaseWidget.h"

// One soul of a hero: its icon, its grade, and the name of its skill.
class BattleGuessSoulIcon : public BaseWidget {
 public:
  static Ref<Node> createIconNode();
  BattleGuessSoulIcon(Node* node, const std::string& soulId, int level, bool isNameHidden);
};
