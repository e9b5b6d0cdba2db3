#pragma once

#include <string>

#include "engine/nodes/Node.h"
#include "qel/assets/roles/AutoChessCard.h"
#include "qel/rules/autoChess/ChessCard.h"
#include "qel/rules/autoChess/ChessProblem.h"

class Injectable;

// Returns a card's picture as it is shown in play, gold or in the colour of its star, with its combat. Touches also
// reach what lies beneath it.
Ref<AutoChessCard> createAutoChessCardByGold(std::string_view cardId, bool isGold);
inline Ref<AutoChessCard> createChessFace(const ChessCard& card) {
  return createAutoChessCardByGold(card.getId(), card.getGold());
}

std::string getChessHeroName(std::string_view cardId);
std::string getChessSectName(std::string_view sect);
std::string getChessTypeName(std::string_view type);

// Returns true if there is no problem. Otherwise tells the player what it is.
bool tellChessProblem(const Injectable& screen, ChessProblem problem);
// Calls `act` when the player taps the node. Unlike a button, the node doesn't change its look.
void onChessTap(Injectable& owner, Node* node, Callback<void()> act);
