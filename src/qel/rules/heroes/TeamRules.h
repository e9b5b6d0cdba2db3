#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "foundation/Value.h"

// The player keeps a team for each kind of play. The table "TeamType" says what each may hold.
namespace TeamType {
inline constexpr std::string_view kMain = "1", kArena = "2", kTower = "4", kElite = "5", kGold = "6", kExp = "7",
                                  kFood = "8", kTemporary = "9", kFriendPvp = "10", kClubBoss = "12", kAdventure = "13",
                                  kAdventure2Star = "14", kAdventure3Star = "15", kStageActivity = "17",
                                  kAdSchoolNanHai = "20", kAdSchoolBeiQing = "21", kAdSchoolXiJing = "22",
                                  kAdSchoolDongFang = "23", kClubWar = "24", kPeakBattle = "25";
}  // namespace TeamType

// Team data are {`waves`: for each wave, position to hero id; `sub`: seat to hero id}.
namespace TeamRules {

inline constexpr int kLastPosition = 9;
// The battle position of a substitute.
inline constexpr int getSeatPosition(int seat) { return kLastPosition + seat; }
// The effect target that reaches who stands there: "FRONT", "BACK", or none.
std::string_view BattlePosEffects(int position);

struct Member {
  std::string heroId;
  int position = 0;
  // From 1; 0 for a substitute.
  int wave = 0;
};
// Wave by wave, then the substitutes. A single map may stand in place of the list of waves.
std::vector<Member> getMembers(const Value& team);

// What a team of one type may hold.
struct Limits {
  std::string matrixId;
  int battleField = 0, maxHeroNumber = 0, maxStoolNum = 0, waves = 1;
  // Empty: heroes of any school.
  std::string school;

  bool admits(std::string_view heroId) const;
};
std::optional<Limits> getLimits(std::string_view teamType);
// Team data from the first of these heroes that fit, with the tanks in front.
Value lineUp(const std::vector<std::string>& strongestFirst, const Limits& limits);

// What the sects of a line-up earn.
struct SchoolBuff {
  // In "School_BuffTip", from 1.
  int index = 0;
  // Of a buff for many of one sect.
  std::string sectType;

  const Value& getConfig() const;
};
// The sect types by position; an empty text where nobody stands.
std::optional<SchoolBuff> parseTeamActive(const std::vector<std::string>& sectTypes);
// Of the first wave and the substitutes.
std::vector<std::string> getSectTypes(const Value& team);

}  // namespace TeamRules
