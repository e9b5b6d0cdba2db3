#pragma once

#include <string>
#include <vector>

#include "engine/nodes/Node.h"

class Clip;
class Injectable;
class RecruitPool;
struct DrawPrice;

// Small parts that the screens of recruiting have in common.
namespace RecruitLook {

// The colour of the light for a `ColorType`. `tintLights` gives it to the node if its name begins with "light", else to
// the nodes below it whose names do.
Color getLight(int quality);
void tintLights(Node* node, int quality);
// Plays a clip once. It then stays on its last frame.
Clip* playOnce(Node* place, std::string_view clipName, int zOrder = 0);
// Fades a node in after some seconds. If several nodes with large pictures follow each other, this also spreads the
// work of drawing them over several frames.
void fadeInAfter(Node* node, float seconds);

const Value& getHero(std::string_view heroId);
std::string getModelId(std::string_view heroId);
// Returns head pictures of heroes whom a draw may bring. "DrawCard_ScrollHeroList" lists them.
std::vector<std::string> listCrowdHeads();
// Puts a hero's portrait into the place, as high as the place.
void showPortrait(Node* place, std::string_view heroId);
// Puts a hero's rarity and name into the middle of the place.
void showHeroName(Node* place, std::string_view heroId, float fontSize = 30);
// Puts a row of stars into the middle of the place. Each is as high as the place.
void showStars(Node* place, int stars);
// Returns a share as text: "1.5%" for 0.015.
std::string toPercent(double share);

// The look of a price: the amount as text, its colour, and the height of the currency's picture in points.
struct PriceLook {
  std::string text;
  Color color = {};
  float pictureHeight = 34;
};
// Shows the price of a draw, or that it is free. `line` is a copy of "asset/ui/recruit/cost".
void showPrice(Node* line, const DrawPrice& price, const PriceLook& look);
// Shows the price of a draw in the child "cost" of `panel`, as `showPrice` does. If `costs` are some coupons and a
// currency for the missing ones, the child "topped_up" shows both instead.
void showToppedUpPrice(const Injectable& screen, Node* panel, const DrawPrice& price, const PriceLook& look,
                       const Value& costs);
// Returns a price in coupons as "X10", and any other as "280".
std::string formatPrice(const RecruitPool& pool, const DrawPrice& price);
// Shows or hides the tick. `row` is a copy of "asset/ui/recruit/check".
void showChecked(Node* row, bool isChecked);

// True if the player can pay. If not, also tells the player what is missing.
bool canPay(const Injectable& screen, const Value& costs);
// True if these costs spend diamonds on several draws at once. Then the player is asked first, unless they have
// switched that off.
bool spendsDiamonds(const RecruitPool& pool, const Value& costs);
// Returns the data for `RecruitHeroTipMediator`: how many coupons the player has for the draw, 0 if they don't use
// coupons, and how many are missing.
Value makeTipData(const RecruitPool& pool, Callback<void()> onConfirmed, Callback<void()> onDeclined);

}  // namespace RecruitLook
