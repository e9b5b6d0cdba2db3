/*
 * Builds the one record that tells the framework what the campaign stages consist of: their
 * controllers, the service that talks to the server, the pieces of player data they follow, and
 * their views. No game logic runs here. The record ties type names to strings, and other code
 * relies on those strings: a popup is opened by its view name, and player data reaches a
 * controller by its path. A renamed view or path therefore has to change together with the code or
 * data that uses it, because the compiler can't notice a mismatch.
 */
#include "qel/base/systems/LoginTurn.h"
#include "qel/gameplay/campaign/stage/controller/HeroPresents.h"
#include "qel/gameplay/campaign/stage/controller/MapNews.h"
#include "qel/gameplay/campaign/stage/controller/StageBattles.h"
#include "qel/gameplay/campaign/stage/controller/StageBoxes.h"
#include "qel/gameplay/campaign/stage/controller/StageGuideAnswers.h"
#include "qel/gameplay/campaign/stage/controller/StageSystem.h"
#include "qel/gameplay/campaign/stage/controller/SurprisePointSystem.h"
#include "qel/gameplay/campaign/stage/service/StageService.h"
#include "qel/gameplay/campaign/stage/view/FirstFightMediator.h"
#include "qel/gameplay/campaign/stage/view/elements/StageAnswerTipMediator.h"
#include "qel/gameplay/campaign/stage/view/elements/StageElementBoardMediator.h"
#include "qel/gameplay/campaign/stage/view/elements/StagePointBoxMediator.h"
#include "qel/gameplay/campaign/stage/view/map/StageMediator.h"
#include "qel/gameplay/campaign/stage/view/point/OncePointDetailMediator.h"
#include "qel/gameplay/campaign/stage/view/point/StageHeroPresentMediator.h"
#include "qel/gameplay/campaign/stage/view/point/StagePointDetailMediator.h"
#include "qel/gameplay/campaign/stage/view/point/StagePointRankMediator.h"
#include "qel/gameplay/campaign/stage/view/point/StageSuperWipeMediator.h"
#include "qel/gameplay/campaign/stage/view/point/StageSupportRuleMediator.h"
#include "qel/gameplay/campaign/stage/view/point/StageWipeMediator.h"
#include "qel/gameplay/campaign/stage/view/result/NewStageLoseMediator.h"
#include "qel/gameplay/campaign/stage/view/result/StageRecordResultMediator.h"
#include "qel/gameplay/campaign/stage/view/result/StageWinMediator.h"
#include "vosk/ModuleRecord.h"

// `extern` is needed because a `const` at namespace scope is otherwise private to its source file,
// and the linker couldn't find the record from outside. In the chain, `linked` names no view, so
// its place right behind `stageView` is what ties it to that view; insert new views elsewhere.
// `stagePointDetailView` and `oncePointDetailView` share the layout of `BasePointDetailMediator`,
// so a change to that layout shows in both. The rank list and the lose view also take theirs from
// a constant of another mediator instead of a path of their own.
extern const ModuleRecord kStageModule =
    module("stage")
        .started<StageSystem, StageGuideAnswers>()
        .singletons<HeroPresents, MapNews, StageBattles, StageBoxes, SurprisePointSystem>()
        .playerParts<SurprisePointSystem>({"player.globalEggs.customEgg.continueDiamondInfos"})
        .playerParts<StageSystem>({"player.stagePresenInfo", "player.stages"})
        .startsAfterLogin<StageSystem>()
        .inTurn(LoginTurn::kStage)
        .classes<StageService>()
        .view<StageMediator>("stageView", "asset/ui/stage/stage.csb")
        .linked("Normal_Stage")
        .view<FirstFightMediator>("GuideEnterView", "asset/ui/FirstFight.csb")
        .view<StagePointDetailMediator>("stagePointDetailView", BasePointDetailMediator::kLayout)
        .view<OncePointDetailMediator>("oncePointDetailView", BasePointDetailMediator::kLayout)
        .view<StageWipeMediator>("mainStageWipeView", "asset/ui/stage/sweep.csb")
        .view<StageSuperWipeMediator>("StageSuperWipeView", "asset/ui/stage/raid.csb")
        .view<StagePointRankMediator>("StagePointRankView", RankListMediator::kLayout)
        .view<StageSupportRuleMediator>("StageSupportRuleView", "asset/ui/stage/rule.csb")
        .view<StageHeroPresentMediator>("StageHeroPresentView", "asset/ui/stage/present.csb")
        .view<StagePointBoxMediator>("stagePointBoxView", "asset/ui/RewardBox.csb")
        .view<StageAnswerTipMediator>("StageAnswerTipView", "asset/ui/stage/question.csb")
        .view<StageElementBoardMediator>("stageElementBoardView", "asset/ui/stage/notice.csb")
        .view<StageWinMediator>("StageWinView", "asset/ui/stage/win.csb")
        .view<NewStageLoseMediator>("NewStageLoseView", BattleResultMediator::kLayout)
        .view<StageRecordResultMediator>("StageRecordResultView", "asset/ui/stage/replay_end.csb");
