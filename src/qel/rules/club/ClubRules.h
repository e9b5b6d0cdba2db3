#pragma once

#include <string_view>

#include "foundation/Value.h"

enum class ClubPosition { kNone = 0, kProprieter = 1, kDeputyProprieter = 2, kElite = 3, kMember = 4 };

// Who gets in: only the invited; whoever meets the limits and is accepted; whoever meets them, at once.
enum class ClubAuditType { kClose = 1, kLimitCondition = 2, kFreeOpen = 3 };

enum class ClubRight {
  // Accept, refuse, invite, send the recruit line.
  kRecruit,
  // The audit rule, welcome, slogan, mail and the recommended donation.
  kRun,
  // Give positions, remove members.
  kManage,
  // The announcement, name and emblem.
  kRepresent,
};

// Each is also the key of the text that the player sees.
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

// The point whose level is the club's own.
inline constexpr std::string_view kLevelPoint = "Club_Contribute_1";
inline constexpr std::string_view kTrainingPoint = "Club_Train_1", kBoostPoint = "Club_Train_2";
inline constexpr int kAnnouncementLength = 50;
// After the three presets.
inline constexpr int kOwnWelcome = 4;

bool may(ClubPosition position, ClubRight right);
// Whether he may remove the other, or give him a position.
bool mayManage(ClubPosition own, ClubPosition other);
bool mayGive(ClubPosition own, ClubPosition given);

// What no name may have: a backslash, or white space other than one blank between two words.
bool hasUnfitLetter(std::string_view name);
// `threshold` is {type, level, combat}.
bool meetsLimits(const Value& threshold, int64_t level, int64_t combat);

// From that level of a row of "ClubTechnologyPoint" to the next.
int64_t getNeededExp(const Value& point, int level);
// 0 is for all, 1 for paying members.
inline bool isDonationOpen(int memberLimit, int memberLevel) { return memberLimit == 0 || memberLevel > 0; }

// Of a trainee, before the club's point.
int64_t getExpPerMinute(int playerLevel);
// He can gain no more until the player rises; nor can one whom special items have taken beyond the player.
inline bool hasFullExp(int level, int64_t exp, int64_t neededExp, int playerLevel) {
  return level > playerLevel || (level == playerLevel && exp >= neededExp);
}

}  // namespace ClubRules
