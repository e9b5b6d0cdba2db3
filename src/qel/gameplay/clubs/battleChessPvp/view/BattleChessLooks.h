#pragma once

#include "qel/assets/roles/AutoChessCard.h"

// What the screens of battle chess share: the looks of cards, grades and players.
namespace BattleChessLooks {

// Returns the picture of a card of "AutoChessPVPLib", with its name in the colour of its level.
Ref<AutoChessCard> createCard(std::string_view chessId);

const Value& getGrade(const Value& gradeId);
std::string getGradeName(const Value& gradeId);

// Returns the player's entry in the `infos` of a match, or `Value()` if the player isn't in it.
const Value& findInfo(const Value& infos, std::string_view rid);
void showHead(Node* holder, const Value& info, float scale);

}  // namespace BattleChessLooks
