#pragma once

#include "qel/gameplay/clubs/club/model/ClubTrainSpot.h"

class Injectable;
class Node;

// Shows a training spot on a copy of "asset/ui/clubPracticeMyOwn". It may be the player's own or another member's.
namespace ClubSpotLook {

inline constexpr const char* kLayout = "asset/ui/clubPracticeMyOwn";

// Shows one of the parts "diamondLock", "levelLock", "empty" and "busy", and hides the others.
void showOnly(Node* cell, std::string_view look);
// Shows an open spot: either empty, or with its hero, who hits the training box.
void showSpot(Node* cell, const ClubTrainSpot& spot);
void playExpGain(Node* cell);

// Tell the player about the boosts that the server's answer describes.
void tellOneBoost(const Injectable& screen, const Value& answer);
void tellManyBoosts(const Injectable& screen, const Value& answer);

}  // namespace ClubSpotLook
