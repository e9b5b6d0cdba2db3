/*
 * Declares what the mini-games add to the program: their event classes, services, player data and
 * views. The record is a single chain of calls, evaluated while static objects are set up, and it
 * holds no game logic. Each `view` call ties a mediator class to the name of a view and to the
 * layout it is shown with. Some mediators and layouts appear under several names, so a change to a
 * shared one reaches each view that uses it.
 */
#include "qel/gameplay/events/activity/model/ActivityModel.h"
#include "qel/gameplay/events/miniGame/controller/MiniGameSystem.h"
#include "qel/gameplay/events/miniGame/model/DeepSeaSwimming.h"
#include "qel/gameplay/events/miniGame/model/MiniGameActivity.h"
#include "qel/gameplay/events/miniGame/service/BreakoutService.h"
#include "qel/gameplay/events/miniGame/service/MiniGameService.h"
#include "qel/gameplay/events/miniGame/view/MiniGameMediator.h"
#include "qel/gameplay/events/miniGame/view/breakout/NewBreakoutMediator.h"
#include "qel/gameplay/events/miniGame/view/plane/PlaneWarActivityMediator.h"
#include "qel/gameplay/events/miniGame/view/plane/PlaneWarClubGameRewardsTipMediator.h"
#include "qel/gameplay/events/miniGame/view/plane/PlaneWarClubMediator.h"
#include "qel/gameplay/events/miniGame/view/plane/PlaneWarGameMediator.h"
#include "qel/gameplay/events/miniGame/view/plane/PlaneWarResultMediator.h"
#include "qel/gameplay/events/miniGame/view/plane/PlaneWarStageMediator.h"
#include "qel/gameplay/events/miniGame/view/popups/BuyPlayMediator.h"
#include "qel/gameplay/events/miniGame/view/popups/MiniGamePauseMediator.h"
#include "qel/gameplay/events/miniGame/view/popups/MiniGameResultMediator.h"
#include "qel/gameplay/events/miniGame/view/popups/MiniGameRuleMediator.h"
#include "qel/gameplay/events/miniGame/view/popups/PlaneWarActivityLimitTipMediator.h"
#include "qel/gameplay/events/miniGame/view/popups/PlaneWarResultBuyTimesMediator.h"
#include "qel/gameplay/events/miniGame/view/popups/PlaneWarRewardListTipMediator.h"
#include "qel/gameplay/events/miniGame/view/rank/MiniGameRankMediator.h"
#include "qel/gameplay/events/miniGame/view/small/BuyDeepSeaTimesMediator.h"
#include "qel/gameplay/events/miniGame/view/small/FlappyBirdHomeMediator.h"
#include "qel/gameplay/events/miniGame/view/small/FlappyBirdMediator.h"
#include "qel/gameplay/events/miniGame/view/small/JumpClubMediator.h"
#include "qel/gameplay/events/miniGame/view/small/JumpRewardTipMediator.h"
#include "qel/gameplay/events/miniGame/view/small/ProposalMediator.h"
#include "qel/gameplay/events/miniGame/view/small/ProposalRuleMediator.h"
#include "qel/gameplay/shared/boards/RankListMediator.h"
#include "qel/gameplay/shared/boards/SpStageRuleMediator.h"
#include "qel/rules/miniGame/MiniGameRules.h"
#include "vosk/ModuleRecord.h"

namespace {

// Nothing else here reads these two constants. They are there for what their constructors do with
// the class and the type name, so they must stay even though they look unused. The type "MINIGAME"
// belongs to `MiniGameActivity`, and "DEEPSEA" to `DeepSeaSwimming`.
const ActivityKind<MiniGameActivity> kMiniGameKind("MINIGAME");
const ActivityKind<DeepSeaSwimming> kDeepSeaKind("DEEPSEA");

// The layouts named here are those that several views share. `kGamePause` serves three pause views
// and the others serve two each, so a node renamed in one of these layouts must be matched in each
// mediator that looks it up.
constexpr const char *kGameAsk = "asset/ui/miniGame/ask.csb", *kGameBuy = "asset/ui/miniGame/buy.csb";
constexpr const char *kGamePause = "asset/ui/miniGame/pause.csb", *kPlaneLobby = "asset/ui/miniplane/lobby.csb";
constexpr const char* kPlaneResult = "asset/ui/miniplane/result.csb";

}  // namespace

// `extern` gives the record external linkage, which a constant at namespace scope lacks by
// default, so that other files can refer to it. `MiniGameSystem` is listed with "player.clubGames"
// and "player.taskCenter" as its player parts, but for deleted parts only with the first. View
// names need not follow class names: `DeepSeaRankMediator` is registered as "FlappyBirdRankView",
// and `MiniGamePauseMediator` has three names. Whoever renames a view here must also change the
// code that opens it by that string. `BreakoutService` is registered as a class, apart from the
// two singletons.
extern const ModuleRecord kMiniGameModule =
    module("miniGame")
        .singletons<MiniGameService, MiniGameSystem>()
        .classes<BreakoutService>()
        .playerParts<MiniGameSystem>({"player.clubGames", "player.taskCenter"})
        .deletedParts<MiniGameSystem>({"player.clubGames"})
        .view<MiniGameMediator>("miniGameView", "asset/ui/miniGame/arcade.csb")
        .linked(MiniGameRules::kFeature)
        .view<BuyDeepSeaTimesMediator>("BuyDeepSeaTimesView", "asset/ui/deepSea/buy.csb")
        .view<ClubGameBuyTimesMediator>("ClubGameBuyTimesView", kGameBuy)
        .view<DeepSeaRankMediator>("FlappyBirdRankView", RankListMediator::kLayout)
        .view<DeepSeaRuleMediator>("FlappyBirdRuleView", SpStageRuleMediator::kLayout)
        .view<FlappyBirdHomeMediator>("FlappyBirdHomeView", "asset/ui/deepSea/home.csb")
        .view<FlappyBirdMediator>("FlappyBirdView", "asset/ui/deepSea/dive.csb")
        .view<JumpClubMediator>("JumpClubView", "asset/ui/jump/jump.csb")
        .view<JumpRewardTipMediator>("JumpRewardTipView", "asset/ui/jump/rewards.csb")
        .view<MiniGamePauseMediator>("miniGamePauseView", kGamePause)
        .view<MiniGamePauseMediator>("PlaneWarActivityPauseView", kGamePause)
        .view<MiniGamePauseMediator>("PlaneWarClubGamePauseView", kGamePause)
        .view<MiniGameRankMediator>("MiniGameRankView", RankListMediator::kLayout)
        .view<MiniGameResultMediator>("miniGameResultView", "asset/ui/miniGame/result.csb")
        .view<MiniGameRuleMediator>("PlaneWarRuleTipView", SpStageRuleMediator::kLayout)
        .view<NewBreakoutMediator>("newBreakoutView", "asset/ui/breakout/run.csb")
        .view<PlaneWarActivityBuyTimesMediator>("PlaneWarActivityBuyTimesView", kGameBuy)
        .view<PlaneWarActivityLimitTipMediator>("PlaneWarActivityLimitTipView", kGameAsk)
        .view<PlaneWarActivityMediator>("PlaneWarActivityView", kPlaneLobby)
        .view<PlaneWarActivityResultMediator>("PlaneWarActivityResultView", kPlaneResult)
        .view<PlaneWarClubGameResultMediator>("PlaneWarClubGameResultView", kPlaneResult)
        .view<PlaneWarClubGameRewardsTipMediator>("PlaneWarClubGameRewardsTipView", "asset/ui/miniplane/week.csb")
        .view<PlaneWarClubMediator>("PlaneWarClubView", kPlaneLobby)
        .view<PlaneWarGameMediator>("PlaneWarGameView", "asset/ui/miniplane/game.csb")
        .view<PlaneWarResultBuyTimesMediator>("PlaneWarResultBuyTimesView", "asset/ui/miniGame/no_plays.csb")
        .view<PlaneWarRewardListTipMediator>("PlaneWarRewardListTipView", "asset/ui/miniGame/score_rewards.csb")
        .view<PlaneWarStageMediator>("PlaneWarStageView", "asset/ui/miniplane/stage.csb")
        .view<ProposalBuyTimesMediator>("ProposalBuyTimesView", kGameAsk)
        .view<ProposalMediator>("ProposalView", "asset/ui/proposal/garden.csb")
        .view<ProposalRuleMediator>("ProposalRuleView", "asset/ui/proposal/rules.csb");
