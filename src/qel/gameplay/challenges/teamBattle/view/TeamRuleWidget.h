#pragma once

#include "engine/nodes/Node.h"
#include "qel/assets/widgets/BaseWidget.h"

// A column of rules, and below it the school that is recommended.
class TeamRuleWidget : public BaseWidget {
 public:
  using BaseWidget::BaseWidget;
  static Ref<Node> createWidgetNode();

  // Makes the node as high as what it shows.
  void setupView(const Value& ruleKeys, std::string_view recommendedSect);

 private:
  using BaseWidget::setupView;

  Ref<Node> createRow(std::string_view ruleKey);
  void showSchools(std::string_view sect);
};
