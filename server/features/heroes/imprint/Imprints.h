#pragma once

#include "qel/rules/teamGrowth/ImprintRules.h"
#include "server/core/Record.h"

// The player's imprints, "schoolImprint": {`schools`, `bag`, `expBag`}. Pieces are given through `Payout`, as {`code`:
// a record of "NewSignetPiece", `amount`, `level` (1 if absent)}.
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
// Makes a piece with a new uid. It isn't in any bag yet.
SignetRecord makePiece(Record& player, std::string_view pieceId, int level);
void putIntoBag(Record& player, const SignetRecord& piece);
// Takes a piece out of either bag. Refuses the request if it is in neither.
SignetRecord takeFromBag(Record& player, std::string_view uid);

// Returns the `schools` with all that follows from the player's level and pieces: which slots are open, and the chords
// (`ImprintRules`).
Value completeSchools(Value schools, int playerLevel);
void renew(Record& player);

}  // namespace Imprints
