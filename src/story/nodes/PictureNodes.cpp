/*
 * Builds what is drawn for images, GIFs, portraits and planes of one colour, and runs the fades
 * and flashes of those planes. `initialize` in the base class calls `createRenderNode` and then
 * sets anchor and scale on the result. Later `attachTo` calls `refreshLayout`, where a plane
 * replaces its anchor and some planes hide themselves. The verbs `show` and `flashScreen` reach
 * the planes through the actions at the top.
 */
#include "story/nodes/PictureNodes.h"

#include <limits>

#include "engine/nodes/Actions.h"
#include "engine/nodes/Gif.h"
#include "engine/stage/Stage.h"
#include "qel/assets/roles/Faces.h"
#include "qel/assets/roles/RoleFactory.h"

namespace story {
namespace {

constexpr float kPortraitHeight = 590, kDimmed = 0.6f;
// The mask that fades out the lowest tenth of a portrait, since some stand above the dialogue box, or without one.
constexpr const char* kPortraitMask = "asset/story/portrait_mask.png";

class ColorBackGroundShow : public NodeAction<ColorBackGroundNode> {
  Outcome perform(ColorBackGroundNode& plane, const Value& args) override {
    plane.show(args);
    // Doesn't wait for the fade that `show` has just started.
    return kDone;
  }
};
using ColorBackGroundHide = CallAction<StageNode, &StageNode::hide>;

class FlashScreenAction : public NodeAction<MaskNode> {
  Outcome perform(MaskNode& mask, const Value& args) override {
    // The step lasts its whole time, even if another flash takes over.
    mask.flash(args["arr"], whenDone());
    return kLater;
  }
  void cancel(MaskNode& mask) override { mask.clear(); }
};

}  // namespace

Ref<Node> ImageNode::createRenderNode(const Value& config) {
  const auto picture = make<Image>(config["image"].text());
  // `fill` divides by the width, so a picture without one is returned as it is.
  if (!config["fillsWidth"].asFlag() || picture->getWidth() <= 0) return picture;
  // Works from the size at loading, so that repeated calls don't add up. In a window 1280 wide, a
  // picture of 1000 x 500 gets the scale 1.28 and becomes 1280 x 640. One that is 1600 wide keeps
  // its size, since the scale doesn't go below 1.
  const auto fill = [picture = picture.get(), size = picture->getContentSize()] {
    const float scale = std::max(1.f, Stage::getWindowSize().width / size.width);
    picture->setContentSize({size.width * scale, size.height * scale});
  };
  fill();
  Stage::followShape(*picture, fill);
  return picture;
}

Ref<Node> GifNode::createRenderNode(const Value& config) { return make<Gif>(config["gif"].text()); }

Ref<Node> PortraitNode::createRenderNode(const Value& config) {
  _picture = RoleFactory::createSingleRolePic(config["modelId"].text(), RolePicType::kPortrait);
  // Null leaves the node without a render node, which `setFace` and `setDimmed` test before they
  // do anything.
  if (!_picture || _picture->getHeight() <= 0) return nullptr;
  // A picture of 400 x 1180 gets the scale 0.5 and a mask of 200 x 590. The scale goes on the
  // picture, since `applyScale` overwrites that of the mask, which is the render node.
  const float scale = kPortraitHeight / _picture->getHeight();
  const Size size{_picture->getWidth() * scale, kPortraitHeight};
  const Vec2 middle{size.width / 2, size.height / 2};
  _picture->setScale(scale);
  _picture->setPosition(middle);
  auto portrait = make<Mask>(kPortraitMask);
  portrait->setContentSize(size);
  portrait->setHole(middle, size);
  portrait->setAnchorPoint({0.5f, 0});
  portrait->addChild(_picture);
  return portrait;
}

void PortraitNode::setFace(std::string_view face) {
  // `_face` starts empty, so asking for "" on a new portrait changes nothing.
  if (!getRenderNode() || face == _face) return;
  _face = face;
  _picture->setPicture(getFacePicture(getConfig()["modelId"].text(), face));
}

void PortraitNode::setDimmed(bool isDimmed) {
  if (getRenderNode()) getRenderNode()->setBrightness(isDimmed ? kDimmed : 1);
}

void PortraitNode::stepForward() {
  // Adds the holder to its own parent again, because the holder is what has a drawing order among
  // the other nodes. Before `attachTo` there is no parent, and nothing happens.
  if (Node* stage = getHolder()->getParent()) stage->addChild(Ref<Node>(getHolder()));
}

Ref<Node> PlaneNode::createRenderNode(const Value& config) {
  auto plane = make<Panel>();
  Stage::fillWindow(*plane);
  plane->setBackgroundColor(toColor(config["color"]));
  return plane;
}

// Runs after `initialize` has set the config's anchor, and replaces it. The base isn't called, so
// the config's position isn't applied.
void PlaneNode::refreshLayout() { getPlane().setAnchorPoint({0, 0}); }

ActionDefinition ColorBackGroundNode::getActionDefinition(std::string_view verb) const {
  static constexpr Verb kVerbs[] = {{"hide", ACTION<ColorBackGroundHide>}, {"show", ACTION<ColorBackGroundShow>}};
  const ActionDefinition own = findVerb(kVerbs, verb);
  return own ? own : PlaneNode::getActionDefinition(verb);
}

void ColorBackGroundNode::refreshLayout() {
  PlaneNode::refreshLayout();
  // Comes after `setVolatileProps`, so "visible" in the config doesn't show the plane early.
  hide();
}

void ColorBackGroundNode::show(const Value& args) {
  if (args.has("bgColor")) getPlane().setBackgroundColor(toColor(args["bgColor"]));
  getPlane().setVisible(true);
  // `fadeTo` starts from the present opacity, so this must come first. With 0.5 as the config's
  // "opacity" and a "duration" of 2, the plane is at 0.25 after one second.
  setOpacity(0);
  fadeTo(toFloat(args["duration"]), toFloat(getConfig()["opacity"], 1));
}

ActionDefinition MaskNode::getActionDefinition(std::string_view verb) const {
  return verb == "flashScreen" ? ACTION<FlashScreenAction>() : PlaneNode::getActionDefinition(verb);
}

void MaskNode::refreshLayout() {
  PlaneNode::refreshLayout();
  getHolder()->setZOrder(std::numeric_limits<int>::max());
  clear();
}

void MaskNode::flash(const Value& items, Callback<void()> onEnd) {
  clear();
  act::List flashes{act::show()};
  for (const Value& item : items.items()) {
    const auto paint = [color = toColor(item["color"])](Node* plane) {
      static_cast<Panel*>(plane)->setBackgroundColor(color);
    };
    // The fade-out ends at 0, so the next colour is set while the plane is transparent. "alpha" is
    // a share, but the action counts to 255: 0.5 becomes 127.5. Times of 0.2, 0.5 and 0.3 make one
    // second for the item.
    flashes.insert(flashes.end(),
                   {act::callWithNode(paint), act::fadeTo(toFloat(item["fadein"]), 255 * toFloat(item["alpha"], 1)),
                    act::delay(toFloat(item["duration"])), act::fadeOut(toFloat(item["fadeout"]))});
  }
  flashes.push_back(act::hide());
  // This timer runs on the holder, while `clear` stops the actions of the plane. So a newer flash
  // doesn't cut off the callback of an older one.
  callAfter(getPlane().runAction(act::sequence(std::move(flashes)))->getDuration(), std::move(onEnd));
}

void MaskNode::clear() {
  getPlane().stopAllActions();
  // The plane's own opacity, which flashes animate, goes to 0. The node's opacity is a separate
  // value that a fade step may have changed, so it goes back to 1.
  getPlane().setOpacity(0);
  setOpacity(1);
  hide();
}

}  // namespace story
