/*
 * Registers the team battle with the game in one constant record: the system that runs it, its
 * service class, and the screens and popups with their layouts. The view names are plain strings
 * that other code must repeat exactly. `TeamBattleSystem`, for one, opens "teamBattleView" and
 * "teamBattleWinView" by name.
 */
#include "qel/gameplay/challenges/teamBattle/controller/TeamBattleSystem.h"
#include "qel/gameplay/challenges/teamBattle/popups/TeamBattleBuffMediator.h"
#include "qel/gameplay/challenges/teamBattle/popups/TeamBattleHeroMediator.h"
#include "qel/gameplay/challenges/teamBattle/popups/TeamBattleInviteMediator.h"
#include "qel/gameplay/challenges/teamBattle/popups/TeamBattleWinMediator.h"
#include "qel/gameplay/challenges/teamBattle/service/TeamBattleService.h"
#include "qel/gameplay/challenges/teamBattle/view/TeamBattleCollectMediator.h"
#include "qel/gameplay/challenges/teamBattle/view/TeamBattleDifficultyMediator.h"
#include "qel/gameplay/challenges/teamBattle/view/TeamBattleEmbattleMediator.h"
#include "qel/gameplay/challenges/teamBattle/view/TeamBattleMediator.h"
#include "qel/gameplay/challenges/teamBattle/view/TeamBattlePrepareMediator.h"
#include "qel/gameplay/heroes/team/view/EmbattleMediator.h"
#include "vosk/ModuleRecord.h"

// The two player parts are the ones that arrive in `TeamBattleSystem::syncDiff`, which compares
// its argument with "extra.teamBattleCount", so a part renamed here must be renamed there too. The
// reset listed here ends in an empty `doReset`, and the work is done in `onReset`, which a push
// starts. The line-up screen has no layout of its own and borrows that of `EmbattleMediator`.
extern const ModuleRecord kTeamBattleModule =
    module("teamBattle")
        .started<TeamBattleSystem>()
        .playerParts<TeamBattleSystem>({"player.teamBattle", "extra.teamBattleCount"})
        .resets<TeamBattleSystem>({"TeamBattle_Reset"})
        .pushes<TeamBattleSystem>()
        .classes<TeamBattleService>()
        .view<TeamBattleMediator>("teamBattleView", "asset/ui/teamBattle/main.csb")
        .linked("TeamBattle_System")
        .view<TeamBattleDifficultyMediator>("teamBattleDifficultyView", "asset/ui/teamBattle/rivals.csb")
        .view<TeamBattlePrepareMediator>("teamBattlePrepareView", "asset/ui/teamBattle/lobby.csb")
        .view<TeamBattleEmbattleMediator>("teamBattleEmbattleView", EmbattleMediator::kLayout)
        .view<TeamBattleCollectMediator>("teamBattleCollectView", "asset/ui/teamBattle/album.csb")
        .view<TeamBattleHeroMediator>("teamBattleHeroView", "asset/ui/teamBattle/heroes.csb")
        .view<TeamBattleBuffMediator>("teamBattleBuffView", "asset/ui/teamBattle/buffs.csb")
        .view<TeamBattleInviteMediator>("teamBattleInviteView", "asset/ui/teamBattle/invite.csb")
        .view<TeamBattleWinMediator>("teamBattleWinView", "asset/ui/teamBattle/win.csb");
