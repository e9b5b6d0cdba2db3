/*
 * Puts a story's words on the screen: captions that can type themselves out, and asides that move
 * on after a while or on a tap. The action classes add the story's texts to a step's arguments,
 * and those that take time pass `whenDone` on to the node. The node keeps this callback until the
 * words are complete or hidden. It empties the member before it calls it, so one ending isn't
 * reported twice.
 */
#include "story/nodes/TextNodes.h"

#include "engine/nodes/Actions.h"
#include "engine/stage/Stage.h"
#include "qel/assets/actions/ActionLibrary.h"
#include "story/boxes/StoryTexts.h"
#include "story/steps/ScriptContext.h"

namespace story {
namespace {

constexpr float kCaptionSecondsPerCharacter = 0.06f, kAsideSeconds = 1.5f, kAsideFadeSeconds = 0.3f;

// The step lasts until `endTyping` calls the callback, after the last letter or a tap. Cancelling
// takes the same path, so the words are completed.
class TypeOutAction : public NodeAction<TextNode> {
  Outcome perform(TextNode& text, const Value& args) override {
    text.typeOut(getContext().withTexts(args), whenDone());
    return kLater;
  }
  void cancel(TextNode& text) override { text.endTyping(); }
};

class SetTextAction : public NodeAction<TextNode> {
  Outcome perform(TextNode& text, const Value& args) override {
    text.setText(getContext().withTexts(args));
    return kDone;
  }
};

class AsidePlay : public NodeAction<AsideNode> {
  Outcome perform(AsideNode& aside, const Value&) override {
    aside.play(getContext().withTexts({}), whenDone());
    return kLater;
  }
  void cancel(AsideNode& aside) override { aside.hide(); }
};

// Makes a layer over the whole window.
Ref<Node> makeTouchLayer(Callback<void()> onTouched) {
  auto layer = make<Node>();
  layer->setName("touch_layer");
  Stage::fillWindow(*layer);
  onTap(*layer, std::move(onTouched));
  return layer;
}

Ref<RichText> makeCaption() {
  auto label = make<RichText>();
  label->setAnchorPoint({0.5f, 0.5f});
  label->setAlign(TextAlign::kCenter);
  return label;
}

}  // namespace

Ref<Node> TextNode::createRenderNode(const Value&) {
  _touchLayer = makeTouchLayer(bind(&TextNode::endTyping));
  // Touches are only caught while words are being typed. `typeOut` turns the layer on and
  // `endTyping` turns it off.
  _touchLayer->setTouchEnabled(false);
  getHolder()->addChild(_touchLayer, 1);
  return makeCaption();
}

ActionDefinition TextNode::getActionDefinition(std::string_view verb) const {
  static constexpr Verb kVerbs[] = {{"setText", ACTION<SetTextAction>}, {"typeOut", ACTION<TypeOutAction>}};
  const ActionDefinition own = findVerb(kVerbs, verb);
  return own ? own : StageNode::getActionDefinition(verb);
}

void TextNode::setText(const Value& args) {
  TextBox box = kCaptionBox;
  if (const float width = toSize(getConfig()["size"]).width; width > 0) box.width = width;
  // Typing that still runs ends here, and its callback is called, before the label gets new words.
  endTyping();
  StoryTexts(args).fill(getLabel(), args["content"].text(), box);
}

void TextNode::typeOut(const Value& args, Callback<void()> onEnd) {
  // This must come before `_onEnd` is set. `setText` calls `endTyping`, which would otherwise call
  // the new callback at once.
  setText(args);
  setOpacity(1);
  getLabel().setVisible(true);
  _onEnd = std::move(onEnd);
  _touchLayer->setTouchEnabled(true);
  startTyping(getLabel(), toFloat(args["interval"], kCaptionSecondsPerCharacter), bind(&TextNode::endTyping));
}

void TextNode::endTyping() {
  finishTyping(getLabel());
  _touchLayer->setTouchEnabled(false);
  std::exchange(_onEnd, {})();
}

Ref<Node> AsideNode::createRenderNode(const Value&) {
  auto area = make<Node>();
  Stage::fillWindow(*area);
  area->addChild(makeTouchLayer(bind(&AsideNode::showNext)));
  _label = makeCaption();
  _label->setName("content_text");
  area->addChild(_label);
  const auto centre = [label = _label.get()] {
    if (const Node* area = label->getParent()) label->setPosition(area->getWidth() / 2, area->getHeight() / 2);
  };
  centre();
  Stage::followShape(*_label, centre);
  return area;
}

ActionDefinition AsideNode::getActionDefinition(std::string_view verb) const {
  return verb == "play" ? ACTION<AsidePlay>() : StageNode::getActionDefinition(verb);
}

void AsideNode::refreshLayout() {
  getRenderNode()->setAnchorPoint({0, 0});
  hide();
}

// A second call replaces an aside that still plays. The old callback is called last, when the new
// aside is already set up.
void AsideNode::play(const Value& texts, Callback<void()> onEnd) {
  const Callback<void()> endOfLast = std::exchange(_onEnd, std::move(onEnd));
  _texts = texts;
  _next = 0;
  getRenderNode()->setVisible(true);
  showNext();
  endOfLast();
}

void AsideNode::showNext() {
  const Value& keys = getConfig()["texts"];
  if (_next >= keys.size()) return hide();
  StoryTexts(_texts).fill(*_label, keys[_next++].text(), kCaptionBox);
  // A text of 50 characters stays for 1.5 + 0.06 * 50 = 4.5 seconds, with the fade included.
  const float seconds = kAsideSeconds + kCaptionSecondsPerCharacter * static_cast<float>(_label->getCharacterCount());
  // Also drops the delay of the text before. After a tap it would still run and cut the new text
  // short.
  _label->stopAllActions();
  _label->setOpacity(0);
  _label->runAction(act::fadeIn(kAsideFadeSeconds));
  _label->runAction(DelayAction(bind(&AsideNode::showNext), seconds));
}

void AsideNode::hide() {
  _label->stopAllActions();
  StageNode::hide();
  std::exchange(_onEnd, {})();
}

}  // namespace story
