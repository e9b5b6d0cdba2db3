#pragma once

#include <string_view>

#include "engine/nodes/Node.h"

// What an icon leaves out or shows in another way. Each kind of icon reads what concerns it.
struct IconStyle {
  bool isWidget = false;  // takes touches, and lets them pass on to a list beneath
  bool hideAmount = false;
  bool hideAnim = false;
  bool hideHeroLevel = false;
  bool hideLevel = false;       // the level of things that have a top level, such as talents
  bool hideQualityNum = false;  // the "+2" of a hero's quality
  bool hideType = false;
  bool hiddenSchool = false;
  bool singleShowIcon = false;  // a skill's picture without its frame
  std::string_view shape;       // the name of an `IconShape`; square if empty
  float width = 0;              // the icon is scaled to this width; 0 keeps its size
};

// Base of the icons: 104 x 104 as a rule, anchored at the centre. `refresh` takes the same record as the function that
// made the icon.
class BaseIconWidget : public Node {
 public:
  explicit BaseIconWidget(Size size = {104, 104});

  virtual void refresh(const Value& info, const IconStyle& style = {});
  const Value& getInfo() const { return _info; }
  // Tells the icon the scale of the group around it, so that its numbers can keep their size.
  virtual void setAmountScale(float /*groupScale*/) {}
  Node* getViewComponent() { return this; }

 protected:
  Ref<Node> createClone() const override { return make<BaseIconWidget>(getContentSize()); }

 private:
  Value _info;
};
