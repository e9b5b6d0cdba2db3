#pragma once

#include <string_view>

#include "foundation/Value.h"

enum class ClubPosition { kNone = 0, kProprieter = 1, kDeputyProprieter = 2, kElite = 3, kMember = 4 };

// How players get into a club. `kClose`: by invitation only. `kLimitCondition`: if they meet the limits and the club
// accepts them. `kFreeOpen`: at once, if they meet the limits.
enum class ClubAuditType { kClose = 1, kLimitCondition = 2, kFreeOpen = 3 };

enum class ClubRight {
  // Accept, refuse and invite players, and send the recruit line.
  kRecruit,
  // Change the audit rule, the welcome, the slogan and the recommended donation, send mail to the club, and mark forts
  // in the club war.
  kRun,
  // Give positions to members, and remove members.
  kManage,
  // Change the announcement, the name and the emblem.
  kRepresent,
};

// Result codes. Each is also the key of the text that the player sees.
enum ClubResultCode : int {
  GS_CLUB_TOP_LEVEL = 11438,
  GS_CLUB_NOT_IN_ONE = 52001,
  GS_CLUB_IN_ONE_ALREADY,
  GS_CLUB_NO_RIGHT,
  GS_CLUB_FULL,
  GS_CLUB_GONE,
  GS_CLUB_NAME_TAKEN,
  GS_CLUB_BAD_NAME,
  GS_CLUB_BAD_WORDS,
  GS_CLUB_CLOSED,
  GS_CLUB_TOO_WEAK,
  GS_CLUB_JUST_LEFT,
  GS_CLUB_APPLIED_TOO_OFTEN,
  GS_CLUB_TOO_MANY_APPLICANTS,
  GS_CLUB_NO_APPLICATION,
  GS_CLUB_NO_INVITATION,
  GS_CLUB_NO_SUCH_MEMBER,
  GS_CLUB_POSITION_FULL,
  GS_CLUB_HAND_OVER_FIRST,
  GS_CLUB_NONE_OPEN,
  GS_CLUB_SPOT_CLOSED,
  GS_CLUB_HERO_TRAINS,
  GS_CLUB_HERO_FULL,
  GS_CLUB_BOOSTED_ENOUGH,
  GS_CLUB_NOTHING_TO_BOOST,
};

namespace ClubPush {
inline constexpr int kRedPoint = 7400, kPosition = 7401, kChanged = 7402, kAccepted = 7403, kRemoved = 7404;
}

// What game and server must agree on about clubs.
namespace ClubRules {

// The record of "ClubTechnologyPoint" whose level is also the club's level.
inline constexpr std::string_view kLevelPoint = "Club_Contribute_1";
inline constexpr std::string_view kTrainingPoint = "Club_Train_1", kBoostPoint = "Club_Train_2";
inline constexpr int kAnnouncementLength = 50;
// The number of a welcome that the club has written itself. Numbers 1 to 3 are presets.
inline constexpr int kOwnWelcome = 4;

bool may(ClubPosition position, ClubRight right);
// True if a member with the position `own` may remove the other member, or change the other member's position.
bool mayManage(ClubPosition own, ClubPosition other);
// True if a member with the position `own` may give somebody the position `given`: the owner any, a deputy only lower
// ones, everybody else none.
bool mayGive(ClubPosition own, ClubPosition given);

// True if the name has a backslash, or characters that can't be seen other than single blanks between words.
bool hasUnfitLetter(std::string_view name);
// `threshold` is {type, level, combat}.
bool meetsLimits(const Value& threshold, int64_t level, int64_t combat);

// Returns the experience that a row of "ClubTechnologyPoint" needs from that level to the next.
int64_t getNeededExp(const Value& point, int level);
// True if the player may donate. `memberLimit` is 0 for donations that are open to all players, and 1 for those that
// are open only to players with a paid membership.
inline bool isDonationOpen(int memberLimit, int memberLevel) { return memberLimit == 0 || memberLevel > 0; }

// Returns the experience that a hero in the club's training gains each minute, before what the training point adds.
int64_t getExpPerMinute(int playerLevel);
// True if a hero in the club's training can gain no more until the player's level rises. That is also so for heroes
// whom special items have raised above the player's level.
inline bool hasFullExp(int level, int64_t exp, int64_t neededExp, int playerLevel) {
  return level > playerLevel || (level == playerLevel && exp >= neededExp);
}

}  // namespace ClubRules
