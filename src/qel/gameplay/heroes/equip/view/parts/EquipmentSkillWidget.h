#pragma once

#include "qel/assets/style/TextEffects.h"
#include "qel/assets/widgets/BaseWidget.h"

struct EquipSkillDisplay;

// A piece's skill, on a copy of "asset/ui/equip/skill": its name and level, when it wakes or rises, and what it does.
class EquipmentSkillWidget : public BaseWidget {
 public:
  explicit EquipmentSkillWidget(Node* node, const Options& = {});

  // `level` is the piece's.
  void updateInfo(const EquipSkillDisplay& skill, int level,
                  const GameStyle::EquipSkillDescStyle& style = GameStyle::getEquipSkillDescStyle());

 private:
  void showTitle(const Value& config, const EquipSkillDisplay& skill, int level, Color color);
  void showDescription(const std::string& text, float fontSize, Color color);

  // What the layout leaves the description.
  float _descHeight;
};
