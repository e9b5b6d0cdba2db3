#pragma once

#include "qel/assets/roles/AutoChessCard.h"
#include "qel/base/text/HeroAttrTypeConfig.h"

// Pictures and texts of a card at a given quality, for the screens of the collection.
namespace CardFigures {

// Returns the card's picture with its power. It also shows the number of copies if `amount` isn't 0.
Ref<AutoChessCard> createCard(std::string_view cardId, int quality, int64_t amount = 0);

// Returns the attributes that the card gives, with a colon behind each name. If there are fewer than three, the last
// ones are empty.
std::array<HeroAttrTypeConfig::Shown, 3> getAttributeLines(std::string_view cardId, int quality);
std::string getEffectDesc(std::string_view cardId, int quality);
// Returns the description of the card's effect, with the word "Effect" in front.
std::string getEffectLine(std::string_view cardId, int quality);

}  // namespace CardFigures
