#pragma once

#include <string>

#include "foundation/Value.h"

class ClubAuditCondiRecord;
class ClubPlayerRecord;
class Injectable;
class Node;
class ViewPart;
struct ClubCard;

// What several of the club's screens show in the same way.
namespace ClubLook {

std::string getLevelText(int level);
std::string getMembersText(int count, int most);

void showEmblem(Node* place, const std::string& icon);
// Shows a club on a copy of "asset/ui/club/card".
void showCard(Node* node, const ClubCard& card);

std::string getRuleKind(const ClubAuditCondiRecord& rule);
// Returns the limits of a rule, such as "[Lv.30,Power 5000]", or "" for a closed club.
std::string getRuleLimits(const ClubAuditCondiRecord& rule);
// Returns the text of the button with which a player without a club can join or apply to this one, or withdraw.
std::string getJoinCaption(const ClubCard& card);

// Fills the node with a player's head. A tap on it opens the player's card, unless `rid` is empty.
void showHead(ViewPart& screen, Node* place, const std::string& rid, const std::string& headId,
              const std::string& frameId);
// Shows a player's head, name, level and combat on a copy of "asset/ui/club/person".
void showPerson(ViewPart& screen, Node* node, const ClubPlayerRecord& player, bool opensCard = true);
// Shows "Online" in green, or how long the player has been away.
void showPresence(Node* row, const ClubPlayerRecord& player);

// Returns plain text as the markup of a question. It is escaped, since players may have typed it.
std::string toQuestion(std::string_view text);
// Asks the player in the club's warning popup, and calls `onConfirmed` if the player agrees.
void askFirst(const Injectable& screen, const std::string& markup, Callback<void()> onConfirmed);

// Replaces the children of the node by a text, centred and wrapped at the node's width.
void showRichText(Node* place, const std::string& markup);
// Returns the sign for a row in a leaderboard of two clubs: blue for the player's club, red for the rival.
constexpr std::string_view getSideSign(bool isOwn) {
  return isOwn ? "img_shetuanduijue_paimibg_lan.png" : "img_shetuanduijue_paimibg_hong.png";
}
// Shows the rewards of a record of "Reward" as small icons, from the left edge of the node. `step` is the distance
// between them.
void showRewardIcons(ViewPart& screen, Node* place, std::string_view rewardId, float step);
// Calls `callback` when the node is tapped, also if it lies in a list.
void onTap(Node* node, Callback<void()> callback);

}  // namespace ClubLook
