#pragma once

#include "qel/rules/autoChess/ChessProblem.h"
#include "server/core/Call.h"

inline void refuseFor(ChessProblem problem) {
  Parameters::require(problem == ChessProblem::kNone, static_cast<int>(problem));
}
inline void refuseUnless(bool condition, ChessProblem problem) {
  Parameters::require(condition, static_cast<int>(problem));
}

// Returns the index of a card in the shop, the hand or the slots, from the parameter `name`. The place may be empty or
// not exist: the rules of the game refuse that later.
inline size_t readChessPlace(const Parameters& params, std::string_view name) {
  return static_cast<size_t>(params.integer(name, 0, 10'000));
}
