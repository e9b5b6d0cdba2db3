#pragma once

#include <string>

#include "foundation/Callback.h"
#include "foundation/Value.h"
#include "qel/rules/wof/WOFCell.h"
#include "qel/utils/toast/ToastEvent.h"

class BagSystem;
class Node;
class Text;

// "(3,4)"
std::string WOFGetFormatTextByLogic(double logicX, double logicY);
std::string WOFGetFormatTextByLogicExt(WOFCell logic);
// "1d 01:01:01"; the space also stands without days.
std::string WOFGetTimeText(double seconds);
// "00:01:30"
std::string WOFGetClockText(int64_t seconds);

// Whole seconds until a time of the server; below 0 once it has passed.
int64_t WOFGetSecondsLeft(int64_t endMs);
// At once and then each second, until it gives false or the node leaves the stage. In place of the node's last one.
void WOFRunEverySecond(Node* node, Callback<bool()> tick);
void WOFStopEverySecond(Node* node);
void WOFStartCountdown(Text* label, int64_t endMs);

// Markup or plain text in the middle of a place, wrapped at its width; in place of what was there.
void WOFFillText(Node* place, std::string_view text, float fontSize, Color color);
// "UP_NEED_COUNT" beside each item's picture, on "icon_rect_1", "count_text_1" and so on. Gives whether all are held.
bool WOFFillCosts(Node* slots, const Value& costs, const BagSystem& bag);
// For refusals that need no time to read.
ToastEvent WOFShortTip(std::string_view text);
