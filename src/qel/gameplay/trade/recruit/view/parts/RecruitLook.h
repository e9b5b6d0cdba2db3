#pragma once

#include <string>
#include <vector>

#include "engine/nodes/Node.h"

class Clip;
class Injectable;
class RecruitPool;
struct DrawPrice;

// Small pieces that the screens of recruiting share.
namespace RecruitLook {

// The light that goes with a `ColorType`; and that light for all below the node whose names begin with "light".
Color getLight(int quality);
void tintLights(Node* node, int quality);
// It stays on its last frame.
Clip* playOnce(Node* place, std::string_view clipName, int zOrder = 0);
// Also spreads the drawing of large pictures over several frames.
void fadeInAfter(Node* node, float seconds);

const Value& getHero(std::string_view heroId);
std::string getModelId(std::string_view heroId);
// Pictures of some whom the gate may bring, as "DrawCard_ScrollHeroList" names them.
std::vector<std::string> listCrowdHeads();
// As high as the place.
void showPortrait(Node* place, std::string_view heroId);
// In the middle of the place: the mark of his rarity, and his name.
void showHeroName(Node* place, std::string_view heroId, float fontSize = 30);
// In a row in the middle of the place, each as high as it.
void showStars(Node* place, int stars);
// 0.015 is "1.5%".
std::string toPercent(double share);

// What a draw takes, or that it is free, on a copy of "asset/ui/recruit/cost".
struct PriceLook {
  std::string text;
  Color color = {};
  float pictureHeight = 34;
};
void showPrice(Node* line, const DrawPrice& price, const PriceLook& look);
// "X10" in the pool's coupons, else "280".
std::string formatPrice(const RecruitPool& pool, const DrawPrice& price);
// A copy of "asset/ui/recruit/check".
void showChecked(Node* row, bool isChecked);

// Tells the player what he lacks.
bool canPay(const Injectable& screen, const Value& costs);
// Several draws at a time for diamonds: the player is asked before, until he has told not to.
bool spendsDiamonds(const RecruitPool& pool, const Value& costs);
// What a tip needs to know of a pool whose coupons are to be topped up, or which takes no coupons now.
Value makeTipData(const RecruitPool& pool, Callback<void()> onConfirmed, Callback<void()> onDeclined);

}  // namespace RecruitLook
