#pragma once

#include <string>
#include <string_view>

// Returns the id in "SkillAnima" for a move in an action of a skill script: "SK_H015_A1_skill1", or with the action if
// that isn't "main", "SK_H023_A1_ZERO_mainT_skill1". A move may name its row itself: "skill1:M002_skill1".
inline std::string animaIdOf(std::string_view script, std::string_view action, std::string_view move) {
  if (const size_t colon = move.find(':'); colon != move.npos) return std::string(move.substr(colon + 1));
  std::string id = std::string(script) + "_";
  if (action != "main") id.append(action).append("_");
  return id.append(move);
}
