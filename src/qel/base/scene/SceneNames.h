#pragma once

#include <string_view>

// True for scenes in which the player fights. Rewards and invitations don't pop up there.
inline bool isBattleScene(std::string_view sceneName) {
  return sceneName == "battleScene" || sceneName == "ladderBattleScene";
}
