/*
 * Places, spaces and scales nodes by their scaled size and anchor, so that nodes with different
 * anchors can stand in one row. The helpers at the top turn a position into edges and back; the
 * row functions walk from node to node with them and carry the last edge along. Centring and
 * shrinking measure the box around the visible children first, then move the children or scale the
 * container. Hidden children are neither measured nor moved by these. The functions at the end fit
 * panels, rich texts and loaded layouts to a size. Most of them do nothing if given a null node.
 */
#include "qel/assets/style/LayoutFunctions.h"

#include <algorithm>
#include <stdexcept>

#include "engine/nodes/Image.h"
#include "engine/nodes/RichText.h"
#include "engine/stage/Stage.h"
#include "engine/widgets/Layouts.h"
#include "foundation/Utf8.h"

namespace GameStyle {
namespace {

constexpr Size kDesignSize{1136, 640};

float scaledWidth(const Node& node) { return node.getWidth() * node.getScaleX(); }
float scaledHeight(const Node& node) { return node.getHeight() * node.getScaleY(); }
// A node at x = 100, 80 wide, with scale 0.5 and anchor 0.5, is 40 wide on its parent, and its
// left edge is at 80.
float leftEdge(const Node& node) { return node.getPosition().x - scaledWidth(node) * node.getAnchorPoint().x; }
float rightEdge(const Node& node) { return leftEdge(node) + scaledWidth(node); }
float lowEdge(const Node& node) { return node.getPosition().y - scaledHeight(node) * node.getAnchorPoint().y; }
float topEdge(const Node& node) { return lowEdge(node) + scaledHeight(node); }

void setX(Node& node, float x) { node.setPosition(x, node.getPosition().y); }

// Put the node's left, or right, edge at `x`, and return where its other edge is then.
float placeRightwards(Node& node, float x) {
  // The reverse of `leftEdge`: with x = 10, a scaled width of 40 and anchor 0.5, the position is
  // 30 and the right edge 50.
  setX(node, x + scaledWidth(node) * node.getAnchorPoint().x);
  return x + scaledWidth(node);
}
float placeLeftwards(Node& node, float x) {
  setX(node, x - scaledWidth(node) * (1 - node.getAnchorPoint().x));
  return x - scaledWidth(node);
}

// The pointers don't own the children: use them while the container still holds these.
std::vector<Node*> visibleChildren(const Node& container, const Names& excluded = {}) {
  std::vector<Node*> found;
  for (const Ref<Node>& child : container.getChildren())
    if (child->isVisible() && std::find(excluded.begin(), excluded.end(), child->getName()) == excluded.end())
      found.push_back(child.get());
  return found;
}

// Throws where other functions here return quietly, because the callers go on to use both nodes.
void requireBoth(const Node* lastNode, const Node* currentNode) {
  if (!lastNode) throw std::invalid_argument("lastNode can't be null please check you func");
  if (!currentNode) throw std::invalid_argument("currentNode can't be null please check you func");
}

// Uses the anchor as the point in the container too, so anchor (1, 0) puts the child flush into
// the lower right corner, whatever its scale.
void placeAtAnchor(const Node& container, Node& child) {
  Vec2 anchor = child.getAnchorPoint();
  child.setPosition(container.getWidth() * anchor.x, container.getHeight() * anchor.y);
}

}  // namespace

// The first node stays where it is, and the others line up behind it. If its right edge is at 50
// and a gap of 8 follows, the next node begins at 58. A null node ends the work, but the nodes
// before it keep their new places. If the row begins with a gap, it is counted from x = 0.
void arrangeWidgetsHorizontally(std::initializer_list<RowEntry> row) {
  if (row.size() < 2) return;
  float x = 0;
  for (const RowEntry& entry : row) {
    if (entry.isGap)
      x += entry.gap;
    else if (!entry.node)
      return;
    else
      x = &entry == row.begin() ? rightEdge(*entry.node) : placeRightwards(*entry.node, x);
  }
}

// The entries are listed from right to left: the first node stays, and each later one goes to the
// left of the one before.
void arrangeWidgetsHorizontallyRTL(std::initializer_list<RowEntry> row) {
  if (row.size() < 2) return;
  float x = 0;
  for (const RowEntry& entry : row) {
    if (entry.isGap)
      x -= entry.gap;
    else if (!entry.node)
      return;
    else
      x = &entry == row.begin() ? leftEdge(*entry.node) : placeLeftwards(*entry.node, x);
  }
}

void autoArrangeWidgetsHorizontally(Node* container, float gap) { autoArrangeChildrenHorizontally(container, gap); }

void autoArrangeChildrenHorizontally(Node* container, float gap, const Names& excluded) {
  if (!container) return;
  std::vector<Node*> row = visibleChildren(*container, excluded);
  if (row.empty()) return;
  // The first visible child is the fixed point of the row, so its position decides where the row
  // begins.
  float x = rightEdge(*row[0]);
  for (size_t i = 1; i < row.size(); ++i) x = placeRightwards(*row[i], x + gap);
}

void autoArrangeWidgetsHorizontallyRTL(Node* container, float gap) {
  if (!container) return;
  std::vector<Node*> row = visibleChildren(*container);
  if (row.empty()) return;
  float x = leftEdge(*row.back());
  // The last visible child stays. The test comes before the decrement, so for three children the
  // body sees 1 and 0, and the unsigned index is never used below 0.
  for (size_t i = row.size() - 1; i-- > 0;) x = placeLeftwards(*row[i], x - gap);
}

void autoRankUI(const Node* lastNode, Node* currentNode, float gap, bool isAligned, bool isReversed) {
  requireBoth(lastNode, currentNode);
  // Measures from position to position by the last node's width alone. The space between the edges
  // is therefore exactly `gap` if both anchors are at x = 0, or at x = 1 when reversed.
  float step = scaledWidth(*lastNode) + gap;
  Vec2 last = lastNode->getPosition();
  currentNode->setPosition(last.x + (isReversed ? -step : step), isAligned ? last.y : currentNode->getPosition().y);
}

void autoRankUICenterAnchor(const Node* lastNode, Node* currentNode, float gap, bool isAligned) {
  requireBoth(lastNode, currentNode);
  Vec2 last = lastNode->getPosition();
  // Meant for nodes anchored in the middle: widths of 40 and 60 with a gap of 5 put the positions
  // 20 + 30 + 5 = 55 apart.
  currentNode->setPosition(last.x + (scaledWidth(*lastNode) + scaledWidth(*currentNode)) / 2 + gap,
                           isAligned ? last.y : currentNode->getPosition().y);
}

void distributeChildrenHorizontally(Node* container) {
  if (!container) return;
  std::vector<Node*> row = visibleChildren(*container);
  // Three children in a width of 300 go to 0, 150 and 300. These are positions, not edges, so
  // outer children anchored in the middle reach half over the sides. A single child goes to the
  // middle, which also avoids dividing by 0.
  for (size_t i = 0; i < row.size(); ++i)
    setX(*row[i], container->getWidth() * (row.size() == 1 ? 0.5f : float(i) / float(row.size() - 1)));
}

void distributeChildrenVertically(Node* container) {
  if (!container) return;
  std::vector<Node*> column = visibleChildren(*container);
  // The first child is at the bottom, since y grows upwards.
  for (size_t i = 0; i < column.size(); ++i)
    column[i]->setPosition(column[i]->getPosition().x,
                           container->getHeight() * (column.size() == 1 ? 0.5f : float(i) / float(column.size() - 1)));
}

void moveAllChildrenByOffset(Node* container, float dx, float dy, const Names& excluded) {
  if (!container) return;
  for (Node* child : visibleChildren(*container, excluded)) child->setPosition(child->getPosition() + Vec2{dx, dy});
}

// Returns the box in the node's own coordinates, or an empty one if no child counts. The node must
// not be null.
Rect getNodeVisibleRect(const Node* node, const Names& excluded) {
  std::vector<Node*> children = visibleChildren(*node, excluded);
  if (children.empty()) return {};
  // Starts from the first child and not from 0, or the box would stretch to the origin when the
  // children lie away from it.
  float left = leftEdge(*children[0]), right = left, low = lowEdge(*children[0]), top = low;
  for (const Node* child : children) {
    left = std::min(left, leftEdge(*child));
    right = std::max(right, rightEdge(*child));
    low = std::min(low, lowEdge(*child));
    top = std::max(top, topEdge(*child));
  }
  return {left, low, right - left, top - low};
}

Vec2 getNodeVisibleRectCenter(const Node* node, const Names& excluded) {
  Rect box = getNodeVisibleRect(node, excluded);
  return box.middle();
}

void autoCenteredHorizontally(Node* container, const Names& excluded) {
  if (!container) return;
  // The excluded children must be left out of both the measuring and the moving, or the rest would
  // end up off the middle.
  float dx = container->getWidth() / 2 - getNodeVisibleRectCenter(container, excluded).x;
  moveAllChildrenByOffset(container, dx, 0, excluded);
}

void autoCenteredVertically(Node* container) {
  if (!container) return;
  moveAllChildrenByOffset(container, 0, container->getHeight() / 2 - getNodeVisibleRectCenter(container).y);
}

void autoRightJustified(Node* container) {
  if (!container) return;
  moveAllChildrenByOffset(container, container->getWidth() - getNodeVisibleRect(container).right(), 0);
}

void addToWithAnchorPoint(Node* container, const Ref<Node>& child, std::optional<float> anchorX,
                          std::optional<float> anchorY) {
  if (!container || !child) return;
  container->addChild(child);
  Vec2 own = child->getAnchorPoint();
  // An axis without a value keeps the child's own anchor. The anchor must be set before the child
  // is placed by it.
  child->setAnchorPoint({anchorX.value_or(own.x), anchorY.value_or(own.y)});
  placeAtAnchor(*container, *child);
}

void changeToWithAnchorPoint(Node* container, Node* child, std::optional<Vec2> anchor) {
  if (!container || !child) return;
  child->changeParent(container);
  if (anchor) child->setAnchorPoint(*anchor);
  placeAtAnchor(*container, *child);
}

Vec2 keepInside(Vec2 centre, Size size, Size room) {
  auto keep = [](float middle, float length, float most) {
    // A piece 100 long in a room of 400 may have its middle from 50 to 350, so 380 becomes 350. A
    // piece as long as the room or longer is centred; `std::clamp` must not get a lower bound
    // above the upper one.
    return length >= most ? most / 2 : std::clamp(middle, length / 2, most - length / 2);
  };
  return {keep(centre.x, size.width, room.width), keep(centre.y, size.height, room.height)};
}

Size getViewSizeForOffset() {
  Size window = Stage::getWindowSize();
  Insets insets = Stage::getSafeInsets();
  // What the window has beyond the design size, so it is negative for a smaller window. A window
  // 1400 wide with insets of 44 on both sides leaves 1400 - 88 - 1136 = 176.
  return {window.width - insets.left - insets.right - kDesignSize.width, window.height - kDesignSize.height};
}

void scaleWidgetByWidth(Node* node, float numerator, float denominator, const ScaleBounds& bounds) {
  if (!node || denominator == 0) return;
  float scale = numerator / denominator;
  if (bounds.min) scale = std::max(scale, *bounds.min);
  // Applied last, so the upper bound wins if the two conflict.
  if (bounds.max) scale = std::min(scale, *bounds.max);
  node->setScale(scale);
}

void autoScaleWidgetByWidth(Node* node, std::optional<float> width, const ScaleBounds& bounds) {
  if (!node) return;
  if (!width && node->getParent()) width = node->getParent()->getWidth();
  // Divides by the width before scaling, so calling it again gives the same result.
  if (width) scaleWidgetByWidth(node, *width, node->getWidth(), bounds);
}

void autoShrinkContainerByWidth(Node* container, float gap) {
  if (!container) return;
  autoArrangeChildrenHorizontally(container, gap);
  // Scaling works around the anchor. A row that is too wide must hang over both sides equally to
  // shrink into a container anchored in its middle.
  if (container->getAnchorPoint().x == 0.5f) autoCenteredHorizontally(container);
  // Children 250 wide in a container of 200 give 0.8. With no visible child the measured width is
  // 0, and the scale stays as it is.
  scaleWidgetByWidth(container, container->getWidth(), getNodeVisibleRect(container).width, {.max = 1});
}

void autoShrinkRichText(RichText* text, std::optional<float> width, std::optional<float> height) {
  if (!text || (!width && !height)) return;
  // The text must be laid out before its size can be read.
  text->renderContent();
  float factor = 1;
  if (width && text->getWidth() > 0) factor = std::min(factor, *width / text->getWidth());
  if (height && text->getHeight() > 0) factor = std::min(factor, *height / text->getHeight());
  if (factor < 1) text->setScale(factor);
}

void autoWrapRichText(Node* container, const Ref<RichText>& text, float anchorY) {
  if (!container || !text) return;
  // Laid out without a limit first, to learn the natural width. If that is too wide, a second pass
  // wraps it at the container's width, and the text then starts at the left edge instead of being
  // centred.
  text->renderContent();
  bool isWrapped = container->getWidth() < text->getWidth();
  if (isWrapped) text->renderContent(container->getWidth());
  addToWithAnchorPoint(container, text, isWrapped ? 0.f : 0.5f, anchorY);
}

void autoAdjustTipsPanel(Node* container, std::optional<std::string_view> text, bool isSingleLine) {
  auto* label = container ? dynamic_cast<Text*>(container->findDescendant("label_tips")) : nullptr;
  if (!label) return;
  // The wrapping width and the text must be set before the background is measured by the label
  // below.
  if (!isSingleLine) label->setTextArea({container->getWidth(), 0});
  if (text) label->setString(*text);
  Node* background = container->findDescendant("img_bg");
  if (!background) return;
  if (isSingleLine)
    setContentWidth(background, container->getWidth() + label->getWidth());
  else
    setContentHeight(background, container->getHeight() + label->getHeight());
}

void addToCenterWithAutoScale(Node* container, const Ref<Node>& child, bool isFilling) {
  if (!container || !child) return;
  container->addChild(child);
  child->setPosition(container->getWidth() / 2, container->getHeight() / 2);
  Size size = child->getContentSize();
  // Without a size there is nothing to divide by; the child is still added, at its own scale.
  if (size.width == 0 || size.height == 0) return;
  float across = container->getWidth() / size.width, up = container->getHeight() / size.height;
  // A child of 100 by 100 in a container of 200 by 100 gets scale 1 to fit inside, or 2 to cover
  // it.
  child->setScale(isFilling ? std::max(across, up) : std::min(across, up));
}

void dressWithLayout(Node* node, std::string_view layout) {
  if (!node) return;
  Ref<Node> model = Layouts::load(layout);
  // A copy of the list that holds references: moving the parts to the node below changes the
  // model's own list during the loop.
  std::vector<Ref<Node>> parts = model->getChildren();
  // A child with the first part's name shows that the node is already dressed, so a second call
  // adds nothing.
  if (parts.empty() || node->getChildByName(parts[0]->getName())) return;
  Size size = node->getWidth() > 0 ? node->getContentSize() : model->getContentSize();
  // Must happen while the parts are still children of the model, as it moves and resizes the
  // root's children.
  resizeWithParts(model.get(), size);
  node->setContentSize(size);
  node->setCascade(true);
  // Three parts get -3, -2 and -1: they keep their order and lie behind children with a z order of
  // 0 or more.
  int z = -static_cast<int>(parts.size());
  for (const Ref<Node>& part : parts) {
    part->changeParent(node);
    part->setZOrder(z++);
  }
}

void resizeWithParts(Node* root, Size size) {
  if (!root) return;
  // Taken before the root gets its new size, or the growth would be 0.
  Size growth{size.width - root->getWidth(), size.height - root->getHeight()};
  root->setContentSize(size);
  for (const Ref<Node>& part : root->getChildren()) {
    const Value& ref = part->getUserValue("ref");
    // "ref" is the share of the growth by which a part moves. If the root grows by 100, a part
    // with 0.5 moves by 50, and one with 1 keeps its distance from the right edge.
    part->setPosition(part->getPosition() + Vec2{growth.width * static_cast<float>(ref[0].asNumber()),
                                                 growth.height * static_cast<float>(ref[1].asNumber())});
    // Parts whose name begins with "frame" also take on the full growth, so their margins to the
    // root stay the same.
    if (part->getName().starts_with("frame")) resizeWidgetByDelta(part.get(), growth.width, growth.height);
  }
}

void resizeWidgetByDelta(Node* node, float widthDelta, float heightDelta) {
  if (node) node->setContentSize({node->getWidth() + widthDelta, node->getHeight() + heightDelta});
}

void setContentWidth(Node* node, float width) {
  if (node) node->setContentSize({width, node->getHeight()});
}

void setContentHeight(Node* node, float height) {
  if (node) node->setContentSize({node->getWidth(), height});
}

void capitalizeTheFirstLetter(Text* first, Text* rest, std::string_view text, size_t upperCharCount, float gap) {
  // Counts characters, not bytes, so a letter of several bytes isn't cut apart.
  if (first) first->setString(utf8Substring(text, 0, upperCharCount));
  if (rest) rest->setString(utf8Substring(text, upperCharCount));
  // A first byte of 0x80 or more begins a character outside ASCII, such as a Chinese one. The
  // first part then gets the size and height of the rest, so that the text looks like one piece.
  const bool hasCapitals = !text.empty() && static_cast<unsigned char>(text[0]) < 0x80;
  if (first && rest && !hasCapitals) {
    first->setFontSize(rest->getFontSize());
    first->setPosition(first->getPosition().x, rest->getPosition().y);
  }
  arrangeWidgetsHorizontally({first, gap, rest});
}

void debugColorLayout(Node* container, Color color, float alpha) {
  if (!container) return;
  auto layer = make<Panel>(container->getContentSize());
  layer->setBackgroundColor({color.r, color.g, color.b, alpha});
  layer->setAnchorPoint({0.5f, 0.5f});
  layer->setPosition(container->getWidth() / 2, container->getHeight() / 2);
  // The high z order puts the layer above the other children. Each call adds a further layer.
  container->addChild(layer, 999);
}

}  // namespace GameStyle
