#pragma once

#include <string>

#include "engine/nodes/Node.h"
#include "qel/assets/roles/AutoChessCard.h"
#include "qel/rules/autoChess/ChessCard.h"
#include "qel/rules/autoChess/ChessProblem.h"

class Injectable;

// A card as it is played, gold or in the colour of its star, with its combat. It lets touches through.
Ref<AutoChessCard> createAutoChessCardByGold(std::string_view cardId, bool isGold);
inline Ref<AutoChessCard> createChessFace(const ChessCard& card) {
  return createAutoChessCardByGold(card.getId(), card.getGold());
}

std::string getChessHeroName(std::string_view cardId);
std::string getChessSectName(std::string_view sect);
std::string getChessTypeName(std::string_view type);

// Gives whether there is none; otherwise the player is told.
bool tellChessProblem(const Injectable& screen, ChessProblem problem);
// A node that acts when the finger lets go on it, without the look of a button.
void onChessTap(Injectable& owner, Node* node, Callback<void()> act);
