#pragma once

#include "story/boxes/TypedLinesWidget.h"

namespace story {

// One speaker with name and head, each shown only when the speak gives it: {`name`, `modelId`}.
class SimpleDialogueWidget : public TypedLinesWidget {
 public:
  explicit SimpleDialogueWidget(Node* view) : TypedLinesWidget(view, kSimpleBox) {}
  void updateView(const Value& data, Callback<void()> onEnd) override;

 private:
  void placeLine(RichText& line) const override;
};

}  // namespace story
