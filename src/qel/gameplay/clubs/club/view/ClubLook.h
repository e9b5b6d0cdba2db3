#pragma once

#include <string>

#include "foundation/Value.h"

class ClubAuditCondiRecord;
class ClubPlayerRecord;
class Injectable;
class Node;
class ViewPart;
struct ClubCard;

// What several of the club's screens show or say alike.
namespace ClubLook {

std::string getLevelText(int level);
std::string getMembersText(int count, int most);

void showEmblem(Node* place, const std::string& icon);
// On a copy of "asset/ui/club/card".
void showCard(Node* node, const ClubCard& card);

std::string getRuleKind(const ClubAuditCondiRecord& rule);
// "[Lv.30,Power 5000]"; empty for a closed club.
std::string getRuleLimits(const ClubAuditCondiRecord& rule);
// What a player without a club can do about this one.
std::string getJoinCaption(const ClubCard& card);

// A head that opens the player's card, unless the rid is empty; it fills the place.
void showHead(ViewPart& screen, Node* place, const std::string& rid, const std::string& headId,
              const std::string& frameId);
// On a copy of "asset/ui/club/person": head, name, level and combat.
void showPerson(ViewPart& screen, Node* node, const ClubPlayerRecord& player, bool opensCard = true);
// "Online" in green, or how long he has been away in the label's own colour.
void showPresence(Node* row, const ClubPlayerRecord& player);

// Plain words, whoever typed them, as the markup of a question.
std::string toQuestion(std::string_view text);
// The club's warning popup.
void askFirst(const Injectable& screen, const std::string& markup, Callback<void()> onConfirmed);

// Replaces what the place holds; centred, and wrapped at its width.
void showRichText(Node* place, const std::string& markup);
// In a rank of two clubs: blue for the own one, red for the rival.
constexpr std::string_view getSideSign(bool isOwn) {
  return isOwn ? "img_shetuanduijue_paimibg_lan.png" : "img_shetuanduijue_paimibg_hong.png";
}
// A record of "Reward" as small icons, so far apart, from the left edge of the place.
void showRewardIcons(ViewPart& screen, Node* place, std::string_view rewardId, float step);
// A tap on any node, also inside a list.
void onTap(Node* node, Callback<void()> callback);

}  // namespace ClubLook
