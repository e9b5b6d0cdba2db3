#pragma once

#include <string>
#include <string_view>

// How a group's bubbles come: as listed, shuffled, or as one group out of several.
namespace ProposalEnemyAppearType {
inline constexpr std::string_view normal = "normal", random = "random", randomGroup = "randomGroup";
}

namespace ProposalRewardType {
inline constexpr std::string_view time = "time", score = "score";
}

namespace ProposalConfig {

inline constexpr const char* kSpawnArea = "role_btn.spawnArea";

// The bubble's template in the game's view.
inline std::string ProposalEnemyNode(std::string_view bubbleId) { return "clone_" + std::string(bubbleId); }

}  // namespace ProposalConfig
