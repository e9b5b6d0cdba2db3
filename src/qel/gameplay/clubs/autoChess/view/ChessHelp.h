#pragma once

class AutoChessSystem;
class Injectable;

// The help and the leaderboard, which both the entrance and the screen of a run offer.
namespace ChessHelp {

void showRanking(Injectable& screen, AutoChessSystem& system);
void showGameRules(const Injectable& screen);
void showPictureRules(const Injectable& screen);

}  // namespace ChessHelp
