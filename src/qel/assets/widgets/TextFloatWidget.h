#pragma once

#include <string>
#include <vector>

#include "qel/assets/widgets/BaseWidget.h"

// Short texts that float up one after the other and fade: attributes that have risen, experience that was gained.
class TextFloatWidget : public BaseWidget {
 public:
  struct Options {
    float speed = 1;
    // True if new experience is added to the line that is still in sight.
    bool checkMaxTip = false;
  };
  struct Line {
    std::string attrType, attrNum;
  };
  TextFloatWidget(Node* node, const Options& options) : BaseWidget(node), _options(options) {}
  static Ref<Node> createWidgetNode();

  void createAttrNodes(const std::vector<Line>& lines);
  void checkHeroExpChange(int64_t gainedExp);
  void clear();
  Node* getMainPanel() const { return getView(); }
  void posite(float x, float y) { getView()->setPosition(x, y); }
  void setScale(float scale) { getView()->setScale(scale); }

 private:
  Node* addLine(const Line& line);

  Options _options;
  WeakRef<Node> _expLine;
  int64_t _shownExp = 0;
};
