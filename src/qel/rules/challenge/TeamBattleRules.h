#pragma once

#include <vector>

#include "database/DataReader.h"

enum class TBInviteType { kFriend = 1, kClub = 2 };
enum class TBInviteAction { kInvite = 1, kCancel = 2 };
// The state of the reward box that a player gets for finishing a whole run.
enum class TBBoxState { kNotYet = 0, kWaiting = 1, kTaken = 2 };

namespace TeamBattleRules {

inline constexpr int kSlots = 4;
inline constexpr int kResetPush = 1401, kTeamChangePush = 1402, kInvitePush = 1403;
// The result code for a request about a team that no longer exists.
inline constexpr int kTeamEnded = 13182;

inline int getRunLength() { return DataReader::getConfigValue("TeamBattleChallengeTimes").asInt32(); }

// Returns a formation of these heroes. Those of the saved formation keep their places; the others take free ones, tanks
// in front.
Value completeFormation(const Value& saved, std::vector<std::string> heroIds);

}  // namespace TeamBattleRules
