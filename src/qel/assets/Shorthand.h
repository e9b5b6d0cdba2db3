#pragma once

#include <string>
#include <string_view>

#include "engine/nodes/Node.h"

class Clip;
class Injectable;
class ViewPart;

// Short forms for what nearly every screen does.
namespace ui {

// Makes any node a button, also inside a list, for as long as the screen lives.
void onTap(Injectable& screen, Node* node, Callback<void()> action, std::string_view sound = {});

void toast(const Injectable& screen, std::string_view textKey, const Value& parameters = {});

// A question to the player. `content` is a text, the other words are keys of texts. With an empty `cancel` there is
// only one button.
struct Question {
  std::string title, content, sure = "Common_OK", cancel = "Common_Cancel";
  bool notMaskClose = false;
  // If set, the question has a box to tick, "Don't ask again". Called before `onConfirmed` if the player has ticked it.
  Callback<void()> silence = {};
};
void ask(Injectable& screen, const Question& question, Callback<void()> onConfirmed);

// Returns a visible copy of a hidden template.
Ref<Node> copyOf(const Node* model, std::string_view name = {});

// Puts the node into the place, with its anchor point in the middle, instead of what was there. A null node only
// empties the place.
void putInto(Node* place, const Ref<Node>& node, float scale = 1);
// Puts a reward's icon into the middle of the place, instead of what was there. Touching the icon tells what it is.
void showReward(ViewPart& screen, Node* place, const Value& reward, float scale = 1);
// Writes rich text from the place's upper left corner, instead of what was there. The letters shrink until the text
// fits, but not below size 13.
void writeInto(Node* place, std::string_view markup, float fontSize = 19, Color color = Color::hex(0xe4ebf8));

// Plays the clip in the middle of the place. Its node has the clip's name. It plays over and over, unless `removeAtEnd`
// is called.
Clip* addClip(Node* place, std::string_view name, int zOrder = 0);

}  // namespace ui
