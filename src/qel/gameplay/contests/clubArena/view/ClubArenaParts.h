#pragma once

#include <string>

#include "foundation/Callback.h"
#include "qel/rules/club/ClubArenaRules.h"

class Injectable;
class Node;

// Parts that several screens of the club arena share.
namespace ClubArenaParts {

// Returns the rank as a number, or "Unranked" if it is below 1.
std::string describeRank(int64_t rank);
// Returns a server's name, such as "[Server 1]". An empty id means the player's own server.
std::string describeServer(const Injectable& screen, const std::string& secId);
// Shows the rank on a node that has "medal" for the first three ranks and "txt_rank" for all others.
void showRankMark(Node* row, int64_t rank);
// Opens the card of a player, with their team in that theme.
void onClickRankCellPanel(const Injectable& screen, const std::string& rid, const std::string& themeId);

std::string getChestPicture(int stage);
// Shows one kind of the time reward on a node with "icon" and "txt_amount".
void showTimeReward(Node* cell, const ClubArenaRules::TimeReward& amounts, size_t kind);

// Like `ui::onTap`, but with the sound of opening.
void onTap(Injectable& screen, Node* control, Callback<void()> act);

}  // namespace ClubArenaParts
