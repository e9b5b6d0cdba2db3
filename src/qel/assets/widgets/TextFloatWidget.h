#pragma once

#include <string>
#include <vector>

#include "qel/assets/widgets/BaseWidget.h"

// Short texts that float up one after the other and go: attributes that rose, experience that came.
class TextFloatWidget : public BaseWidget {
 public:
  struct Options {
    float speed = 1;
  };
  struct Line {
    std::string attrType, attrNum;
  };
  TextFloatWidget(Node* node, const Options& options) : BaseWidget(node), _speed(options.speed) {}
  static Ref<Node> createWidgetNode();

  void createAttrNodes(const std::vector<Line>& lines);
  void checkHeroExpChange(int64_t gainedExp);
  Node* getMainPanel() const { return getView(); }
  void posite(float x, float y) { getView()->setPosition(x, y); }
  void setScale(float scale) { getView()->setScale(scale); }

 private:
  float _speed;
};
