#include "story/boxes/BattleDialogueWidget.h"

#include "engine/nodes/Image.h"
#include "engine/nodes/Text.h"
#include "qel/assets/roles/RoleFactory.h"
#include "qel/utils/qelAudio.h"

namespace story {
namespace {

constexpr int kTextFrame = 15, kRestFrame = 30, kExitFrame = 31;
constexpr int kSilentOrder = 1, kMaskOrder = 2, kSpeakingOrder = 3;
constexpr float kPauseAfterLine = 0.4f, kRightBoxOffset = 50, kBoxPortraitScale = 0.7f, kBoxPortraitDrop = 200;

}  // namespace

void BattleDialogueWidget::setupView(const Value&) {
  _left = addBox("left", 0);
  _right = addBox("right", kRightBoxOffset);
  Node* mask = child("main.mask_layer");
  mask->setPosition(child("main")->getPosition() * -1);
  mask->setZOrder(kMaskOrder);
  child("touch_layer")->addTouchEventListener(bind(&BattleDialogueWidget::onClickNext));
}

Ref<Clip> BattleDialogueWidget::addBox(const std::string& side, float offsetX) {
  Node* main = child("main");
  Ref<Clip> box = Clip::create(side + "Anim_juqingduibai");
  box->setName(side);
  box->setPosition(main->getWidth() / 2 + offsetX, main->getHeight() / 2);
  box->stopAt(1);
  box->setVisible(false);
  main->addChild(box);
  const auto moveIn = [&](const std::string& name, const char* slot) {
    Node* part = child(side + "_" + name);
    part->changeParent(box->getSlot(slot));
    part->setName(name);
  };
  moveIn("name", "name");
  moveIn("content_rect", "text");
  return box;
}

void BattleDialogueWidget::updateView(const Value& data, Callback<void()> onEnd) {
  dropFrameCallbacks();
  if (_label) finishTyping(*std::exchange(_label, nullptr));
  if (_speaking && _onEnd) _speaking->stopAt(kRestFrame);
  const Callback<void()> endOfLast = std::exchange(_onEnd, std::move(onEnd)), endOfHide = std::exchange(_onHidden, {});
  _isEnded = false;
  child("touch_layer")->setTouchEnabled(true);
  _data = data;
  _lines = toLines(data["content"]);
  _lineNumber = 0;

  const bool isLeft = data["isLeft"].asFlag(true);
  (isLeft ? _right : _left)->setZOrder(kSilentOrder);
  _speaking = isLeft ? _left : _right;
  _speaking->setZOrder(kSpeakingOrder);
  _speaking->setVisible(true);
  if (data.has("name"))
    _speaking->child<Text>("name.name")->setString(StoryTexts(data).getSpeaker(data["name"].text()));

  const std::string_view shown = data[isLeft ? "leftModelId" : "rightModelId"].text();
  if (!shown.empty() && shown == data["modelId"].text()) {
    _speaking->stopAt(kRestFrame);
    moveOn();
  } else {
    bringIn(data["modelId"].text());
  }
  endOfLast();
  endOfHide();
}

void BattleDialogueWidget::bringIn(std::string_view modelId) {
  clearContentText();
  _speaking->emptySlot("portrait");
  if (const Ref<Node> portrait = RoleFactory::createRolePortraitPic(modelId)) {
    portrait->setScale(kBoxPortraitScale);
    portrait->setPosition(0, -kBoxPortraitDrop);
    _speaking->getSlot("portrait")->addChild(portrait);
  }
  _speaking->playFrom(1);
  onceAt(kRestFrame, [this] { _speaking->stop(); });
  onceAt(kTextFrame, [this] { moveOn(); });
}

void BattleDialogueWidget::onceAt(int frame, Callback<void()> callback) {
  _frameCallbacks.emplace_back(_speaking, _speaking->addFrameCallback(frame, whileAlive(std::move(callback))));
}

void BattleDialogueWidget::dropFrameCallbacks() {
  for (const auto& [clip, id] : std::exchange(_frameCallbacks, {})) clip->removeCallback(id);
}

bool BattleDialogueWidget::next() {
  if (_lineNumber >= _lines.size()) return false;
  clearContentText();
  const Node* slot = _speaking->child("text.content_rect");
  _label = make<RichText>();
  _label->setName("content_text");
  StoryTexts(_data).fill(*_label, _lines[_lineNumber++].text(), kBattleBox);
  _label->setAnchorPoint(_label->getLineCount() > 1 ? Vec2{0, 0.5f} : Vec2{0, 0});
  _label->setPosition(slot->getPosition());
  slot->getParent()->addChild(_label);
  startTyping(*_label, kSecondsPerCharacter, bind(&BattleDialogueWidget::moveOn), kPauseAfterLine);
  return true;
}

void BattleDialogueWidget::moveOn() {
  if (!next()) endSpeak();
}

void BattleDialogueWidget::onClickNext(Node*, TouchEventType type) {
  if (type != TouchEventType::kEnded || !_label || _isEnded) return;
  qelAudio::play("Se_Click_Common_3");
  finishTyping(*_label);
  moveOn();
}

void BattleDialogueWidget::clearContentText() {
  if (Node* line = _speaking ? _speaking->child("text.content_text") : nullptr) line->removeFromParent();
}

void BattleDialogueWidget::endSpeak() {
  if (!_onEnd) return;
  // The boxes stay visible, but let the taps through to the node that speaks next.
  child("touch_layer")->setTouchEnabled(false);
  dropFrameCallbacks();
  if (_label) finishTyping(*std::exchange(_label, nullptr));
  _lines = {};
  _lineNumber = 0;
  _speaking->stopAt(kRestFrame);
  std::exchange(_onEnd, {})();
}

void BattleDialogueWidget::runHideAnim(Callback<void()> onEnd) {
  endSpeak();
  dropFrameCallbacks();
  _isEnded = true;
  const Callback<void()> endOfLast = std::exchange(_onHidden, std::move(onEnd));
  _left->playFrom(kExitFrame);
  _right->playFrom(kExitFrame);
  _frameCallbacks.emplace_back(_left, _left->addFrameCallback(_left->getTotalFrames(), whileAlive([this] {
                                                                dropFrameCallbacks();
                                                                for (const Ref<Clip>& box : {_left, _right}) {
                                                                  box->stop();
                                                                  box->setVisible(false);
                                                                }
                                                                setVisible(false);
                                                                _isEnded = false;
                                                                std::exchange(_onHidden, {})();
                                                              })));
  endOfLast();
}

}  // namespace story
