#pragma once

#include <string>

#include "foundation/Value.h"
#include "qel/rules/attributes/HeroAttributeType.h"

// What composing uses up: the copy that rises, a second one of that card, and any card of its star.
enum class ComposeMaterialType { kSelectId = 1, kSameId, kSameStar };

// The cards that a player keeps: their copies rise in quality, and those on the card table help his heroes.
namespace CardLibraryRules {

inline constexpr int maxQuality = 5;

// The card's `ChessData` together, with the quality as their level.
AttrValues getAttributes(std::string_view cardId, int quality);
int64_t getPower(const AttrValues& attributes);
inline int64_t getPower(std::string_view cardId, int quality) { return getPower(getAttributes(cardId, quality)); }

// The quality that this material must have, for a copy to reach `targetQuality`.
int getMaterialQuality(ComposeMaterialType type, int targetQuality);
bool isMaterial(ComposeMaterialType type, std::string_view materialId, int materialQuality, std::string_view cardId,
                int targetQuality);

}  // namespace CardLibraryRules
