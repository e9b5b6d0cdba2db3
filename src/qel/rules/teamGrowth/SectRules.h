#pragma once

#include "qel/rules/effects/AttrSum.h"

enum class SectType { kCatalog = 1, kManner, kMind, kPosture };
enum class SectLockType { kLock, kCanUnLock, kUnLock };

// Each is also the server's refusal, and the key of its text.
enum class SectProblem {
  kNone = 0,
  kAtTop = 51220,
  kCatalogTooLow,
  kPosturesTooLow,
  kResting,
};

// What comes next for the catalog or for an art.
struct SectStep {
  enum Kind { kUnlock, kLevel, kQuality, kExam };

  Kind kind = kLevel;
  SectProblem problem = SectProblem::kNone;
  // What the player must have reached besides: {"LEVEL": 15}.
  Value condition;
  Value costs;
  // Of "SectExam".
  std::string examId;
};

// The catalog opens the arts: six postures, three minds and the manner. All of them help every hero. `sect` is that
// part of the player; an id is `kCatalogId` or one of "SectArt".
namespace SectRules {

inline constexpr std::string_view kCatalogId = "Catalog";
inline constexpr int kLevelsOfAQuality = 5;

const Value& getCatalogConfig();
const Value& getArtConfig(std::string_view artId);
SectType getType(std::string_view id);
// The catalog, then the arts.
std::vector<std::string> listIds();

// Of a list of {`id`, `amount`: a list by level}, what the step from that level takes.
Value getCostsAt(const Value& costList, int level);
// The entry of a list by level, or its last; nothing at level 0.
const Value& getEntryAt(const Value& list, int level);

int getLevel(const Value& sect, std::string_view id);
// The sum of all levels.
int getProgress(const Value& sect);
// The catalog's level that opens an art.
int findOpeningLevel(std::string_view artId);
SectStep planStep(const Value& sect, std::string_view id, int64_t nowSeconds);

AttrSum getArtAttributes(std::string_view artId, int level, int quality);

}  // namespace SectRules
