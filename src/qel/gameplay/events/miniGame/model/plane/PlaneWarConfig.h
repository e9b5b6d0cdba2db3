#pragma once

#include <algorithm>
#include <string_view>

enum class PlaneMemberType { kPlayer, kEnemyPlane, kEnemyButtle, kPlayerButtle };
// Straight, curving, shooting, armoured, the boss; and what can be gathered.
enum class PlaneEnemyType { kNone, kPlane1, kPlane2, kPlane3, kPlane4, kPlane5, kBomb, kGold, kDiamond, kPiece };

namespace PlaneActionType {
inline constexpr std::string_view kMove = "MOVE", kBezier = "BEZIER";
}

namespace PlaneWarConfig {

// What bullets hit, and what ends the run at a touch.
inline bool isPlaneEnemy(PlaneEnemyType type) {
  return type >= PlaneEnemyType::kPlane1 && type <= PlaneEnemyType::kPlane5;
}

// From the column `Type` of "MiniPlaneEnemy".
inline PlaneEnemyType toEnemyType(std::string_view word) {
  constexpr std::string_view kWords[] = {"",       "PLANE1", "PLANE2", "PLANE3",  "PLANE4",
                                         "PLANE5", "BOMB",   "GOLD",   "DIAMOND", "PIECE"};
  const auto found = std::ranges::find(kWords, word);
  return static_cast<PlaneEnemyType>(found == std::end(kWords) ? 0 : found - kWords);
}

}  // namespace PlaneWarConfig
