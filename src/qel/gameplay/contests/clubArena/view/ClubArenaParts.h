#pragma once

#include <string>

#include "foundation/Callback.h"
#include "qel/rules/club/ClubArenaRules.h"

class Injectable;
class Node;

// What several screens of the club arena show alike.
namespace ClubArenaParts {

// The number, or "Unranked".
std::string describeRank(int64_t rank);
// "[Server 1]"; of the player's own server for an empty id.
std::string describeServer(const Injectable& screen, const std::string& secId);
// The node has "medal" for the first three and "txt_rank" for all others.
void showRankMark(Node* row, int64_t rank);
// Opens the card of a rival or of a rank row, with his team of that theme.
void onClickRankCellPanel(const Injectable& screen, const std::string& rid, const std::string& themeId);

std::string getChestPicture(int stage);
// One kind of the time reward, on a node with "icon" and "txt_amount".
void showTimeReward(Node* cell, const ClubArenaRules::TimeReward& amounts, size_t kind);

// With the sound of opening.
void onTap(Injectable& screen, Node* control, Callback<void()> act);

}  // namespace ClubArenaParts
