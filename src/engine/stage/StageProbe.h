#pragma once

#include <string>
#include <string_view>

#include "engine/nodes/Node.h"

// For tests and messages: what stands on the stage, and what a player's finger does with it.
namespace StageProbe {

// The tree as text, a line a node: kind, name, text, place on the screen, and what is unusual about it.
std::string describe(const Node& root);
// What is written on the node itself, without its pictures and markup.
std::string textOf(const Node& node);

// By names along the way from that node; nothing when there is none. A list that stands on a node of the layout
// is looked through: "main.list.0".
Node* findBelow(const Node& root, std::string_view path);

// From the running scene down, or from the notification node: the path's first name may lie anywhere.
// Throws when there is no such node; the message says how far the path leads and what is there.
Node& find(std::string_view path);

// A tap in the middle of the node, after scrolling there. Throws when a player couldn't do it: the node is
// hidden or outside the window, or something else would take the touch; the message says what.
void tap(std::string_view path);
void tap(Node& node);
void tapAt(Vec2 point);
// From one place to another in that time, stepping the stage.
void drag(Vec2 from, Vec2 to, double seconds = 0.3);

}  // namespace StageProbe
