#pragma once

#include "qel/rules/effects/AttrSum.h"

enum class SectType { kCatalog = 1, kManner, kMind, kPosture };
enum class SectLockType { kLock, kCanUnLock, kUnLock };

// Why the catalog or an art can't be raised now. Each is also the server's result code, and the key of its text.
enum class SectProblem {
  kNone = 0,
  kAtTop = 51220,
  kCatalogTooLow,
  kPosturesTooLow,
  kResting,
};

// The next step for the catalog or for an art.
struct SectStep {
  enum Kind { kUnlock, kLevel, kQuality, kExam };

  Kind kind = kLevel;
  SectProblem problem = SectProblem::kNone;
  // What the player must have reached besides, such as {"LEVEL": 15}.
  Value condition;
  Value costs;
  // The record of "SectExam" if the step is an exam, otherwise "".
  std::string examId;
};

// The catalog opens the arts: six postures, three minds and the manner. All of them help every hero. `sect` is the
// player's part of that name. An id is `kCatalogId` or one of "SectArt".
namespace SectRules {

inline constexpr std::string_view kCatalogId = "Catalog";
inline constexpr int kLevelsOfAQuality = 5;

const Value& getCatalogConfig();
const Value& getArtConfig(std::string_view artId);
SectType getType(std::string_view id);
// Returns the ids of the catalog and then of all arts.
std::vector<std::string> listIds();

// Returns the costs of the step from that level. `costList` is a list of {`id`, `amount`: a list by level}.
Value getCostsAt(const Value& costList, int level);
// Returns the entry of a list for a level (from 1), or the last one for higher levels. Returns `Value()` at level 0.
const Value& getEntryAt(const Value& list, int level);

int getLevel(const Value& sect, std::string_view id);
// Returns the sum of the levels of the catalog and of all arts.
int getProgress(const Value& sect);
// Returns the level of the catalog that opens an art.
int findOpeningLevel(std::string_view artId);
SectStep planStep(const Value& sect, std::string_view id, int64_t nowSeconds);

AttrSum getArtAttributes(std::string_view artId, int level, int quality);

}  // namespace SectRules
