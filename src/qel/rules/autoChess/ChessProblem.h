#pragma once

// Why auto chess says no. Each is also the server's result code, and the key of its text.
enum class ChessProblem {
  kNone = 0,
  // At the table.
  kNoSuchCard = 51901,
  kTooFewCoins,
  kSlotsFull,
  kLastCard,
  kShopLocked,
  kTopLevel,
  kFirstStage,
  kNothingFielded,
  // Of a run.
  kNotInRun = 51910,
  kInRun,
  kNoRunLeft,
  kNoFlopLeft,
  // Of the collection.
  kWrongMaterials = 51920,
  kNoFreeCopy,
  kSlotClosed,
  // Of a match.
  kInMatch = 51930,
  kNoMatch,
  kWrongPool,
  kRoundOver,
  kSeasonOver,
};
