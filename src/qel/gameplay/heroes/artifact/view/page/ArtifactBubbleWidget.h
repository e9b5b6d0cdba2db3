#pragma once

#include "qel/assets/widgets/BaseWidget.h"

// A bubble with what the heroine says, and her voice. While she speaks, new lines are left out.
class ArtifactBubbleWidget : public BaseWidget {
 public:
  using BaseWidget::BaseWidget;

  // `lines` is the key of a text, or a list of keys of which one is picked at random.
  void showBubbleAnim(const Value& lines);

 protected:
  void onDispose() override;

 private:
  int _voice = 0;
};
