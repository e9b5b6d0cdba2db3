/*
 * Registers the club duel's system and its four views, tying each view name to a mediator and a
 * layout.
 */
#include "qel/gameplay/clubs/clubDuel/controller/ClubDuelSystem.h"
#include "qel/gameplay/clubs/clubDuel/view/ClubDuelMediator.h"
#include "qel/gameplay/clubs/clubDuel/view/ClubDuelRankMediator.h"
#include "qel/gameplay/clubs/clubDuel/view/ClubDuelReportMediator.h"
#include "qel/gameplay/clubs/clubDuel/view/ClubDuelRuleMediator.h"
#include "vosk/ModuleRecord.h"

// `extern` gives the constant external linkage, which a namespace-level `const` lacks by default.
// "ClubDuelView" must match the name that `ClubDuelSystem::tryEnter` pushes.
extern const ModuleRecord kClubDuelModule =
    module("clubDuel")
        .started<ClubDuelSystem>()
        .view<ClubDuelMediator>("ClubDuelView", "asset/ui/clubDuel/main.csb")
        .view<ClubDuelReportMediator>("ClubDuelReportView", "asset/ui/clubDuel/reports.csb")
        .view<ClubDuelRankMediator>("ClubDuelRankView", "asset/ui/clubDuel/ranks.csb")
        .view<ClubDuelRuleMediator>("ClubDuelRuleView", SpStageRuleMediator::kLayout);
