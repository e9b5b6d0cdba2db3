#include "story/boxes/DialogueNode.h"

#include <algorithm>

#include "engine/nodes/Text.h"
#include "story/boxes/Feelings.h"
#include "story/nodes/PictureNodes.h"
#include "story/nodes/StageNodeFactory.h"
#include "story/nodes/StoryScene.h"
#include "story/steps/ScriptContext.h"

namespace story {

class DialogueWidget : public TypedLinesWidget {
 public:
  explicit DialogueWidget(Node* view) : TypedLinesWidget(view, kDialogueBox) {}

  void updateView(const Value& data, Callback<void()> onEnd) override {
    const std::string name = StoryTexts(data).getSpeaker(data["name"].text());
    const std::string_view side = data["location"].text();
    Node* plate = child("main.name_plate");
    plate->setVisible(!name.empty());
    plate->setPosition(child(side == "right"    ? "main.right"
                             : side == "center" ? "main.center"
                                                : "main.left")
                           ->getPosition());
    child<Text>("main.name_plate.name_text")->setString(name);
    setCentred(side == "center");
    TypedLinesWidget::updateView(data, std::move(onEnd));
  }
};

namespace {

constexpr std::string_view kPortraitIds = "portraitIds";
// The scale of portraits if the story gives none.
constexpr double kDefaultPortraitScale = 1.6;

// Draws the speaking portraits in front and dims the others, unless none of them speaks. Each portrait gets the face
// that fits the bubble beside its head.
void markSpeakers(ScriptContext& context, const Value& speakings) {
  const auto speaks = [&](const Value& id) {
    return std::ranges::find(speakings.items(), id) != speakings.items().end();
  };
  const Value& ids = context.getVar(kPortraitIds);
  const bool isAnybody = std::ranges::any_of(ids.items(), speaks);
  for (const Value& id : ids.items()) {
    auto* portrait = dynamic_cast<PortraitNode*>(context.getScene()->findChild(id.text()));
    if (!portrait) continue;
    portrait->setDimmed(isAnybody && !speaks(id));
    if (speaks(id)) portrait->stepForward();
  }
  showFeelings(*context.getScene());
}

void removeAllPortraits(ScriptContext& context) {
  for (const Value& id : context.getVar(kPortraitIds).items()) context.getScene()->removeChild(id.text());
  context.setVar(kPortraitIds, {});
}

class DialogueAddPortrait : public NodeAction<DialogueNode> {
  Outcome perform(DialogueNode&, const Value& args) override {
    StoryScene& scene = *getContext().getScene();
    if (scene.getChildById(args["id"].text())) return kDone;
    getContext().setVar(kPortraitIds, Value(getContext().getVar(kPortraitIds)).add(args["id"]));
    Value config = args;
    if (!config.has("type")) config.set("type", "Portrait");
    if (!config.has("scale")) config.set("scale", kDefaultPortraitScale);
    if (const Ref<StageNode> portrait = StageNodeFactory::createNodeWithConfig(config)) scene.addChild(portrait);
    return kDone;
  }
};

class DialogueRemovePortrait : public NodeAction<DialogueNode> {
  Outcome perform(DialogueNode&, const Value& args) override {
    Value others;
    for (const Value& id : getContext().getVar(kPortraitIds).items())
      if (id != args["id"]) others.add(id);
    getContext().setVar(kPortraitIds, others);
    getContext().getScene()->removeChild(args["id"].text());
    return kDone;
  }
};

class DialogueRemoveAllPortrait : public NodeAction<DialogueNode> {
  Outcome perform(DialogueNode&, const Value&) override {
    removeAllPortraits(getContext());
    return kDone;
  }
};

class DialogueSpeak : public SpeakAction {
  Outcome perform(SpeakingNode& box, const Value& args) override {
    cover("simpleDialogue");
    markSpeakers(getContext(), args["speakings"]);
    return SpeakAction::perform(box, args);
  }
};

class DialogueHide : public NodeAction<DialogueNode> {
  Outcome perform(DialogueNode& box, const Value& args) override {
    markSpeakers(getContext(), {});
    if (args["clearPortrait"].asFlag()) removeAllPortraits(getContext());
    box.hide();
    return kDone;
  }
};

class DialogueReset : public NodeAction<DialogueNode> {
  Outcome perform(DialogueNode&, const Value&) override {
    markSpeakers(getContext(), {});
    return kDone;
  }
};

}  // namespace

Ref<Node> DialogueNode::createRenderNode(const Value&) {
  Ref<Node> view = loadBox("dialogue");
  _widget = autoManageObject(make<DialogueWidget>(view.get()));
  _widget->setupView({});
  return view;
}

ActionDefinition DialogueNode::getActionDefinition(std::string_view verb) const {
  static constexpr Verb kVerbs[] = {
      {"addPortrait", ACTION<DialogueAddPortrait>},
      {"hide", ACTION<DialogueHide>},
      {"removeAllPortrait", ACTION<DialogueRemoveAllPortrait>},
      {"removePortrait", ACTION<DialogueRemovePortrait>},
      {"reset", ACTION<DialogueReset>},
      {"speak", ACTION<DialogueSpeak>},
  };
  const ActionDefinition own = findVerb(kVerbs, verb);
  return own ? own : SpeakingNode::getActionDefinition(verb);
}

void DialogueNode::speak(const Value& args, Callback<void()> onEnd) { _widget->updateView(args, std::move(onEnd)); }

void DialogueNode::endSpeak() { _widget->endSpeak(); }

}  // namespace story
