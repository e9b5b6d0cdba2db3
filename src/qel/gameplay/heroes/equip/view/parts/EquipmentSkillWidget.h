#pragma once

#include "qel/assets/style/TextEffects.h"
#include "qel/assets/widgets/BaseWidget.h"

struct EquipSkillDisplay;

// Shows a piece's skill on a copy of "asset/ui/equip/skill": name and level, when it wakes or rises, and what it does.
class EquipmentSkillWidget : public BaseWidget {
 public:
  explicit EquipmentSkillWidget(Node* node, const Options& = {});

  // `level` is the level of the piece.
  void updateInfo(const EquipSkillDisplay& skill, int level,
                  const GameStyle::EquipSkillDescStyle& style = GameStyle::getEquipSkillDescStyle());

 private:
  void showTitle(const Value& config, const EquipSkillDisplay& skill, int level, Color color);
  void showDescription(const std::string& text, float fontSize, Color color);

  // The height that the layout has for the description.
  float _descHeight;
};
