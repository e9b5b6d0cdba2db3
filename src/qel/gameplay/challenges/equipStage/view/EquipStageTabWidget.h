#pragma once

#include "engine/nodes/Node.h"
#include "qel/assets/widgets/BaseWidget.h"

// The tab of an equipment stage, as it looks when it is selected and when it isn't. It shows only what `setupView`
// gets. Taps are up to the screen's `TabController`.
class EquipStageTabWidget : public BaseWidget {
 public:
  using BaseWidget::BaseWidget;
  static Ref<Node> createWidgetNode();

  void setupView(const std::string& stageId, std::string_view name, std::string_view days, bool isOpen, bool hasTimes);

 private:
  using BaseWidget::setupView;

  Ref<Node> _redPoint;
};
