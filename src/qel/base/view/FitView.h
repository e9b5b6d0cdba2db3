#pragma once

class Node;
struct LayoutFrame;

// Gives a view its place on the screen. A full-screen layout takes all of the safe area: its parts keep
// their distance to the middle, or to the side that their `ref` names. A smaller view goes to the middle.
void fitView(Node& view, const LayoutFrame& frame);
// A list in the middle of a full-screen layout that is to reach as far as the screen does.
void widenWithWindow(Node& list);
void heightenWithWindow(Node& list);
