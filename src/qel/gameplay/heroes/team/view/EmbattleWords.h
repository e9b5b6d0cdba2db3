#pragma once

// Keys of the embattle screen's texts, for modes that have words of their own.
struct EmbattleWords {
  // Saving or fighting with an empty board; taking the last hero off it.
  const char *empty = "Team_Empty", *lastHero = "Team_TEXT_5";
  // Dragging a hero from the list who is on the board already; without one that counts as a tap.
  const char* fielded = nullptr;
  const char* fight = "Team_Fight";
};
