#pragma once

// Keys of the embattle screen's texts, for modes that have words of their own.
struct EmbattleWords {
  // `empty` is shown when the player saves or fights with an empty board, `lastHero` when they take the last hero off a
  // board.
  const char *empty = "Team_Empty", *lastHero = "Team_TEXT_5";
  // Shown when the player drags a hero from the list who is on the board already. If it is null, that counts as a tap.
  const char* fielded = nullptr;
  const char* fight = "Team_Fight";
};
