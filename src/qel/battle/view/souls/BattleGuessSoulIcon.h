#pragma once

#include "qel/assets/widgets/BaseWidget.h"

// A soul of a hero: the icon, the grade, and the name of the soul's skill.
class BattleGuessSoulIcon : public BaseWidget {
 public:
  static Ref<Node> createIconNode();
  BattleGuessSoulIcon(Node* node, const std::string& soulId, int level, bool isNameHidden);
};
