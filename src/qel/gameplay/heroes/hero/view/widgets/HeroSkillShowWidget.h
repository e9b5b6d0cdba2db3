#pragma once

#include "qel/assets/widgets/BaseWidget.h"

// A floating card that tells what a skill does, centred on its node. A touch anywhere hides it again.
class HeroSkillShowWidget : public BaseWidget {
 public:
  explicit HeroSkillShowWidget(Node* node, const Options& = {});
  static Ref<Node> createWidgetNode() { return make<Node>(); }

  // Opens the card with {`skillId`, `level`, `isLock`}.
  void refreshView(const Value& info);
  Node* getMainView() { return child("main"); }
  float getViewHeight() { return child("main.card")->getHeight(); }

 protected:
  void userInject() override;

 private:
  using BaseWidget::refreshView;
  void fillHeader(const Value& info);
  void fillRows(const Value& info);
  void hide();
};
