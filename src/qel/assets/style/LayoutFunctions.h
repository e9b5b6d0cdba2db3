#pragma once

#include <initializer_list>
#include <optional>
#include <string_view>
#include <type_traits>
#include <vector>

#include "engine/Geometry.h"
#include "foundation/Ref.h"

class Node;
class RichText;
class Text;

// These functions put a screen's parts in order after they were filled, since texts change their length with the
// language, and rows with the data. Nearly all of them do nothing if a node is null. Gaps are in points; hidden
// children take no room.
namespace GameStyle {

// Part of a row: a node, or a gap.
struct RowEntry {
  RowEntry(Node* node) : node(node), isGap(false) {}
  template <class T>
  RowEntry(const Ref<T>& node) : RowEntry(node.get()) {}
  template <class T, std::enable_if_t<std::is_arithmetic_v<T>, int> = 0>
  RowEntry(T gap) : gap(static_cast<float>(gap)), isGap(true) {}

  Node* node = nullptr;
  float gap = 0;
  bool isGap;
};
// `arrangeWidgetsHorizontally({label, 10, icon})`: the first node stays where it is, and the others follow it to the
// right. A null node ends the row.
void arrangeWidgetsHorizontally(std::initializer_list<RowEntry> row);
// The first node stays where it is, and the others follow to its left.
void arrangeWidgetsHorizontallyRTL(std::initializer_list<RowEntry> row);

using Names = std::vector<std::string_view>;

// Arrange the visible children as a row. The first one stays where it is.
void autoArrangeWidgetsHorizontally(Node* container, float gap = 0);
void autoArrangeChildrenHorizontally(Node* container, float gap = 0, const Names& excluded = {});
// Like `autoArrangeWidgetsHorizontally`, but the last child stays where it is.
void autoArrangeWidgetsHorizontallyRTL(Node* container, float gap = 0);
// Puts a node to the right of another one, or to its left if `isReversed`; if `isAligned`, also at the same height.
// Both must be anchored at their left edge, or at their right one if reversed. Throws if a node is null.
void autoRankUI(const Node* lastNode, Node* currentNode, float gap, bool isAligned = false, bool isReversed = false);
// Puts a node to the right of another one. Both must be anchored at their centre. Throws if a node is null.
void autoRankUICenterAnchor(const Node* lastNode, Node* currentNode, float gap, bool isAligned = false);
// Distribute the visible children evenly: the first one at 0, the last one at the container's full length. A single
// child stands in the middle.
void distributeChildrenHorizontally(Node* container);
void distributeChildrenVertically(Node* container);

void moveAllChildrenByOffset(Node* container, float dx, float dy, const Names& excluded = {});
// Returns the smallest box around the visible children, in the node's coordinates.
Rect getNodeVisibleRect(const Node* node, const Names& excluded = {});
Vec2 getNodeVisibleRectCenter(const Node* node, const Names& excluded = {});
// Move all visible children together, to the middle of the container or to its right edge.
void autoCenteredHorizontally(Node* container, const Names& excluded = {});
void autoCenteredVertically(Node* container);
void autoRightJustified(Node* container);

// Put a child at the point of the container that the child's anchor names, such as the middle for 0.5. A given anchor
// becomes the child's own. The first function adds a new child, the second one takes it from another parent.
void addToWithAnchorPoint(Node* container, const Ref<Node>& child, std::optional<float> anchorX = {},
                          std::optional<float> anchorY = {});
void changeToWithAnchorPoint(Node* container, Node* child, std::optional<Vec2> anchor = {});

// Returns the point next to `centre` around which something of this size lies wholly inside the room. If it is larger
// than the room, that is the room's middle.
Vec2 keepInside(Vec2 centre, Size size, Size room);

// Returns how much larger the usable screen is than the design's 1136 x 640.
Size getViewSizeForOffset();

struct ScaleBounds {
  std::optional<float> min, max;
};
void scaleWidgetByWidth(Node* node, float numerator, float denominator, const ScaleBounds& bounds = {});
// Scales the node to the width; without one, to its parent's width. The node may also grow, unless `bounds` forbids it.
void autoScaleWidgetByWidth(Node* node, std::optional<float> width = {}, const ScaleBounds& bounds = {});
// Arranges the visible children as a row, and shrinks the container if the row is wider.
void autoShrinkContainerByWidth(Node* container, float gap = 0);
// Shrinks the text until it fits. A text that fits keeps its scale, even one to which an earlier call has shrunk it.
void autoShrinkRichText(RichText* text, std::optional<float> width, std::optional<float> height = {});
// Adds a rich text to the container: centred on one line if it fits, else wrapped and aligned to the left.
void autoWrapRichText(Node* container, const Ref<RichText>& text, float anchorY = 0.5f);
// Fits a panel's background "img_bg" to its text "label_tips": it becomes as high as the panel and the text together,
// or as wide if `isSingleLine`.
void autoAdjustTipsPanel(Node* container, std::optional<std::string_view> text = {}, bool isSingleLine = false);
// Adds the child in the middle of the container, as large as fits. If `isFilling`, it covers all of the container.
void addToCenterWithAutoScale(Node* container, const Ref<Node>& child, bool isFilling = false);

// Gives an empty node the parts of a layout, behind what the node holds. The node keeps its own size, if it has one. A
// node that has a child with the name of the first part stays as it is.
void dressWithLayout(Node* node, std::string_view layout);
// Resizes a layout's root with its direct children: each child keeps its distance to the place that its `ref` names,
// and children named "frame..." grow with the root.
void resizeWithParts(Node* root, Size size);
void resizeWidgetByDelta(Node* node, float widthDelta, float heightDelta);
inline void resizeWidgetByDeltaHeight(Node* node, float delta) { resizeWidgetByDelta(node, 0, delta); }
void setContentWidth(Node* node, float width);
void setContentHeight(Node* node, float height);

// Writes a text whose first characters stand in a label of their own, as a rule a larger one. In a script without
// capitals, all characters are as large as the rest.
void capitalizeTheFirstLetter(Text* first, Text* rest, std::string_view text, size_t upperCharCount = 1, float gap = 0);

// Fills a node's area with a colour, to see how large it is while a screen is being drawn.
void debugColorLayout(Node* container, Color color = {255, 0, 255}, float alpha = 127);

}  // namespace GameStyle
