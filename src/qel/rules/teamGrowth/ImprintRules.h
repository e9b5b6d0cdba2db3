#pragma once

#include <span>
#include <string>

#include "foundation/Value.h"

inline constexpr int kSLOTMAXNUM = 6;

enum class SchoolLockState { kLock = 1, kUnLock };
enum class ImprintPointState { kLock = 1, kCanInlay, kHasInlay };

// One signet piece that the player has, in a bag or in a slot.
struct SignetRecord {
  static constexpr std::string_view kExpType = "EXP";

  static SignetRecord fromServer(const Value& data);
  Value toServer() const;
  bool isExp() const { return signetPieceType == kExpType; }

  // `id` is the piece's record of "NewSignetPiece".
  std::string uid, id, signetPieceType;
  int level = 1;
  // The experience gathered towards the next level.
  int64_t currExp = 0;
};

// Each school has a book of six slots, and each slot takes pieces of one type. A piece helps all heroes, and rises by
// eating other pieces. When the pieces of all six slots reach a certain level, the book has a chord, which strengthens
// them.
namespace ImprintRules {

const Value& getPieceConfig(std::string_view pieceId);
int getMaxLevel(std::string_view pieceId);
// Returns the experience that a piece needs from that level to the next, or at the top what the last step took.
int64_t getNextExp(std::string_view pieceId, int level);
int64_t getNextGold(std::string_view pieceId, int level);
// Returns the experience that a piece gives when it is eaten at that level, without what the piece has gathered itself.
int64_t getProducedExp(std::string_view pieceId, int level);
// Returns the experience that a piece gives when it is eaten, with what it has gathered.
inline int64_t getYield(const SignetRecord& piece) { return getProducedExp(piece.id, piece.level) + piece.currExp; }
// These two tell whether a piece is so good that the player must be asked before it is eaten: `isAlert` by its level,
// `isRare` by its kind.
bool isAlert(int level);
bool isRare(const SignetRecord& piece);

struct Preview {
  int64_t chosenExp = 0, gold = 0;
  int level = 1;
  int64_t expLeft = 0;
};
Preview previewStrengthening(std::string_view pieceId, int level, int64_t curExp, std::span<const SignetRecord> eaten);

// Returns the key of a slot, "Slot1" to "Slot6". Positions count from 1.
std::string toSlotKey(int position);
// Returns the level of the chord that the pieces in the slots make, or 0 if they make none. `school` is a record of
// "NewSignetMain", `slots` the `schoolSignetSlots` of the player's book.
int findChord(const Value& school, const Value& slots);
double getResonanceRate(const Value& school, int chord);

// Returns the player's level that a school's next awakening needs, after `awakeLevel` awakenings, or 0 after the last.
int getAwakePlayerLevel(int awakeLevel);
const Value& getAwakeConfig(const Value& school, int awakeLevel);
// Returns the costs of a school's next awakening as a list of {`id`, `amount`}, which is empty after the last.
Value getAwakeCosts(const Value& school, int awakeLevel);

}  // namespace ImprintRules
