#pragma once

#include <utility>

#include "vosk/Injector.h"
#include "vosk/Mediator.h"

class BaseSceneMediator;

// What a view may fill, in its parent's space: the visible frame of the screen, and how much of it the
// device's notch or the player's setting keeps free at the left and right.
struct LayoutFrame : Rect {
  float left = 0, right = 0;

  Vec2 getCenter() const { return {x + width / 2, y + height / 2}; }
};

// Base of everything that is shown as a view of its own: screens, popups, and pages inside them.
class BaseViewMediator : public Mediator {
 public:
  // The view has its size and place; what is left to fit into the frame is done here.
  virtual void adjustLayout(const LayoutFrame& /*frame*/) {}
  // With the data of whoever opened the view.
  virtual void enterWithData(const Value& /*data*/) {}

  // What the device's notch and the player's setting leave of the screen.
  static Size safeAreaFrame();
  // Lets a background picture cover the whole screen, whatever its shape.
  static void adaptBackground(Node* background);

  // Include "qel/base/scene/BaseSceneMediator.h" where you use it.
  template <class Scene = BaseSceneMediator>
  Scene* getCurrentSceneMediator() const {
    return getInjector()->getInstance<Scene>("activeScene").get();
  }
  Mediator* getMediatorOfView(const Node* view) const;

  // Adds a view to a node of this one and fits it into the frame (all of the node when none is given).
  // Gives its mediator, or nothing for a plain node.
  BaseViewMediator* addSubLayer(const Ref<Node>& layer, int zOrder = 0, const LayoutFrame* frame = nullptr);
  BaseViewMediator* addSubLayerTo(Node* parent, const Ref<Node>& layer, int zOrder = 0,
                                  const LayoutFrame* frame = nullptr);
};
