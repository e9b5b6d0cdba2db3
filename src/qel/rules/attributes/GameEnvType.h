#pragma once

#include <string_view>

// The modes of play. An effect may count in one mode only, so attributes and combat are always computed for a mode.
namespace GameEnvType {
inline constexpr std::string_view kAll = "ALL", kNormal = "NORMAL", kElite = "ELITE", kHard = "HARD",
                                  kAdventure = "ADVENTURE", kActivityStage = "ACTIVITYSTAGE", kArena = "ARENA",
                                  kClubArena = "CLUBARENA", kClubBoss = "CLUBBOSS", kEquipStage = "EQUIPSTAGE",
                                  kExpStage = "EXPSTAGE", kFoodStage = "FOODSTAGE", kGoldStage = "GOLDSTAGE",
                                  kZyv = "ZYV", kMyth = "MYTH", kPeakBattle = "PEAKBATTLE", kSecretStage = "STARSTAGE",
                                  kStagePractice = "STAGEPRACTICE", kTeamBattle = "TEAMBATTLE", kTower = "TOWER",
                                  kWOF = "WOF";
}  // namespace GameEnvType
