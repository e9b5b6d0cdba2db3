#pragma once

#include <string>
#include <string_view>

#include "engine/nodes/Node.h"

class Clip;
class Injectable;
class ViewPart;

// What nearly every screen does, in a line each.
namespace ui {

// Makes any node a button, also inside a list, for as long as the screen lives.
void onTap(Injectable& screen, Node* node, Callback<void()> action, std::string_view sound = {});

void toast(const Injectable& screen, std::string_view textKey, const Value& parameters = {});

// Keys of texts, but for the content; no `cancel`: one button.
struct Question {
  std::string title, content, sure = "Common_OK", cancel = "Common_Cancel";
  bool notMaskClose = false;
  // With it there is a box "don't ask again"; called before the question's answer if he ticked it.
  Callback<void()> silence = {};
};
void ask(Injectable& screen, const Question& question, Callback<void()> onConfirmed);

// A visible copy of a hidden template.
Ref<Node> copyOf(const Node* model, std::string_view name = {});

// In the middle of the place, instead of what was there.
void putInto(Node* place, const Ref<Node>& node, float scale = 1);
// The same for a reward's icon, which tells what it is.
void showReward(ViewPart& screen, Node* place, const Value& reward, float scale = 1);
// Rich text from the place's upper left corner, instead of what was there; smaller until it fits.
void writeInto(Node* place, std::string_view markup, float fontSize = 19, Color color = Color::hex(0xe4ebf8));

// In the middle of the place, under its own name. It plays over and over, unless told `removeAtEnd`.
Clip* addClip(Node* place, std::string_view name, int zOrder = 0);

}  // namespace ui
