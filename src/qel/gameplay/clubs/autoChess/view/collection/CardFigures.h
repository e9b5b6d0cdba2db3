#pragma once

#include "qel/assets/roles/AutoChessCard.h"
#include "qel/base/text/HeroAttrTypeConfig.h"

// What the collection's screens tell of a card at a quality.
namespace CardFigures {

// With its power, and the number of copies if one is given.
Ref<AutoChessCard> createCard(std::string_view cardId, int quality, int64_t amount = 0);

// One for each effect of its `ChessData`, the name with its colon; empty for one that is missing.
std::array<HeroAttrTypeConfig::Shown, 3> getAttributeLines(std::string_view cardId, int quality);
std::string getEffectDesc(std::string_view cardId, int quality);
// "Effect：..."
std::string getEffectLine(std::string_view cardId, int quality);

}  // namespace CardFigures
