#pragma once

#include "qel/assets/widgets/BaseWidget.h"

// Explains a kind of equipment. The node's panels "info", "attr", "level" and "skill" show its attributes when it is
// new and when it is fully developed, its highest level, and its skill at the highest level.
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
