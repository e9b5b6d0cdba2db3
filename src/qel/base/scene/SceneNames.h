#pragma once

#include <string_view>

// The scenes in which the player fights, and nothing else may open by itself.
inline bool isBattleScene(std::string_view sceneName) {
  return sceneName == "battleScene" || sceneName == "ladderBattleScene";
}
