#pragma once

#include "engine/Geometry.h"
#include "foundation/Callback.h"

class BaseSceneMediator;
class Node;
struct LayoutFrame;

// Places a view in the frame. A full-screen layout takes all of the safe area: its parts keep their distance to the
// middle, or to the side that their `ref` names. So does a view without a layout. A smaller layout is centred, unless
// `takesAll` is true.
void fitView(Node& view, const LayoutFrame& frame, bool takesAll = false);
// Returns a function that fits a view of the scene to the window, and then calls `adjustLayout` of the view's mediator.
// The function also runs by itself whenever the window takes another shape.
Callback<void()> fitWithWindow(BaseSceneMediator& scene, Node& view, bool takesAll = false);
// Fits a page, which is a view inside a full screen, to that screen, now and whenever the window takes another shape.
void fitWithScreen(Node& page, Node& screen);

// Calls `grow` with how much larger the safe area is than the design (1136 x 640), and later with how much it has grown
// or shrunk. For nodes of a full-screen layout that stretch, or move by more than their `ref` says.
void growWithWindow(Node& node, Callback<void(Size more)> grow);
// Moves the node by a share of what `growWithWindow` gives: {0.5, 0} is half of the additional width.
void moveWithWindow(Node& node, Vec2 shares);
// Make a list in the middle of a full-screen layout wider, or higher, by what `growWithWindow` gives.
void widenWithWindow(Node& list);
void heightenWithWindow(Node& list);
// Keeps the picture large enough to cover the window. A full screen's picture "bg" doesn't need it.
void keepCovering(Node& picture);
// Keeps the node's origin in the lower left corner of the window, wherever its parent stands.
void keepInCorner(Node& node);
// Lets the part grow and shrink by as much as its parent, whenever the window takes another shape.
void growWithParent(Node& part);
