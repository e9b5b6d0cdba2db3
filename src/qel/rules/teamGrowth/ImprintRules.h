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

  // `id` is its record of "NewSignetPiece".
  std::string uid, id, signetPieceType;
  int level = 1;
  // Gathered towards the next level.
  int64_t currExp = 0;
};

// Each school is a book of six slots, and each slot takes pieces of one type. A piece helps all heroes, and grows by
// eating others. When all six reach a level, the book has a chord, which raises them all.
namespace ImprintRules {

const Value& getPieceConfig(std::string_view pieceId);
int getMaxLevel(std::string_view pieceId);
// From that level to the next; at the top, what the last step took.
int64_t getNextExp(std::string_view pieceId, int level);
int64_t getNextGold(std::string_view pieceId, int level);
// When it is eaten at that level, without what it has gathered.
int64_t getProducedExp(std::string_view pieceId, int level);
inline int64_t getYield(const SignetRecord& piece) { return getProducedExp(piece.id, piece.level) + piece.currExp; }
// Too good to be eaten without asking: from that level on, or of a kind that is hard to get.
bool isAlert(int level);
bool isRare(const SignetRecord& piece);

struct Preview {
  int64_t chosenExp = 0, gold = 0;
  int level = 1;
  int64_t expLeft = 0;
};
Preview previewStrengthening(std::string_view pieceId, int level, int64_t curExp, std::span<const SignetRecord> eaten);

// `school` is a record of "NewSignetMain"; `slots` are its `schoolSignetSlots`, by "Slot1" to "Slot6".
std::string toSlotKey(int position);
int findChord(const Value& school, const Value& slots);
double getResonanceRate(const Value& school, int chord);

// For the awakening after that many.
int getAwakePlayerLevel(int awakeLevel);
const Value& getAwakeConfig(const Value& school, int awakeLevel);
// As a list of {`id`, `amount`}.
Value getAwakeCosts(const Value& school, int awakeLevel);

}  // namespace ImprintRules
