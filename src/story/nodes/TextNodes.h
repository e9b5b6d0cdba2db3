#pragma once

#include "engine/nodes/RichText.h"
#include "story/nodes/StageNode.h"

namespace story {

// A caption. It is empty until a step gives it words. A tap completes words that are being typed.
class TextNode : public StageNode {
 public:
  ActionDefinition getActionDefinition(std::string_view verb) const override;
  // Types the words in "content" in place of the old ones, with "interval" seconds a letter. `args` includes the
  // story's texts. Shows the node if it was hidden.
  void typeOut(const Value& args, Callback<void()> onEnd);
  void setText(const Value& args);
  void endTyping();

 private:
  Ref<Node> createRenderNode(const Value& config) override;
  RichText& getLabel() const { return *static_cast<RichText*>(getRenderNode()); }

  Ref<Node> _touchLayer;
  Callback<void()> _onEnd;
};

// Shows its "texts" one after another in the middle of the stage. Hidden before and afterwards.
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
