#pragma once

class AutoChessSystem;
class Injectable;

// What the entry screen and the ready screen both offer.
namespace ChessHelp {

void showRanking(Injectable& screen, AutoChessSystem& system);
void showGameRules(const Injectable& screen);
void showPictureRules(const Injectable& screen);

}  // namespace ChessHelp
