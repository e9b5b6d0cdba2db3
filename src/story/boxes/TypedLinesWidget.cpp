/*
 * Leads the player through the lines of a speech. updateView() stores the lines, and next() lays
 * out one and starts to type it. A tap completes a line that is still being typed, otherwise it
 * calls next(), and endSpeak() closes the speech when no line is left. `_lineNumber` counts the
 * lines begun, and 0 means that no speech is open. setupView() must come first, since it makes the
 * label.
 */
#include "story/boxes/TypedLinesWidget.h"

#include "engine/nodes/Actions.h"
#include "qel/assets/actions/ActionLibrary.h"

namespace story {

void TypedLinesWidget::setupView(const Value&) {
  child("touch_layer")->addTouchEventListener(bind(&TypedLinesWidget::onClickNext));
  child("main.next_img")->runAction(act::repeatForever(UpDownActionWithNoFade(0.35f, 6)));
  const Node* slot = child("main.content_rect");
  _label = make<RichText>();
  _label->setName("content_text");
  _label->setAnchorPoint(slot->getAnchorPoint());
  _label->setPosition(slot->getPosition());
  slot->getParent()->addChild(_label);
}

void TypedLinesWidget::updateView(const Value& data, Callback<void()> onEnd) {
  const Callback<void()> endOfLast = std::exchange(_onEnd, std::move(onEnd));
  _data = data;
  _lines = toLines(data["content"]);
  _lineNumber = 0;
  child("touch_layer")->setTouchEnabled(true);
  if (!next()) endSpeak();
  endOfLast();
}

bool TypedLinesWidget::next() {
  if (_lineNumber >= _lines.size()) return false;
  StoryTexts(_data).fill(*_label, _lines[_lineNumber++].text(), _box);
  evenOut();
  placeLine(*_label);
  child("main.next_img")->setVisible(false);
  startTyping(*_label, kSecondsPerCharacter, whileAlive([this] { child("main.next_img")->setVisible(true); }));
  return true;
}

// Expects the line laid out at the full box width. The search halves the range between a width
// taken as too narrow and one that keeps the number of rows. With 2 rows in a box of 610, it
// starts at 203 and 610 and tries about 407 first.
void TypedLinesWidget::evenOut() {
  constexpr float kCloseEnough = 8;
  const int rows = _label->getLineCount();
  float tooNarrow = _box.width / static_cast<float>(rows + 1), width = _box.width;
  while (rows > 1 && width - tooNarrow > kCloseEnough) {
    const float middle = (tooNarrow + width) / 2;
    _label->renderContent(middle);
    (_label->getLineCount() > rows ? tooNarrow : width) = middle;
  }
  // Rows get a little longer if they can then end at a punctuation mark, in Chinese and Japanese.
  const float widest = std::min(_box.width, 1.3f * width);
  for (float wider = width; wider <= widest; wider += _box.fontSize) {
    _label->renderContent(wider);
    if (_label->splitsPhrase()) continue;
    width = wider;
    break;
  }
  _label->setAlign(_isCentred ? TextAlign::kCenter : TextAlign::kLeft);
  // The label still has the width that was tried last, which needn't be the chosen one.
  _label->renderContent(width);
  const float margin = _isCentred ? (_box.width - width) / 2 : 0;
  _label->setPosition(child("main.content_rect")->getPosition() + Vec2{margin, 0});
}

void TypedLinesWidget::onClickNext(Node*, TouchEventType type) {
  if (type != TouchEventType::kEnded || _lineNumber == 0) return;
  if (isTyping(*_label)) {
    finishTyping(*_label);
    child("main.next_img")->setVisible(true);
  } else if (!next()) {
    endSpeak();
  }
}

void TypedLinesWidget::endSpeak() {
  _lines = {};
  _lineNumber = 0;
  finishTyping(*_label);
  child("main.next_img")->setVisible(false);
  child("touch_layer")->setTouchEnabled(false);
  // Comes last, since the callback may start the next speech, whose state must not be cleared.
  std::exchange(_onEnd, {})();
}

}  // namespace story
