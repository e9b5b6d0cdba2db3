#pragma once

#include <string>
#include <string_view>

#include "engine/Geometry.h"

class Node;
struct StageOptions;

// Where frames go and input comes from: a window, memory, or nowhere. Only the stage opens and draws it.
namespace RenderBack {

// False, and a log line, when no window can be opened; frames then go into memory.
bool open(const StageOptions& options);
void close();
// False on a stage that nobody looks at.
bool isSeen();

// Hands what happened since the last call to the stage: `Stage::touchByHand`, `key`, `type`, `tellLifeEvent`,
// and `end` when the player closes the window.
void pumpEvents();
// One above the other; either may be missing. Copies only what differs from the last frame to the screen.
void draw(Node* scene, Node* notification);
// True while the last frame still wants a finer one, though no node changed: pictures that came to rest
// are drawn sharper. The stage then draws once more.
bool wantsFrame();
// What was given to the last `draw`, as it looks now, as a PNG: also when frames go nowhere. False, and a
// log line, when it can't be written.
bool savePicture(const std::string& path);

// The input method, beside the box that is typed into.
void startTyping(const Rect& worldBox);
void stopTyping();
void copyToClipboard(std::string_view text);

}  // namespace RenderBack
