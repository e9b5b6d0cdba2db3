#pragma once

#include <map>

#include "story/nodes/StageNode.h"

namespace story {

// The stage of a story, as large as the window: its declared nodes and portraits, and over them the nodes that
// every scene has. Most of those are made when a step first asks for them.
class StoryScene : public StageNode {
 public:
  void open(const Value& stage);
  // Keeps all touches from what lies beneath. `onLost`: the scene of the game went, and took this one along.
  void showIn(Node& parent, Callback<void()> onSkip, Callback<void()> onLost);
  // Takes no touches.
  void showOver(Node& parent) { parent.addChild(_view); }
  void close();
  Node* getView() const { return _view.get(); }
  bool canBeSkipped();

  StageNode* getChildById(std::string_view id);
  // Only what is there already.
  StageNode* findChild(std::string_view id) const;
  const std::map<std::string, Ref<StageNode>, std::less<>>& getNodes() const { return _nodes; }
  void addChild(const Ref<StageNode>& node) { add(node, *_declared); }
  // Disposes it.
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
