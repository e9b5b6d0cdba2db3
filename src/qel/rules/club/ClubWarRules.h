#pragma once

#include <string>

#include "foundation/Callback.h"
#include "foundation/Value.h"

// What game and server must agree on about the club war. Its map is the table "ClubBattleFort".
namespace ClubWarRules {

inline constexpr std::string_view kRed = "Red", kBlue = "Blue";
inline constexpr std::string_view kBusinessType = "CLUBBATTLE";
inline constexpr size_t kSeats = 3;

// Result codes. Each is also the key of the text that the player sees.
enum Refusal : int {
  kFoughtForAnother = 52110,
  kFallen,
  kNoTeam,
  kNotInBase,
  kOutOfReach,
  kNoSeat,
  kDefenderGone,
  kTooFewActions,
};

enum Push : int { kOpened = 4002, kScore, kFell, kSeatChanged, kFight, kHealth, kAlive };

// Returns the record of "ClubBattle".
const Value& getConfig();
inline std::string_view getRival(std::string_view side) { return side == kRed ? kBlue : kRed; }
std::string getBase(std::string_view side);

// Returns the side that has somebody in a fort, or "" if nobody is there.
using HolderOf = Callback<std::string_view(std::string_view fortId)>;
// True if the fort lies next to the side's base, or next to a fort that the side holds. Always false for a base.
bool isInReach(std::string_view fortId, std::string_view side, const HolderOf& holderOf);

}  // namespace ClubWarRules
