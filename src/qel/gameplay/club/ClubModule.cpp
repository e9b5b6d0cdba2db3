#include "qel/base/systems/LoginTurn.h"
#include "qel/gameplay/club/controller/ClubSystem.h"
#include "qel/gameplay/club/service/ClubService.h"
#include "qel/gameplay/club/view/entry/ClubApplyMediator.h"
#include "qel/gameplay/club/view/entry/ClubInfoTipMediator.h"
#include "qel/gameplay/club/view/entry/ClubMediator.h"
#include "qel/gameplay/club/view/entry/ClubSceneMediator.h"
#include "qel/gameplay/reset/ResetId.h"
#include "vosk/ModuleRecord.h"

extern const ModuleRecord kClubModule =
    module("club")
        .started<ClubSystem>()
        .playerParts<ClubSystem>({"player.playerClub"})
        .loginParts<ClubSystem>({"extra.hasClubApply"})
        .resets<ClubSystem>({ResetId::kClubDonationReset, ResetId::kClubTrain})
        .pushes<ClubSystem>()
        .startsAfterLogin<ClubSystem>("Club_System")
        .inTurn(LoginTurn::kClub)
        .classes<ClubService>()
        .view<ClubMediator>("ClubView", "asset/ui/club/entry.csb")
        .linked("Club_System")
        .view<ClubApplyMediator>("ClubApplyView", "asset/ui/club/apply.csb")
        .view<ClubSceneMediator>("ClubSceneView", "asset/ui/club/scene.csb")
        .view<ClubInfoTipMediator>("ClubInfoTipView", "asset/ui/club/card_popup.csb")
        .linked();
