#pragma once

#include "qel/assets/widgets/BaseWidget.h"
#include "story/boxes/StoryTexts.h"

namespace story {

// A box whose lines are typed letter by letter. A tap completes the line, and the next tap goes on. The layout must
// have "touch_layer", "main.content_rect" and the marker "main.next_img".
class TypedLinesWidget : public BaseWidget {
 public:
  TypedLinesWidget(Node* view, const TextBox& box) : BaseWidget(view), _box(box) {}

  void setupView(const Value& data) override;
  // Starts a speech. `data` has its "content" and the story's texts. A speech that is still open ends.
  virtual void updateView(const Value& data, Callback<void()> onEnd);
  // Returns false if there is no further line.
  bool next();
  void onClickNext(Node* sender, TouchEventType type);
  // Ends the speech, as if its last line had been read.
  void endSpeak();

 protected:
  void setCentred(bool isCentred) { _isCentred = isCentred; }

 private:
  // Called when a line was laid out. The line stands on "main.content_rect" and has the same anchor, unless an override
  // moves it.
  virtual void placeLine(RichText&) const {}
  // Wraps the line into rows of about the same length, so that no single word is left over.
  void evenOut();

  TextBox _box;
  Ref<RichText> _label;
  Value _data, _lines;
  size_t _lineNumber = 0;
  bool _isCentred = false;
  Callback<void()> _onEnd;
};

}  // namespace story
