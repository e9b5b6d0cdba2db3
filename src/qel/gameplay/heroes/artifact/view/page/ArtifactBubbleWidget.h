#pragma once

#include "qel/assets/widgets/BaseWidget.h"

// What the heroine says, with her voice. She never interrupts herself.
class ArtifactBubbleWidget : public BaseWidget {
 public:
  using BaseWidget::BaseWidget;

  // The key of a text, or a list to pick one from.
  void showBubbleAnim(const Value& lines);

 protected:
  void onDispose() override;

 private:
  int _voice = 0;
};
