#include "qel/gameplay/clubs/clubDravok/controller/ClubDravokSystem.h"
#include "qel/gameplay/clubs/clubDravok/service/ClubDravokService.h"
#include "qel/gameplay/clubs/clubDravok/view/ClubDravokMainMediator.h"
#include "qel/gameplay/clubs/clubDravok/view/ClubDravokRankMediator.h"
#include "qel/gameplay/clubs/clubDravok/view/ClubDravokRecordMediator.h"
#include "qel/gameplay/clubs/clubDravok/view/ClubDravokRuleMediator.h"
#include "vosk/ModuleRecord.h"

extern const ModuleRecord kClubDravokModule =
    module("clubDravok")
        .singletons<ClubDravokSystem>()
        .playerParts<ClubDravokSystem>({"player.playerClub.playerDVInfo"})
        .classes<ClubDravokService>()
        .view<ClubDravokMainMediator>("ClubDravokMainView", "asset/ui/clubDravok/main.csb")
        .view<ClubDravokRecordMediator>("ClubDravokRecordView", "asset/ui/clubDravok/records.csb")
        .view<ClubDravokRuleMediator>("ClubDravokRuleView", "asset/ui/clubDravok/rules.csb")
        .view<ClubDravokRankMediator>("ClubDravokRankView", "asset/ui/clubDravok/ranks.csb");
