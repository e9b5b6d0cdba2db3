#pragma once

#include "engine/nodes/RichText.h"
#include "story/nodes/StageNode.h"

namespace story {

// A caption, empty until words are typed into it. A tap completes them.
class TextNode : public StageNode {
 public:
  ActionDefinition getActionDefinition(std::string_view verb) const override;
  // {`content`, `interval`}, with its texts. The words replace those before, and show the node again.
  void typeOut(const Value& args, Callback<void()> onEnd);
  void setText(const Value& args);
  void endTyping();

 private:
  Ref<Node> createRenderNode(const Value& config) override;
  RichText& getLabel() const { return *static_cast<RichText*>(getRenderNode()); }

  Ref<Node> _touchLayer;
  Callback<void()> _onEnd;
};

// Its `texts` one after the other in the middle of the stage; nothing before and after.
class AsideNode : public StageNode {
 public:
  ActionDefinition getActionDefinition(std::string_view verb) const override;
  void refreshLayout() override;
  void play(const Value& texts, Callback<void()> onEnd);
  void hide() override;

 private:
  Ref<Node> createRenderNode(const Value& config) override;
  void showNext();

  Ref<RichText> _label;
  Value _texts;
  size_t _next = 0;
  Callback<void()> _onEnd;
};

}  // namespace story
