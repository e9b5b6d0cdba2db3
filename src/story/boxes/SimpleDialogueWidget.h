#pragma once

#include "story/boxes/TypedLinesWidget.h"

namespace story {

// A small box with one speaker. Name and head are shown only if the step gives "name" and "modelId".
class SimpleDialogueWidget : public TypedLinesWidget {
 public:
  explicit SimpleDialogueWidget(Node* view) : TypedLinesWidget(view, kSimpleBox) {}
  void updateView(const Value& data, Callback<void()> onEnd) override;

 private:
  void placeLine(RichText& line) const override;
};

}  // namespace story
