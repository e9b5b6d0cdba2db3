/*
 * Measures the pictures and texts of the running scene by taps. Each tap that hits something
 * outlines it and reports its path and box, both on the layer and through `_print`. Hits go in
 * pairs: the first box waits in `_first`, and the second is compared with it and empties `_first`
 * again.
 */
#include "dev/console/DistanceRuler.h"

#include "engine/nodes/Text.h"
#include "engine/stage/Stage.h"
#include "foundation/Format.h"

namespace {

// True if the node itself shows a picture or a text. Groups and layers only hold other nodes.
bool showsSomething(const Node& node) {
  const auto* image = dynamic_cast<const Image*>(&node);
  return (image && image->getPicture()) || dynamic_cast<const Text*>(&node);
}

const Node* findTopmostAt(const Node& node, Vec2 worldPoint) {
  // "touchEffect" are the sparks of the tap itself, which lie above everything.
  if (!node.isVisible() || node.getOpacity() == 0 || node.getName() == "touchEffect") return nullptr;
  // Later children lie above earlier ones, and children above their parent, so the search runs
  // backwards and tests the node itself last. Children are searched even if the point is outside
  // the parent's box.
  const auto& children = node.getChildren();
  for (auto child = children.rbegin(); child != children.rend(); ++child)
    if (const Node* found = findTopmostAt(**child, worldPoint)) return found;
  return showsSomething(node) && node.getWorldBox().contains(worldPoint) ? &node : nullptr;
}

}  // namespace

DistanceRuler::DistanceRuler(Callback<void(const std::string&)> print)
    : Panel(Stage::getWindowSize()), _print(std::move(print)) {
  setName("ruler");
  setTouchEnabled(true);
  addTouchEventListener([this](Node*, TouchEventType type) {
    if (type == TouchEventType::kEnded) measureAt(getTouchEndPosition());
  });
}

void DistanceRuler::measureAt(Vec2 worldPoint) {
  const Node* node = findTopmostAt(*Stage::getRunningScene(), worldPoint);
  if (!node) return;
  // An empty `_first` means that the last pair is complete, so its drawing makes room for a new
  // one. A tap that hits nothing has returned before this and leaves the drawing.
  if (!_first) removeAllChildren();
  const Rect box = node->getWorldBox();
  outline(box, Color::hex(_first ? 0x40e0ff : 0xff4040));
  tell(
      StringFormat("{} at {:.0f},{:.0f} size {:.0f}x{:.0f}", node->describePath(), box.x, box.y, box.width, box.height),
      {box.x, box.y + box.height});
  // The first hit stores its box and gets nothing back, which ends the method below. The second
  // gets the first box back and clears `_first`.
  const std::optional<Rect> first = std::exchange(_first, _first ? std::nullopt : std::optional(box));
  if (!first) return;
  const auto gap = [](float one, float oneSize, float other, float otherSize) {
    // With one at 10, 50 wide, and the other at 100, the gap is 100 - 10 - 50 = 40. Boxes that
    // overlap or touch give 0.
    return std::max({0.f, other - one - oneSize, one - other - otherSize});
  };
  // The edges are second minus first, so "left +5" means that the second box starts 5 further
  // right.
  tell(StringFormat("gap {:.0f} across, {:.0f} up; edges: left {:+.0f} right {:+.0f} bottom {:+.0f} top {:+.0f}",
                    gap(first->x, first->width, box.x, box.width), gap(first->y, first->height, box.y, box.height),
                    box.x - first->x, box.x + box.width - first->x - first->width, box.y - first->y,
                    box.y + box.height - first->y - first->height),
       {box.x, box.y - 22});
}

void DistanceRuler::outline(const Rect& box, Color color) {
  constexpr float kLine = 3;
  for (const Rect& side :
       {Rect{box.x, box.y, box.width, kLine}, Rect{box.x, box.y + box.height - kLine, box.width, kLine},
        Rect{box.x, box.y, kLine, box.height}, Rect{box.x + box.width - kLine, box.y, kLine, box.height}}) {
    const auto line = make<Panel>(Size{side.width, side.height});
    line->setBackgroundColor(color);
    line->setPosition(side.x, side.y);
    addChild(line);
  }
}

void DistanceRuler::tell(const std::string& line, Vec2 place) {
  const auto label = make<Text>(line, 15);
  const auto plate = make<Panel>(Size{label->getWidth() + 8, label->getHeight()});
  plate->setBackgroundColor(Color::hex(0, 215));
  label->setPosition(plate->getWidth() / 2, plate->getHeight() / 2);
  plate->addChild(label);
  // In a layer 1000 wide, a plate of 300 wanted at 900 moves to 700. A plate wider than the layer
  // starts at 0, a case in which `std::clamp` would have its bounds reversed.
  plate->setPosition(std::max(0.f, std::min(place.x, getWidth() - plate->getWidth())),
                     std::clamp(place.y, 0.f, getHeight() - plate->getHeight()));
  addChild(plate);
  _print(line);
}
