#pragma once

#include "qel/assets/widgets/BaseWidget.h"
#include "qel/gameplay/heroes/hero/HeroTypes.h"

class HeroAttrShowTipWidget;

// A hero's attack, defence and health. While a finger lies on it, it lists the attributes of "AttrShow".
class HeroBaseAttrWidget : public BaseWidget {
 public:
  explicit HeroBaseAttrWidget(Node* node, const Options& = {});
  static Ref<Node> createWidgetNode();

  // Shows {`attrData`: kind to value, `notHasHero`}. With `notHasHero` the list can't be opened.
  void refreshView(const Value& data);
  void refreshAttrPanel(const Value& attrData);
  void refreshViewPosByType(StrengthenViewType tabType);
  void setEnterInitState() { getView()->setColorTransform({1, 1, 1, 0}); }
  void runBaseEnterAnim(Callback<void()> callback = {});
  // Lets the numbers pulse.
  void runAnim();
  Node* getAttrShowNode() { return child("attrtipnode"); }
  void onClickAttrShow(Node* sender, TouchEventType type);

 protected:
  void userInject() override;

 private:
  using BaseWidget::refreshView;
  HeroAttrShowTipWidget* _attrTip = nullptr;
};
