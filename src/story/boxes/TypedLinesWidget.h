#pragma once

#include "qel/assets/widgets/BaseWidget.h"
#include "story/boxes/StoryTexts.h"

namespace story {

// A box whose lines are typed out one by one: a tap completes the line, the next goes on. The layout has
// "touch_layer", "main.content_rect" and the marker "main.next_img".
class TypedLinesWidget : public BaseWidget {
 public:
  TypedLinesWidget(Node* view, const TextBox& box) : BaseWidget(view), _box(box) {}

  void setupView(const Value& data) override;
  // Begins a speak: {`content`, `translateMap`, `words`}. One that is still open ends.
  virtual void updateView(const Value& data, Callback<void()> onEnd);
  // False when there is no further line.
  bool next();
  void onClickNext(Node* sender, TouchEventType type);
  // As if the last line had been read.
  void endSpeak();

 protected:
  void setCentred(bool isCentred) { _isCentred = isCentred; }

 private:
  // It is laid out, and stands on the slot with the slot's anchor.
  virtual void placeLine(RichText&) const {}
  // Rows of much the same length: no single word is left over.
  void evenOut();

  TextBox _box;
  Ref<RichText> _label;
  Value _data, _lines;
  size_t _lineNumber = 0;
  bool _isCentred = false;
  Callback<void()> _onEnd;
};

}  // namespace story
