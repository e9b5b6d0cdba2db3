#include "story/boxes/BoxNodes.h"

#include "engine/nodes/Actions.h"
#include "story/nodes/StoryScene.h"
#include "story/steps/ScriptContext.h"

namespace story {
namespace {

class SimpleDialogueSpeak : public SpeakAction {
  Outcome perform(SpeakingNode& box, const Value& args) override {
    cover("dialogue");
    return SpeakAction::perform(box, args);
  }
};
using SimpleDialogueHide = CallAction<StageNode, &StageNode::hide>;

using BattleDialogueSpeak = SpeakAction;
class BattleDialogueHide : public NodeAction<BattleDialogueNode> {
  Outcome perform(BattleDialogueNode& box, const Value&) override {
    box.close(whenDone());
    return kLater;
  }
};

}  // namespace

ActionDefinition SpeakingNode::getActionDefinition(std::string_view verb) const {
  return verb == "speak" ? ACTION<SpeakAction>() : StageNode::getActionDefinition(verb);
}

void SpeakingNode::hide() {
  StageNode::hide();
  endSpeak();
}

Outcome SpeakAction::perform(SpeakingNode& box, const Value& args) {
  _hasVoice = args.has("audio");
  if (_hasVoice) getContext().playVoice(args["audio"].text());
  if (args.has("duration")) _timer = box.callAfter(toFloat(args["duration"]), [&box] { box.endSpeak(); });
  box.getRenderNode()->setVisible(true);
  box.speak(getContext().withTexts(args), whenDone());
  return kLater;
}

void SpeakAction::cover(std::string_view otherBox) {
  if (StageNode* other = getContext().getScene()->findChild(otherBox)) other->hide();
}

void SpeakAction::onEnd() {
  if (_timer) std::exchange(_timer, nullptr)->stop();
  if (_hasVoice) getContext().stopVoice();
}

Ref<Node> SimpleDialogueNode::createRenderNode(const Value&) {
  Ref<Node> view = loadBox("simple_dialogue");
  _widget = autoManageObject(make<SimpleDialogueWidget>(view.get()));
  _widget->setupView({});
  return view;
}

ActionDefinition SimpleDialogueNode::getActionDefinition(std::string_view verb) const {
  static constexpr Verb kVerbs[] = {{"hide", ACTION<SimpleDialogueHide>}, {"speak", ACTION<SimpleDialogueSpeak>}};
  const ActionDefinition own = findVerb(kVerbs, verb);
  return own ? own : SpeakingNode::getActionDefinition(verb);
}

void SimpleDialogueNode::speak(const Value& args, Callback<void()> onEnd) {
  _widget->updateView(args, std::move(onEnd));
}

Ref<Node> BattleDialogueNode::createRenderNode(const Value&) {
  Ref<Node> view = loadBox("battle_dialogue");
  _widget = autoManageObject(make<BattleDialogueWidget>(view.get()));
  _widget->setupView({});
  return view;
}

ActionDefinition BattleDialogueNode::getActionDefinition(std::string_view verb) const {
  static constexpr Verb kVerbs[] = {{"hide", ACTION<BattleDialogueHide>}, {"speak", ACTION<BattleDialogueSpeak>}};
  const ActionDefinition own = findVerb(kVerbs, verb);
  return own ? own : SpeakingNode::getActionDefinition(verb);
}

void BattleDialogueNode::speak(const Value& args, Callback<void()> onEnd) {
  Value data = args;
  data.set("leftModelId", _leftModelId);
  data.set("rightModelId", _rightModelId);
  (args["isLeft"].asFlag(true) ? _leftModelId : _rightModelId) = args["modelId"].asText();
  _widget->updateView(data, std::move(onEnd));
}

}  // namespace story
