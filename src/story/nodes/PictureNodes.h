#pragma once

#include "engine/nodes/Image.h"
#include "story/nodes/StageNode.h"

// What stands on the stage and has no motion of its own.
namespace story {

class EmptyNode : public StageNode {
  Ref<Node> createRenderNode(const Value&) override { return nullptr; }
};

class ImageNode : public StageNode {
  Ref<Node> createRenderNode(const Value& config) override;
};

class GifNode : public StageNode {
  Ref<Node> createRenderNode(const Value& config) override;
};

// The large picture of a model, standing on its bottom centre.
class PortraitNode : public StageNode {
 public:
  // While somebody else speaks.
  void setDimmed(bool isDimmed);
  // Before those who share his drawing order.
  void stepForward();
  // A word of "looks.csv"; his own when it is empty.
  void setFace(std::string_view face);

 private:
  Ref<Node> createRenderNode(const Value& config) override;

  Ref<Image> _picture;
  std::string _face;
};

// One colour over the whole window, wherever its config puts it.
class PlaneNode : public StageNode {
 public:
  void refreshLayout() override;

 protected:
  Ref<Node> createRenderNode(const Value& config) override;
  Panel& getPlane() const { return *static_cast<Panel*>(getRenderNode()); }
};

// Closed when a story begins.
class CurtainNode : public PlaneNode {};

// Hidden until it is shown.
class ColorBackGroundNode : public PlaneNode {
 public:
  ActionDefinition getActionDefinition(std::string_view verb) const override;
  void refreshLayout() override;
  // {`bgColor`, `duration`}
  void show(const Value& args);
};

// Over all that the story declares; clear outside a flash.
class MaskNode : public PlaneNode {
 public:
  ActionDefinition getActionDefinition(std::string_view verb) const override;
  void refreshLayout() override;
  // Each {`color`, `alpha`, `fadein`, `duration`, `fadeout`} in turn.
  void flash(const Value& items, Callback<void()> onEnd);
  void clear();
};

}  // namespace story
