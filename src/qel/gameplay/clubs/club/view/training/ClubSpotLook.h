#pragma once

#include "qel/gameplay/clubs/club/model/ClubTrainSpot.h"

class Injectable;
class Node;

// A training spot on a copy of "asset/ui/clubPracticeMyOwn", the player's own or another member's.
namespace ClubSpotLook {

inline constexpr const char* kLayout = "asset/ui/clubPracticeMyOwn";

// Shows one of "diamondLock", "levelLock", "empty" and "busy".
void showOnly(Node* cell, std::string_view look);
// Empty, or with its hero hitting the training box.
void showSpot(Node* cell, const ClubTrainSpot& spot);
void playExpGain(Node* cell);

// "You boosted ...", of a boost's answer.
void tellOneBoost(const Injectable& screen, const Value& answer);
void tellManyBoosts(const Injectable& screen, const Value& answer);

}  // namespace ClubSpotLook
