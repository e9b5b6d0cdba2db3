#pragma once

// Why auto chess refuses something. Each is also the server's result code, and the key of its text.
enum class ChessProblem {
  kNone = 0,
  // Problems with a move at the table.
  kNoSuchCard = 51901,
  kTooFewCoins,
  kSlotsFull,
  kLastCard,
  kShopLocked,
  kTopLevel,
  kFirstStage,
  kNothingFielded,
  // Problems with a run.
  kNotInRun = 51910,
  kInRun,
  kNoRunLeft,
  kNoFlopLeft,
  // Problems with the collection of cards.
  kWrongMaterials = 51920,
  kNoFreeCopy,
  kSlotClosed,
  // Problems with a match.
  kInMatch = 51930,
  kNoMatch,
  kWrongPool,
  kRoundOver,
  kSeasonOver,
};
