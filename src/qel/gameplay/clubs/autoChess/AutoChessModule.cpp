#include "qel/gameplay/clubs/autoChess/controller/AutoChessSystem.h"
#include "qel/gameplay/clubs/autoChess/service/AutoChessService.h"
#include "qel/gameplay/clubs/autoChess/view/AutoChessChallengeMediator.h"
#include "qel/gameplay/clubs/autoChess/view/AutoChessRankMediator.h"
#include "qel/gameplay/clubs/autoChess/view/AutoChessRewardTipsMediator.h"
#include "qel/gameplay/clubs/autoChess/view/BattleChessBuyCardTipMediator.h"
#include "qel/gameplay/clubs/autoChess/view/collection/AutoChessCardListMediator.h"
#include "qel/gameplay/clubs/autoChess/view/collection/AutoChessCollectionMediator.h"
#include "qel/gameplay/clubs/autoChess/view/collection/AutoChessComposeCheckMediator.h"
#include "qel/gameplay/clubs/autoChess/view/collection/AutoChessComposeMediator.h"
#include "qel/gameplay/clubs/autoChess/view/collection/AutoChessComposePopupMediator.h"
#include "qel/gameplay/clubs/autoChess/view/run/BattleChessFightMediator.h"
#include "qel/gameplay/clubs/autoChess/view/run/BattleChessReadyMediator.h"
#include "vosk/ModuleRecord.h"

extern const ModuleRecord kAutoChessModule =
    module("autoChess")
        .singletons<AutoChessSystem>()
        .classes<AutoChessService>()
        .playerParts<AutoChessSystem>({"player.fightCardPlayData", "player.fightCardLib", "player.fightCardTable"})
        .deletedParts<AutoChessSystem>({"player.fightCardPlayData"})
        .view<AutoChessChallengeMediator>("AutoChessChallengeView", "asset/ui/autoChess/challenge.csb")
        .linked("AutoChess")
        .view<AutoChessRankMediator>("AutoChessRankView", RankListMediator::kLayout)
        .view<AutoChessRewardTipsMediator>("AutoChessRewardTipsView", "asset/ui/autoChess/list_popup.csb")
        .view<BattleChessBuyCardTipMediator>("BattleChessBuyCardTipView", "asset/ui/autoChess/buy_card.csb")
        .view<BattleChessReadyMediator>("BattleChessReadyView", "asset/ui/autoChess/ready.csb")
        .view<BattleChessFightMediator>("BattleChessFightView", "asset/ui/autoChess/fight.csb")
        .view<AutoChessCollectionMediator>("AutoChessCollectionView", "asset/ui/autoChess/collection.csb")
        .view<AutoChessComposeMediator>("AutoChessComposeView", "asset/ui/autoChess/compose.csb")
        .view<AutoChessComposePopupMediator>("AutoChessComposePopupView", "asset/ui/autoChess/picker.csb")
        .view<AutoChessComposeCheckMediator>("AutoChessComposeCheckView", "asset/ui/autoChess/filter.csb")
        .view<AutoChessCardListMediator>("AutoChessCardListView", "asset/ui/autoChess/card_list.csb");
