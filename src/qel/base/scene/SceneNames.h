#pragma once

#include <string_view>

// True for scenes in which the player fights. No screen or popup may open there by itself.
inline bool isBattleScene(std::string_view sceneName) {
  return sceneName == "battleScene" || sceneName == "ladderBattleScene";
}
