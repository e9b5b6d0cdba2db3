#pragma once

#include "qel/assets/roles/AutoChessCard.h"

// What the screens of battle chess share.
namespace BattleChessLooks {

// Of "AutoChessPVPLib", with its name in the colour of its level.
Ref<AutoChessCard> createCard(std::string_view chessId);

const Value& getGrade(const Value& gradeId);
std::string getGradeName(const Value& gradeId);

// Of a match's `infos`; nothing for a stranger.
const Value& findInfo(const Value& infos, std::string_view rid);
void showHead(Node* holder, const Value& info, float scale);

}  // namespace BattleChessLooks
