#include "qel/gameplay/clubs/autoChess/view/ChessHelp.h"

#include "qel/base/text/Strings.h"
#include "qel/gameplay/clubs/autoChess/controller/AutoChessSystem.h"
#include "qel/gameplay/shared/boards/SpStageRuleMediator.h"
#include "qel/rules/RankType.h"
#include "qel/utils/qelAudio.h"

void ChessHelp::showRanking(Injectable& screen, AutoChessSystem& system) {
  qelAudio::play("Se_Click_Common_2");
  system.requestRankList(
      RankType::kAutoChessPass, 1, AutoChessRankList::getRequestRankCountPerTime(),
      screen.whileAlive([&screen] { screen.dispatch(ViewEvent(EVT_SHOW_POPUP, "AutoChessRankView")); }));
}

void ChessHelp::showGameRules(const Injectable& screen) {
  showRules(screen, Strings::get("AutoChessUI73"), "AutoChessGame_GameRule");
}

void ChessHelp::showPictureRules(const Injectable& screen) {
  screen.dispatch(PopupEvent("GraphicTutorialsView", Value::map({{"id", "AutoChess_GuidePic"}})));
}
