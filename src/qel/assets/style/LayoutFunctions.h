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

// Screens come from layouts with fixed places, but texts change their length with the language and rows
// change with the data: these functions put things in order after they were filled. Nothing happens when
// a node is missing. Gaps are in points; hidden children take no room.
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
// `arrangeWidgetsHorizontally({label, 10, icon})`: the first node stays, the others follow it to the right.
// A missing node ends the row.
void arrangeWidgetsHorizontally(std::initializer_list<RowEntry> row);
// The first node stays, the others follow to its left.
void arrangeWidgetsHorizontallyRTL(std::initializer_list<RowEntry> row);

using Names = std::vector<std::string_view>;

// The visible children as a row; the first one stays.
void autoArrangeWidgetsHorizontally(Node* container, float gap = 0);
void autoArrangeChildrenHorizontally(Node* container, float gap = 0, const Names& excluded = {});
// The last one stays; the row still reads from left to right.
void autoArrangeWidgetsHorizontallyRTL(Node* container, float gap = 0);
// Puts a node behind another (before it when reversed). Both share a left (right) anchor.
void autoRankUI(const Node* lastNode, Node* currentNode, float gap, bool isAligned = false, bool isReversed = false);
// The same for nodes anchored at their centre.
void autoRankUICenterAnchor(const Node* lastNode, Node* currentNode, float gap, bool isAligned = false);
// From edge to edge of the container, the first child at 0 and the last at its full length.
void distributeChildrenHorizontally(Node* container);
void distributeChildrenVertically(Node* container);

void moveAllChildrenByOffset(Node* container, float dx, float dy, const Names& excluded = {});
// The smallest box around the visible children, in the node's space.
Rect getNodeVisibleRect(const Node* node, const Names& excluded = {});
Vec2 getNodeVisibleRectCenter(const Node* node, const Names& excluded = {});
// Move the visible children together.
void autoCenteredHorizontally(Node* container, const Names& excluded = {});
void autoCenteredVertically(Node* container);
void autoRightJustified(Node* container);

// At the container's point of the anchor, which also becomes the child's own; without one the child's
// anchor counts. The first adds a new child, the second takes it from another parent.
void addToWithAnchorPoint(Node* container, const Ref<Node>& child, std::optional<float> anchorX = {},
                          std::optional<float> anchorY = {});
void changeToWithAnchorPoint(Node* container, Node* child, std::optional<Vec2> anchor = {});

// The middle of something that shall stand around there, wholly inside the room; at its middle when it is larger.
Vec2 keepInside(Vec2 centre, Size size, Size room);

// How much larger the usable screen is than the design's 1136 x 640.
Size getViewSizeForOffset();

struct ScaleBounds {
  std::optional<float> min, max;
};
void scaleWidgetByWidth(Node* node, float numerator, float denominator, const ScaleBounds& bounds = {});
// Scales to the width, or to the parent's; up too, unless bounded.
void autoScaleWidgetByWidth(Node* node, std::optional<float> width = {}, const ScaleBounds& bounds = {});
// The row of visible children, made smaller as a whole when it is wider than the container.
void autoShrinkContainerByWidth(Node* container, float gap = 0);
// Never enlarges, and never undoes an earlier shrink.
void autoShrinkRichText(RichText* text, std::optional<float> width, std::optional<float> height = {});
// Centred on one line when it fits, else wrapped and aligned to the left.
void autoWrapRichText(Node* container, const Ref<RichText>& text, float anchorY = 0.5f);
// A panel with "label_tips" and "img_bg": the background takes the text's size plus the panel's own.
void autoAdjustTipsPanel(Node* container, std::optional<std::string_view> text = {}, bool isSingleLine = false);
// At the centre, as large as fits, or covering it all when `isFilling`.
void addToCenterWithAutoScale(Node* container, const Ref<Node>& child, bool isFilling = false);

// Gives an empty node the parts of a layout, behind what it holds, and in its own size if it has one. A node
// that has the parts already (by the name of the first one) stays as it is.
void dressWithLayout(Node* node, std::string_view layout);
// A layout's root with its direct children: each keeps its distance to the place that its `ref` names, and
// those named "frame..." grow along.
void resizeWithParts(Node* root, Size size);
void resizeWidgetByDelta(Node* node, float widthDelta, float heightDelta);
inline void resizeWidgetByDeltaHeight(Node* node, float delta) { resizeWidgetByDelta(node, 0, delta); }
void setContentWidth(Node* node, float width);
void setContentHeight(Node* node, float height);

// A text whose first characters stand in a label of their own, larger as a rule. In a script without
// capitals all are as large as the rest.
void capitalizeTheFirstLetter(Text* first, Text* rest, std::string_view text, size_t upperCharCount = 1, float gap = 0);

// Shows how large a node is, while a screen is being drawn.
void debugColorLayout(Node* container, Color color = {255, 0, 255}, float alpha = 127);

}  // namespace GameStyle
