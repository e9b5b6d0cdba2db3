#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "foundation/Value.h"

// The player has a team for each kind of play. The table "TeamType" says what a team may hold.
namespace TeamType {
inline constexpr std::string_view kMain = "1", kArena = "2", kTower = "4", kElite = "5", kGold = "6", kExp = "7",
                                  kFood = "8", kTemporary = "9", kFriendPvp = "10", kClubBoss = "12", kAdventure = "13",
                                  kAdventure2Star = "14", kAdventure3Star = "15", kStageActivity = "17",
                                  kAdSchoolNanHai = "20", kAdSchoolBeiQing = "21", kAdSchoolXiJing = "22",
                                  kAdSchoolDongFang = "23", kClubWar = "24", kPeakBattle = "25";
}  // namespace TeamType

// Rules for team data: {`waves`: for each wave a map of position to hero id, `sub`: a map of seat to hero id}.
namespace TeamRules {

inline constexpr int kLastPosition = 9;
// Returns the battle position of the substitute in a seat.
inline constexpr int getSeatPosition(int seat) { return kLastPosition + seat; }
// Returns the effect target for the row of a position: "FRONT", "BACK", or "" for a substitute.
std::string_view BattlePosEffects(int position);

struct Member {
  std::string heroId;
  int position = 0;
  // The hero's wave from 1, or 0 for a substitute.
  int wave = 0;
};
// Returns the members wave by wave, then the substitutes. `waves` may also be the map of a single wave.
std::vector<Member> getMembers(const Value& team);

// What a team of one type may hold.
struct Limits {
  std::string matrixId;
  int battleField = 0, maxHeroNumber = 0, maxStoolNum = 0, waves = 1;
  // The school of which all heroes must be, or "" if there is no such rule.
  std::string school;

  bool admits(std::string_view heroId) const;
};
std::optional<Limits> getLimits(std::string_view teamType);
// Returns team data with the first of these heroes whom the limits allow, tanks in front.
Value lineUp(const std::vector<std::string>& strongestFirst, const Limits& limits);

// The buff that a team earns by the sects of its heroes.
struct SchoolBuff {
  // The number of the buff in "School_BuffTip", from 1.
  int index = 0;
  // The sect, if the buff is for many heroes of one sect.
  std::string sectType;

  const Value& getConfig() const;
};
// Returns the best buff that some heroes earn, or std::nullopt. `sectTypes` are the heroes' sects in the order of their
// positions; an entry "" stands for no hero.
std::optional<SchoolBuff> parseTeamActive(const std::vector<std::string>& sectTypes);
// Returns the sects of the first wave and of the substitutes.
std::vector<std::string> getSectTypes(const Value& team);

}  // namespace TeamRules
