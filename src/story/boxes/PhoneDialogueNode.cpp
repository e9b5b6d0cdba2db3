#include "story/boxes/PhoneDialogueNode.h"

#include "engine/nodes/Actions.h"
#include "engine/nodes/Text.h"
#include "qel/utils/qelAudio.h"
#include "story/boxes/SmallBoxes.h"
#include "story/nodes/StoryScene.h"
#include "story/steps/ScriptContext.h"

namespace story {
namespace {

constexpr Vec2 kBubblePadding{14, 10};
constexpr float kMessageGap = 12, kScrollSeconds = 0.15f;
// After each message, taps are ignored for this time. So a double click shows only one message, and can't close the
// chat before the last one was seen.
constexpr float kUntilSeenSeconds = 0.3f;

class PhoneDialogueSpeak : public SpeakAction {
  Outcome perform(SpeakingNode& box, const Value& args) override {
    auto* notice = dynamic_cast<PhoneTipsNode*>(getContext().getScene()->findChild("phoneDialogueTips"));
    static_cast<PhoneDialogueNode&>(box).setNotice(notice);
    return SpeakAction::perform(box, args);
  }
};
using PhoneDialogueHide = CallAction<StageNode, &StageNode::hide>;

}  // namespace

Ref<Node> PhoneDialogueNode::createRenderNode(const Value&) {
  Ref<Node> view = loadBox("phone");
  onTap(*view->child("touch_layer"), bind(&PhoneDialogueNode::onTapped));
  return view;
}

ActionDefinition PhoneDialogueNode::getActionDefinition(std::string_view verb) const {
  static constexpr Verb kVerbs[] = {{"hide", ACTION<PhoneDialogueHide>}, {"speak", ACTION<PhoneDialogueSpeak>}};
  const ActionDefinition own = findVerb(kVerbs, verb);
  return own ? own : SpeakingNode::getActionDefinition(verb);
}

void PhoneDialogueNode::speak(const Value& args, Callback<void()> onEnd) {
  const Callback<void()> endOfLast = std::exchange(_onEnd, std::move(onEnd));
  _args = args;
  _next = 0;
  Node* view = getRenderNode();
  view->child("touch_layer")->setTouchEnabled(true);
  showHead(*view->child("main.role_icon"), args["modelId"].text());
  view->child<Text>("main.name_text")->setString(StoryTexts(args).getSpeaker(args["name"].text()));
  if (_notice.get() && _notice.get()->isOnShow()) {
    view->child("main")->setVisible(false);
    _notice.get()->onGone = bind(&PhoneDialogueNode::takeCall);
  } else {
    takeCall();
  }
  endOfLast();
}

bool PhoneDialogueNode::isRinging() const { return _notice.get() && _notice.get()->onGone; }

void PhoneDialogueNode::onTapped() {
  if (isRinging())
    _notice.get()->hide();
  else
    showNext();
}

void PhoneDialogueNode::takeCall() {
  getRenderNode()->child("main")->setVisible(true);
  showNext();
}

void PhoneDialogueNode::showNext() {
  const Value& messages = _args["content"];
  if (_next >= messages.size()) return endSpeak();
  qelAudio::play("Se_Pop_Small");
  Node* chat = getRenderNode()->child("main.screen.chat");
  const Ref<Node> row = makeRow(messages[_next++]);
  row->setPosition(0, -_chatHeight - kMessageGap);
  _chatHeight += kMessageGap - row->child("bubble")->getBoundingBox().y;
  chat->addChild(row);
  chat->stopAllActions();
  chat->runAction(
      act::moveTo(kScrollSeconds, {0, std::max(chat->getParent()->getHeight(), _chatHeight + kMessageGap)}));
  Node* touchLayer = getRenderNode()->child("touch_layer");
  touchLayer->setTouchEnabled(false);
  _untilSeen = callAfter(kUntilSeenSeconds, [touchLayer] { touchLayer->setTouchEnabled(true); });
}

// Makes the row of a message. It hangs down from its origin.
Ref<Node> PhoneDialogueNode::makeRow(const Value& message) const {
  const bool isOwn = message["location"].text() == "Right";
  Ref<Node> row = getRenderNode()->child(isOwn ? "main.clone_right" : "main.clone_left")->clone();
  row->setName("message");
  row->setVisible(true);
  const StoryTexts texts(_args);
  showHead(*row->child("role_icon"), message["modelId"].text());
  row->child<Text>("name_text")->setString(texts.getSpeaker(message["name"].text()));
  auto* words = row->child<RichText>("bubble.content_text");
  texts.fill(*words, message["text"].text(), kPhoneBox);
  if (words->getLineCount() == 1) words->renderContent();
  words->setPosition(kBubblePadding);
  row->child("bubble")->setContentSize(
      {words->getWidth() + 2 * kBubblePadding.x, words->getHeight() + 2 * kBubblePadding.y});
  return row;
}

void PhoneDialogueNode::endSpeak() {
  if (isRinging()) _notice.get()->onGone = {};
  if (_untilSeen) std::exchange(_untilSeen, nullptr)->stop();
  getRenderNode()->child("touch_layer")->setTouchEnabled(false);
  std::exchange(_onEnd, {})();
}

void PhoneDialogueNode::hide() {
  getRenderNode()->child("main.screen.chat")->removeAllChildren();
  _chatHeight = 0;
  SpeakingNode::hide();
}

}  // namespace story
