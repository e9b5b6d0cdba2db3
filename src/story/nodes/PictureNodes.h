#pragma once

#include "engine/nodes/Image.h"
#include "story/nodes/StageNode.h"

// Nodes that show a picture, a single colour, or nothing.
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

// The large picture of a model. Its anchor is in the middle of the lower edge.
class PortraitNode : public StageNode {
 public:
  // Darkens the portrait while somebody else speaks.
  void setDimmed(bool isDimmed);
  // Draws the portrait in front of others that have the same drawing order.
  void stepForward();
  // Shows a face, such as "joy", or the usual one if the name is "". `ModelLook.cpp` lists the faces.
  void setFace(std::string_view face);

 private:
  Ref<Node> createRenderNode(const Value& config) override;

  Ref<Image> _picture;
  std::string _face;
};

// A single colour over the whole window, whatever place its config gives.
class PlaneNode : public StageNode {
 public:
  void refreshLayout() override;

 protected:
  Ref<Node> createRenderNode(const Value& config) override;
  Panel& getPlane() const { return *static_cast<Panel*>(getRenderNode()); }
};

// Covers the stage until the story opens it.
class CurtainNode : public PlaneNode {};

// A plane that is hidden until the verb `show`.
class ColorBackGroundNode : public PlaneNode {
 public:
  ActionDefinition getActionDefinition(std::string_view verb) const override;
  void refreshLayout() override;
  // `args` has the new "bgColor", and in "duration" the seconds of the fade.
  void show(const Value& args);
};

// Lies above all nodes that the story declares. Only visible during a flash.
class MaskNode : public PlaneNode {
 public:
  ActionDefinition getActionDefinition(std::string_view verb) const override;
  void refreshLayout() override;
  // Flashes one colour after another. Each item has "color", "alpha", and the seconds "fadein", "duration" and
  // "fadeout".
  void flash(const Value& items, Callback<void()> onEnd);
  void clear();
};

}  // namespace story
