#pragma once

#include <string>
#include <vector>

#include "qel/assets/widgets/BaseWidget.h"

// A titled list of attributes in two columns, as wide as its node. It grows upwards from the node's origin.
class HeroAttrShowTipWidget : public BaseWidget {
 public:
  using BaseWidget::BaseWidget;
  struct Row {
    std::string attrType;
    double attrNum = 0;
  };
  void showAttribute(const std::vector<Row>& rows, std::string_view title);

  // Fills the place with the rows alone, from its top. Each row's node is named by its attribute kind.
  static void fillRows(Node* place, const std::vector<Row>& rows);
  static float measureRows(size_t count);
};
