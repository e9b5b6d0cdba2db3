#pragma once

#include <string>

#include "foundation/Callback.h"
#include "foundation/Value.h"
#include "qel/rules/wof/WOFCell.h"
#include "qel/utils/toast/ToastEvent.h"

class BagSystem;
class Node;
class Text;

// Return a position such as "(3,4)".
std::string WOFGetFormatTextByLogic(double logicX, double logicY);
std::string WOFGetFormatTextByLogicExt(WOFCell logic);
// Returns a time such as "1d 01:01:01". Without days the text begins with the space.
std::string WOFGetTimeText(double seconds);
// Returns a time such as "00:01:30".
std::string WOFGetClockText(int64_t seconds);

// Returns the whole seconds until a time of the server, or a negative number once it has passed.
int64_t WOFGetSecondsLeft(int64_t endMs);
// Calls `tick` at once and then each second, until it returns false or the node leaves the stage. Replaces the node's
// last `tick`.
void WOFRunEverySecond(Node* node, Callback<bool()> tick);
void WOFStopEverySecond(Node* node);
void WOFStartCountdown(Text* label, int64_t endMs);

// Shows a text with or without markup in the middle of a place, wrapped at its width. Replaces what was there.
void WOFFillText(Node* place, std::string_view text, float fontSize, Color color);
// Shows what is held and needed beside each item's picture, on "icon_rect_1", "count_text_1" and so on. Returns true if
// the bag holds all costs.
bool WOFFillCosts(Node* slots, const Value& costs, const BagSystem& bag);
// Returns a short toast, for refusals that need no time to read.
ToastEvent WOFShortTip(std::string_view text);
