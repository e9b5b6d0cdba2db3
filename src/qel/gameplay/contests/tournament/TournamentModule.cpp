/*
 * Declares the tournament to the game as one record: its system, its service, the player data and
 * reset it wants to hear of, and its views. Each view ties a name to a mediator class and a
 * layout. The tournament's code opens views by these names, for instance in its push and popup
 * events, so a name changed here must be changed there too.
 */
#include "qel/gameplay/contests/tournament/service/ZyvFightService.h"
#include "qel/gameplay/contests/tournament/view/ZyvEmbattleMediator.h"
#include "qel/gameplay/contests/tournament/view/ZyvFightGuessMediator.h"
#include "qel/gameplay/contests/tournament/view/ZyvFightMainMediator.h"
#include "qel/gameplay/contests/tournament/view/pages/ZyvFightApplyMediator.h"
#include "qel/gameplay/contests/tournament/view/pages/ZyvFightFinalMediator.h"
#include "qel/gameplay/contests/tournament/view/pages/ZyvFightFristMediator.h"
#include "qel/gameplay/contests/tournament/view/pages/ZyvFightMainMatchMediator.h"
#include "qel/gameplay/contests/tournament/view/pages/ZyvFightMyMatchMediator.h"
#include "qel/gameplay/contests/tournament/view/pages/ZyvFightReportMediator.h"
#include "qel/gameplay/contests/tournament/view/pages/ZyvFightShowMediator.h"
#include "qel/gameplay/contests/tournament/view/popups/ZyvFightBattleResultMediator.h"
#include "qel/gameplay/contests/tournament/view/popups/ZyvFightNoHeroMediator.h"
#include "qel/gameplay/contests/tournament/view/popups/ZyvFightOnekeyMediator.h"
#include "qel/gameplay/contests/tournament/view/popups/ZyvPlayInfoMediator.h"
#include "qel/gameplay/player/reset/ResetId.h"
#include "vosk/ModuleRecord.h"

// `extern` is needed because a const at namespace scope is otherwise visible in its own source
// file only. The two player parts arrive in ZyvFightSystem::syncDiff(), which knows the first by
// name and takes anything else for red point data; a third part added here needs a branch there.
// The reset id is likewise the one that doReset() checks. One mediator class may serve several
// names: ZyvPlayInfoMediator has two layouts, while the two line-up screens are two classes on one
// shared layout.
extern const ModuleRecord kTournamentModule =
    module("tournament")
        .started<ZyvFightSystem>()
        .playerParts<ZyvFightSystem>({"player.tourData", "extra.tourRedpoint"})
        .resets<ZyvFightSystem>({ResetId::kZyvFightReset})
        .classes<ZyvFightService>()
        .view<ZyvFightMainMediator>("ZyvFightMainView", "asset/ui/tournament/main.csb")
        .linked("ZYV")
        .view<ZyvFightMainMatchMediator>("ZyvFightMainMatchView", "asset/ui/tournament/main_match.csb")
        .view<ZyvFightApplyMediator>("ZyvFightApplyView", "asset/ui/tournament/apply.csb")
        .view<ZyvFightFristMediator>("ZyvFightFristView", "asset/ui/tournament/round.csb")
        .view<ZyvFightFinalMediator>("ZyvFightFinalView", "asset/ui/tournament/final.csb")
        .view<ZyvFightShowMediator>("ZyvFightShowView", "asset/ui/tournament/podium.csb")
        .view<ZyvFightMyMatchMediator>("ZyvFightMyMatchView", "asset/ui/tournament/my_match.csb")
        .view<ZyvFightReportMediator>("ZyvFightReportView", "asset/ui/tournament/reports.csb")
        .view<ZyvFightGuessMediator>("ZyvFightGuessView", "asset/ui/tournament/bets.csb")
        .view<ZyvPlayInfoMediator>("ZyvFristPlayInfoView", "asset/ui/tournament/first_info.csb")
        .view<ZyvPlayInfoMediator>("ZyvFinalPlayInfoView", "asset/ui/tournament/final_info.csb")
        .view<ZyvFightOnekeyMediator>("ZyvFightOnekeyRewardView", "asset/ui/tournament/all_boxes.csb")
        .view<ZyvFightNoHeroMediator>("ZyvFightNoHeroView", "asset/ui/tournament/no_hero.csb")
        .view<ZyvFightBattleResultMediator>("ZyvFightBattleResult", "asset/ui/tournament/result.csb")
        .view<ZyvFristEmbattleMediator>("ZyvFristEmbattleView", EmbattleMediator::kLayout)
        .view<ZyvFinalEmbattleMediator>("ZyvFinalEmbattleView", EmbattleMediator::kLayout);
