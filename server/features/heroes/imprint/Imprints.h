#pragma once

#include "qel/rules/teamGrowth/ImprintRules.h"
#include "server/core/Record.h"

// The player's "schoolImprint": {`schools`, `bag`, `expBag`}. Pieces are given through `Payout`, as
// {`code`: a record of "NewSignetPiece", `amount`, `level` (1 if absent)}.
namespace Imprints {

enum Refusals {
  kSlotClosed = 51201,
  kWrongPiece,
  kNoSuchPiece,
  kSlotTaken,
  kAtTop,
  kChordTooLow,
  kLevelTooLow,
};

int64_t getRoom(const Record& player);
// With a uid of its own; it lies nowhere yet.
SignetRecord makePiece(Record& player, std::string_view pieceId, int level);
void putIntoBag(Record& player, const SignetRecord& piece);
// From either bag. Refuses a uid that lies in none.
SignetRecord takeFromBag(Record& player, std::string_view uid);

// The `schools` with all that follows from the player's level and from their pieces: what is open, and the chords.
Value completeSchools(Value schools, int playerLevel);
void renew(Record& player);

}  // namespace Imprints
