#include "qel/gameplay/contests/rtpvp/controller/LadderController.h"
#include "qel/gameplay/contests/rtpvp/controller/LadderMatchSystem.h"
#include "qel/gameplay/contests/rtpvp/service/LadderMatchService.h"
#include "qel/gameplay/contests/rtpvp/view/LadderMainMediator.h"
#include "qel/gameplay/contests/rtpvp/view/match/LadderBanpickMediator.h"
#include "qel/gameplay/contests/rtpvp/view/match/LadderBattleSceneMediator.h"
#include "qel/gameplay/contests/rtpvp/view/match/LadderEmbattleMediator.h"
#include "qel/gameplay/contests/rtpvp/view/match/LadderMatchMediator.h"
#include "qel/gameplay/contests/rtpvp/view/popups/LadderGradePopups.h"
#include "qel/gameplay/contests/rtpvp/view/popups/LadderInfoPopups.h"
#include "qel/gameplay/player/reset/ResetId.h"
#include "vosk/ModuleRecord.h"

extern const ModuleRecord kLadderModule =
    module("ladder")
        .singletons<LadderController, LadderMatchSystem>()
        .classes<LadderMatchService, LadderService>()
        .pushes<LadderMatchSystem>()
        .playerParts<LadderMatchSystem>({"player.taskCenter"})
        .loginParts<LadderMatchSystem>({"extra.ladderMatch"})
        .startsAfterLogin<LadderMatchSystem>("RTPK_System")
        .resets<LadderMatchSystem>({ResetId::kLadder})
        .view<LadderMainMediator>("ladderMainView", "asset/ui/ladder/main.csb")
        .view<LadderMatchMediator>("ladderMatch", "asset/ui/ladder/match.csb")
        .view<LadderBanpickMediator>("ladderBanpickView", "asset/ui/ladder/banpick.csb")
        .view<LadderBattleSceneMediator>("ladderBattleScene")
        .view<LadderLoadingMediator>("ladderLoadingView", "asset/ui/ladder/loading.csb")
        .view<LadderEmbattleMediator>("ladderEmbattleView", "asset/ui/ladder/embattle.csb")
        .view<LadderResultMediator>("ladderResultView", BattleResultMediator::kLayout)
        .view<LadderGradeChangeMediator>("ladderGradeChangeView", "asset/ui/ladder/grade_change.csb")
        .view<LadderNewSeasonMediator>("ladderNewSeasonView", "asset/ui/ladder/new_season.csb")
        .view<LadderRuleMediator>("ladderRuleView", SpStageRuleMediator::kLayout)
        .view<LadderThemeMediator>("ladderThemeView", "asset/ui/ladder/theme.csb")
        .view<LadderGradeRewardMediator>("ladderGradeRewardView", "asset/ui/ladder/grade_rewards.csb")
        .view<RTPVPNetTipsMediator>("RTPVPNetTipsView", "asset/ui/ladder/net_tips.csb");
