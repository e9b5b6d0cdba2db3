#pragma once

#include <map>

#include "story/nodes/StageNode.h"

namespace story {

// The stage of a story, as large as the window. It holds the nodes that the story declares, the portraits, and above
// them the nodes that every scene has. Most of these are made when a step asks for them.
class StoryScene : public StageNode {
 public:
  void open(const Value& stage);
  // Shows the scene in `parent`, and keeps all touches from what lies below. `onLost` is called if a scene switch of
  // the game removes the story.
  void showIn(Node& parent, Callback<void()> onSkip, Callback<void()> onLost);
  // Shows the scene in `parent`, and lets all touches through.
  void showOver(Node& parent) { parent.addChild(_view); }
  void close();
  Node* getView() const { return _view.get(); }
  bool canBeSkipped();

  // Returns the node with that id. Makes it if it is one that every scene has. Null if there is none.
  StageNode* getChildById(std::string_view id);
  // Like `getChildById`, but makes no node.
  StageNode* findChild(std::string_view id) const;
  const std::map<std::string, Ref<StageNode>, std::less<>>& getNodes() const { return _nodes; }
  void addChild(const Ref<StageNode>& node) { add(node, *_declared); }
  // Removes and disposes the node. Those that every scene has stay.
  void removeChild(std::string_view id);

 private:
  Ref<Node> createRenderNode(const Value& config) override;
  void onDispose() override;
  void build(const Value& configs, Node& parent);
  void add(const Ref<StageNode>& node, Node& parent);
  void reportTouches(StageNode& node, const Value& names);
  StageNode* addRuntimeNode(std::string_view id);

  Ref<Node> _view, _declared;
  std::optional<int> _exitHandler;
  std::map<std::string, Ref<StageNode>, std::less<>> _nodes;
};

}  // namespace story
