#pragma once

#include <algorithm>
#include <string_view>

enum class PlaneMemberType { kPlayer, kEnemyPlane, kEnemyButtle, kPlayerButtle };
// Planes that fly straight, fly curves, shoot, or are armoured, and the boss; then the bomb and the pick-ups.
enum class PlaneEnemyType { kNone, kPlane1, kPlane2, kPlane3, kPlane4, kPlane5, kBomb, kGold, kDiamond, kPiece };

namespace PlaneActionType {
inline constexpr std::string_view kMove = "MOVE", kBezier = "BEZIER";
}

namespace PlaneWarConfig {

// True for planes. Bullets hit them, and the run ends if one touches the player.
inline bool isPlaneEnemy(PlaneEnemyType type) {
  return type >= PlaneEnemyType::kPlane1 && type <= PlaneEnemyType::kPlane5;
}

// Returns the type for a word in the column `Type` of "MiniPlaneEnemy"; `kNone` for an unknown one.
inline PlaneEnemyType toEnemyType(std::string_view word) {
  constexpr std::string_view kWords[] = {"",       "PLANE1", "PLANE2", "PLANE3",  "PLANE4",
                                         "PLANE5", "BOMB",   "GOLD",   "DIAMOND", "PIECE"};
  const auto found = std::ranges::find(kWords, word);
  return static_cast<PlaneEnemyType>(found == std::end(kWords) ? 0 : found - kWords);
}

}  // namespace PlaneWarConfig
