#pragma once

#include <string>

#include "foundation/Value.h"
#include "qel/rules/attributes/HeroAttributeType.h"

// The cards that composing uses up: the copy whose quality rises, a second copy of the same card, and any card with the
// same star.
enum class ComposeMaterialType { kSelectId = 1, kSameId, kSameStar };

// The cards that a player keeps. Their copies can rise in quality, and those on the card table strengthen the player's
// heroes.
namespace CardLibraryRules {

inline constexpr int maxQuality = 5;

// Returns the attributes that the card gives: the sum of the effects in its column `ChessData`, at the level `quality`.
AttrValues getAttributes(std::string_view cardId, int quality);
int64_t getPower(const AttrValues& attributes);
inline int64_t getPower(std::string_view cardId, int quality) { return getPower(getAttributes(cardId, quality)); }

// Returns the quality that a material of this type must have to raise a copy to `targetQuality`.
int getMaterialQuality(ComposeMaterialType type, int targetQuality);
bool isMaterial(ComposeMaterialType type, std::string_view materialId, int materialQuality, std::string_view cardId,
                int targetQuality);

}  // namespace CardLibraryRules
