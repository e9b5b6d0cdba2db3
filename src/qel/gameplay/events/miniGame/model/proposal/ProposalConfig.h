#pragma once

#include <string>
#include <string_view>

// How the bubbles of a group come: as listed, shuffled, or those of one group that is picked from several.
namespace ProposalEnemyAppearType {
inline constexpr std::string_view normal = "normal", random = "random", randomGroup = "randomGroup";
}

namespace ProposalRewardType {
inline constexpr std::string_view time = "time", score = "score";
}

namespace ProposalConfig {

inline constexpr const char* kSpawnArea = "role_btn.spawnArea";

// Returns the name of the bubble's template in the game's view.
inline std::string ProposalEnemyNode(std::string_view bubbleId) { return "clone_" + std::string(bubbleId); }

}  // namespace ProposalConfig
