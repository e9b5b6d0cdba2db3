#include "qel/base/view/AlertMediator.h"
#include "qel/gameplay/contests/wof/controller/WOFSystem.h"
#include "qel/gameplay/contests/wof/service/WOFService.h"
#include "qel/gameplay/contests/wof/view/WOFBattleReportMediator.h"
#include "qel/gameplay/contests/wof/view/WOFSceneMediator.h"
#include "qel/gameplay/contests/wof/view/WOFSingleMainMediator.h"
#include "qel/gameplay/contests/wof/view/popups/WOFAreaUnlockSelectMediator.h"
#include "qel/gameplay/contests/wof/view/popups/WOFCreateFortMediator.h"
#include "qel/gameplay/contests/wof/view/popups/WOFPowerDetailMediator.h"
#include "qel/gameplay/contests/wof/view/popups/WOFStartOffConfirmMediator.h"
#include "qel/gameplay/contests/wof/view/popups/WOFTechsListMediator.h"
#include "qel/gameplay/contests/wof/view/popups/WOFUpTechGradeMediator.h"
#include "qel/gameplay/contests/wof/view/team/WOFChangeTeamMembersMediator.h"
#include "qel/gameplay/contests/wof/view/team/WOFCureMembersAtOnceMediator.h"
#include "qel/gameplay/contests/wof/view/team/WOFCureTeamMembersMediator.h"
#include "qel/gameplay/contests/wof/view/team/WOFTeamMediator.h"
#include "vosk/ModuleRecord.h"

extern const ModuleRecord kWOFModule =
    module("wof")
        .singletons<WOFSystem>()
        .classes<WOFService>()
        .playerParts<WOFSystem>({"player.playerForce"})
        .deletedParts<WOFSystem>({"player.playerForce"})
        .pushes<WOFSystem>()
        .view<WOFSceneMediator>("wofScene")
        .view<WOFAreaUnlockSelectMediator>("wofAreaUnlockSelectView", "asset/ui/wof/AreaUnlockSelect.csb")
        .view<WOFBattleReportMediator>("wofBattleReportView", "asset/ui/wof/BattleReport.csb")
        .view<AlertMediator>("wofCancelCureView", "asset/ui/Alert.csb")
        .view<AlertMediator>("wofCancelTechView", "asset/ui/Alert.csb")
        .view<WOFChangeTeamMembersMediator>("wofChangeTeamMembersView", "asset/ui/wof/ChangeTeamMembers.csb")
        .view<WOFCreateFortMediator>("wofCreateFortView", "asset/ui/wof/CreateFort.csb")
        .view<WOFCureMembersAtOnceMediator>("wofCureMembersAtOnceView", "asset/ui/wof/CureAtOnce.csb")
        .view<WOFCureTeamMembersMediator>("wofCureTeamMembersView", "asset/ui/wof/Cure.csb")
        .view<AlertMediator>("wofGiveUpGridView", "asset/ui/Alert.csb")
        .view<AlertMediator>("wofOneStrNoticeView", "asset/ui/Alert.csb")
        .view<WOFPowerDetailMediator>("wofPowerMainView", "asset/ui/wof/Domain.csb")
        .view<WOFSingleMainMediator>("wofSingleMainView", "asset/ui/wof/Main.csb")
        .linked("WOF_System")
        .view<WOFStartOffConfirmMediator>("wofStartOffConfirmView", "asset/ui/wof/StartOffConfirm.csb")
        .view<WOFTeamMediator>("wofTeamView", "asset/ui/wof/Team.csb")
        .view<WOFTechsListMediator>("wofTechsListView", "asset/ui/wof/TechsList.csb")
        .view<WOFUpTechGradeMediator>("wofUpTechInfoView", "asset/ui/wof/UpTech.csb");
