#pragma once

#include "engine/Geometry.h"
#include "foundation/Callback.h"

class BaseSceneMediator;
class Node;
struct LayoutFrame;

// Gives a view its place on the screen. A full-screen layout takes all of the safe area: its parts keep
// their distance to the middle, or to the side that their `ref` names. A smaller view goes to the middle, unless
// it is to take all of it, too.
void fitView(Node& view, const LayoutFrame& frame, bool takesAll = false);
// Gives what fits a view of the scene, and whatever its mediator places, to the window. It also runs by itself
// whenever the window takes another shape.
Callback<void()> fitWithWindow(BaseSceneMediator& scene, Node& view, bool takesAll = false);
// The same for a page that takes all of a full screen.
void fitWithScreen(Node& page, Node& screen);

// Tells how much larger than the design the safe area is, and later how much it grows or shrinks: for what a
// full-screen layout stretches or moves by more than its `ref` says.
void growWithWindow(Node& node, Callback<void(Size more)> grow);
// By these shares of what the window has more than the design.
void moveWithWindow(Node& node, Vec2 shares);
// A list in the middle of a full-screen layout that is to reach as far as the screen does.
void widenWithWindow(Node& list);
void heightenWithWindow(Node& list);
// A picture that covers the window, whatever shape that takes; those that `adjustLayout` covers need it not.
void keepCovering(Node& picture);
// What counts from the window's lower left corner, wherever its parent stands.
void keepInCorner(Node& node);
// By as much as its parent, when that is fitted to the window.
void growWithParent(Node& part);
