#pragma once

#include "qel/assets/widgets/BaseWidget.h"

// Tells of a kind of equipment, in its node's panels "info", "attr", "level" and "skill": its attributes as it comes
// and at its best, its highest level, and its skill at the top.
class EquipmentTipsWidget : public BaseWidget {
 public:
  struct Options {
    std::string equipId, textColor;
    float fontSize = 20;
  };
  EquipmentTipsWidget(Node* node, Options options) : BaseWidget(node), _options(std::move(options)) {}

 protected:
  void userInject() override;

 private:
  Options _options;
};
