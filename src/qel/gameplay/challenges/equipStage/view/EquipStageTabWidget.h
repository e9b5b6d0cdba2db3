#pragma once

#include "engine/nodes/Node.h"
#include "qel/assets/widgets/BaseWidget.h"

// One stage's tab in its two looks; it reads no model and takes no touch.
class EquipStageTabWidget : public BaseWidget {
 public:
  using BaseWidget::BaseWidget;
  static Ref<Node> createWidgetNode();

  void setupView(const std::string& stageId, std::string_view name, std::string_view days, bool isOpen, bool hasTimes);

 private:
  using BaseWidget::setupView;

  Ref<Node> _redPoint;
};
