/*
 * Turns the "type" of a config into a node of the matching class. A table links each name to a
 * function that makes an empty node, and `createNodeWithConfig` then fills it from the config.
 * `hasVerb` uses the same table but stops before that, so it can answer without a stage.
 */
#include "story/nodes/StageNodeFactory.h"

#include "foundation/Log.h"
#include "story/boxes/BoxNodes.h"
#include "story/boxes/DialogueNode.h"
#include "story/boxes/OptionNode.h"
#include "story/boxes/PhoneDialogueNode.h"
#include "story/boxes/SmallBoxes.h"
#include "story/nodes/AudioNode.h"
#include "story/nodes/FlashNode.h"
#include "story/nodes/LoopNode.h"
#include "story/nodes/PictureNodes.h"
#include "story/nodes/RoleNode.h"
#include "story/nodes/TextNodes.h"

namespace story::StageNodeFactory {
namespace {

// Takes a config that it doesn't need, so that it fits the table beside `makeAnimation`.
template <class Kind>
Ref<StageNode> makeNode(const Value&) {
  return make<Kind>();
}

Ref<StageNode> makeAnimation(const Value& config) {
  if (!config["resource"].isList()) return nullptr;
  // The first entry decides the class. An empty list names no skeleton and so gives a `FlashNode`.
  if (config["resource"][0].text().find(".skel") != std::string_view::npos) return make<SpineNode>();
  return make<FlashNode>();
}

struct NodeType {
  std::string_view name;
  Ref<StageNode> (*make)(const Value& config);
};

constexpr NodeType kTypes[] = {
    {"Animation", makeAnimation},
    {"Aside", makeNode<AsideNode>},
    {"BattleDialogue", makeNode<BattleDialogueNode>},
    {"ChangeMapAnim", makeNode<EmptyNode>},
    {"ColorBackGround", makeNode<ColorBackGroundNode>},
    {"Curtain", makeNode<CurtainNode>},
    {"Dialogue", makeNode<DialogueNode>},
    {"Gif", makeNode<GifNode>},
    // Empty, since the guide heroine appears and goes with the tap that she asks for.
    {"Guider", makeNode<EmptyNode>},
    {"Image", makeNode<ImageNode>},
    {"LoopNode", makeNode<LoopNode>},
    {"Mask", makeNode<MaskNode>},
    {"Music", makeNode<MusicNode>},
    {"Option", makeNode<OptionNode>},
    {"PhoneDialogue", makeNode<PhoneDialogueNode>},
    {"PhoneDialogueTips", makeNode<PhoneTipsNode>},
    {"Portrait", makeNode<PortraitNode>},
    {"Reward", makeNode<RewardNode>},
    {"RoleModel", makeNode<RoleNode>},
    {"SimpleDialogue", makeNode<SimpleDialogueNode>},
    {"SkipButton", makeNode<SkipButtonNode>},
    {"Sound", makeNode<SoundNode>},
    {"Text", makeNode<TextNode>},
};

// The node isn't initialized yet: it has no id, config or render node.
Ref<StageNode> makeByType(const Value& config) {
  for (const NodeType& type : kTypes)
    if (type.name == config["type"].text()) return type.make(config);
  return nullptr;
}

}  // namespace

Ref<StageNode> createNodeWithConfig(const Value& config) {
  Ref<StageNode> node = makeByType(config);
  if (node)
    node->initialize(config);
  else
    logWarning("story node \"{}\" of the type \"{}\": type error", config["id"].text(), config["type"].text());
  // May be a node without a render node, since `initialize` accepts that.
  return node;
}

bool hasVerb(std::string_view type, std::string_view verb) {
  // The empty list gets "Animation" past the test in `makeAnimation`. The node is never
  // initialized, so `getActionDefinition` must not rely on its config or render node.
  const Ref<StageNode> node = makeByType(Value::map({{"type", type}, {"resource", Value::list()}}));
  return node && node->getActionDefinition(verb);
}

}  // namespace story::StageNodeFactory
