/*
 * Builds the scene of a story from its config, finds its nodes by id, and takes it all down again.
 * `open` must come before `showIn`, which needs the view and the skip button. The nodes that the
 * config declares go into a layer of their own, and the runtime nodes lie above that layer. Most
 * of these are made when `getChildById` first asks for them. `_nodes` holds both kinds, so
 * `onDispose` can end them all in one loop.
 */
#include "story/nodes/StoryScene.h"

#include <algorithm>

#include "engine/stage/Aim.h"
#include "engine/stage/Stage.h"
#include "story/boxes/SmallBoxes.h"
#include "story/nodes/StageNodeFactory.h"
#include "story/nodes/TouchEvent.h"
#include "story/script/Vocabulary.h"

namespace story {
namespace {

// The nodes that every scene has, from bottom to top. They lie above the declared nodes. "option" lies lowest, so that
// the line that asks the question can still be read.
constexpr std::string_view kRuntimeOrder[] = {"option",        "dialogue",          "simpleDialogue", "battleDialogue",
                                              "phoneDialogue", "phoneDialogueTips", "reward",         "guider",
                                              "curtain",       "skipButton"};

Ref<Node> makeWindowNode() {
  auto node = make<Node>();
  Stage::fillWindow(*node);
  return node;
}

}  // namespace

Ref<Node> StoryScene::createRenderNode(const Value&) { return makeWindowNode(); }

void StoryScene::open(const Value& stage) {
  initialize(stage);
  _view = makeWindowNode();
  _view->setName("story");
  attachTo(*_view);
  // In a layer of their own, the declared nodes are ordered just among themselves. Even the
  // highest drawing order, which a `MaskNode` takes, stays below the runtime nodes.
  _declared = makeWindowNode();
  getRenderNode()->addChild(_declared);
  build(stage["children"], *_declared);
  addRuntimeNode("curtain");
  addRuntimeNode("skipButton");
  Aim::changeView();
}

void StoryScene::showIn(Node& parent, Callback<void()> onSkip, Callback<void()> onLost) {
  static_cast<SkipButtonNode*>(getChildById("skipButton"))->onSkip = std::move(onSkip);
  _view->setTouchEnabled(true);
  // Tells the owner if the view leaves the stage without `close`.
  _exitHandler = _view->addStageHandler(Node::StageEvent::kExit, whileAlive(std::move(onLost)));
  parent.addChild(_view);
}

void StoryScene::close() {
  // Keeps the scene until the frame's end, since a handler of one of its nodes may be running.
  Stage::atFrameEnd([keep = Ref<StoryScene>(this)] {});
  dispose();
}

void StoryScene::onDispose() {
  // Must come first, or taking the view off the stage below would be reported through `onLost`.
  if (_exitHandler) _view->removeStageHandler(*_exitHandler);
  for (const auto& [id, node] : _nodes) node->dispose();
  StageNode::onDispose();
  if (_view) _view->removeFromParent();
  Aim::changePlace();
}

bool StoryScene::canBeSkipped() { return getChildById("skipButton")->getRenderNode()->isVisible(); }

StageNode* StoryScene::findChild(std::string_view id) const {
  const auto found = _nodes.find(id);
  return found == _nodes.end() ? nullptr : found->second.get();
}

// Makes a runtime node that is missing, unlike `findChild`. Returns null if the id is neither
// declared nor a runtime node's.
StageNode* StoryScene::getChildById(std::string_view id) {
  StageNode* node = findChild(id);
  return node ? node : addRuntimeNode(id);
}

void StoryScene::removeChild(std::string_view id) {
  const auto found = _nodes.find(id);
  // Runtime nodes stay until the scene is disposed.
  if (found == _nodes.end() || std::ranges::find(kRuntimeOrder, id) != std::end(kRuntimeOrder)) return;
  found->second->dispose();
  _nodes.erase(found);
}

void StoryScene::build(const Value& configs, Node& parent) {
  for (const Value& config : configs.items()) {
    const Ref<StageNode> node = StageNodeFactory::createNodeWithConfig(config);
    // The children of a node that couldn't be made are left out too.
    if (!node) continue;
    add(node, parent);
    if (node->getRenderNode() && config.has("touchEvents")) reportTouches(*node, config["touchEvents"]);
    // Children of a node that can't be seen, such as a sound, hang in the nearest parent that can.
    build(config["children"], node->getRenderNode() ? *node->getRenderNode() : parent);
  }
}

void StoryScene::add(const Ref<StageNode>& node, Node& parent) {
  _nodes[node->getId()] = node;
  node->attachTo(parent);
}

void StoryScene::reportTouches(StageNode& node, const Value& names) {
  Node* touched = node.getRenderNode();
  touched->setTouchEnabled(true);
  // Lets the touch also reach what lies below the node.
  touched->setSwallowTouches(false);
  // Captures copies of the names and the id, so the listener doesn't depend on the config or the
  // reference to the node.
  touched->addTouchEventListener(whileAlive([this, names, id = node.getId()](Node* sender, TouchEventType type) {
    // A cancelled touch is reported as ended, so that each "began" can get its counterpart.
    const bool isOver = type == TouchEventType::kEnded || type == TouchEventType::kCancelled;
    const Value& name = names[isOver ? "ended" : type == TouchEventType::kBegan ? "began" : "moved"];
    const Vec2 point = isOver ? sender->getTouchEndPosition() : sender->getTouchMovePosition();
    dispatch(TouchEvent(EventType(name.text()), point, Value::map({{"id", id}})));
  }));
}

StageNode* StoryScene::addRuntimeNode(std::string_view id) {
  const auto all = Vocabulary::getRuntimeNodes();
  const auto kind = std::ranges::find(all, id, &Vocabulary::RuntimeNode::id);
  if (kind == all.end()) return nullptr;
  // Counts from 1, which leaves the place below to the declared layer: "option" gets 1, "dialogue"
  // 2 and "skipButton" 10. An id that isn't in the list would get 11 and lie on top.
  const auto order = std::ranges::find(kRuntimeOrder, id) - kRuntimeOrder + 1;
  const Ref<StageNode> node =
      StageNodeFactory::createNodeWithConfig(Value::map({{"id", id}, {"type", kind->type}, {"zorder", order}}));
  add(node, *getRenderNode());
  // The pointer stays valid after the local reference ends, since `add` has put the node into
  // `_nodes`.
  return node.get();
}

}  // namespace story
