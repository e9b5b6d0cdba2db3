#include "qel/base/systems/LoginTurn.h"
#include "qel/gameplay/clubs/club/bonus/ClubBonusActivityMediator.h"
#include "qel/gameplay/clubs/club/controller/ClubSystem.h"
#include "qel/gameplay/clubs/club/model/Club.h"
#include "qel/gameplay/clubs/club/service/ClubService.h"
#include "qel/gameplay/clubs/club/view/donation/ClubDonationMediator.h"
#include "qel/gameplay/clubs/club/view/donation/ClubTechnologyMediator.h"
#include "qel/gameplay/clubs/club/view/entry/ClubApplyMediator.h"
#include "qel/gameplay/clubs/club/view/entry/ClubInfoTipMediator.h"
#include "qel/gameplay/clubs/club/view/entry/ClubMediator.h"
#include "qel/gameplay/clubs/club/view/entry/ClubSceneMediator.h"
#include "qel/gameplay/clubs/club/view/hall/ClubAuditMediator.h"
#include "qel/gameplay/clubs/club/view/hall/ClubHallMediator.h"
#include "qel/gameplay/clubs/club/view/hall/ClubInvitationMediator.h"
#include "qel/gameplay/clubs/club/view/popups/ClubAuditLimitTipMediator.h"
#include "qel/gameplay/clubs/club/view/popups/ClubMemberInfoTipMediator.h"
#include "qel/gameplay/clubs/club/view/popups/ClubPositionManageTipMediator.h"
#include "qel/gameplay/clubs/club/view/popups/ClubTextPopups.h"
#include "qel/gameplay/clubs/club/view/popups/ClubWaringTipMediator.h"
#include "qel/gameplay/clubs/club/view/training/ClubPracticeMediator.h"
#include "qel/gameplay/clubs/club/view/training/ClubPracticeOtherSpeedMediator.h"
#include "qel/gameplay/clubs/club/view/training/ClubPracticePopups.h"
#include "qel/gameplay/events/activity/model/ActivityModel.h"
#include "vosk/ModuleRecord.h"

const ActivityKind<ClubBonusActivity, ClubBonusActivityMediator> kClubBonusKind("CLUBBONUS");

extern const ModuleRecord kClubModule =
    module("club")
        .started<ClubSystem>()
        .singletons<Club>()
        .playerParts<ClubSystem>({"player.playerClub"})
        .loginParts<ClubSystem>({"extra.hasClubApply"})
        .pushes<ClubSystem>()
        .startsAfterLogin<ClubSystem>("Club_System")
        .inTurn(LoginTurn::kClub)
        .classes<ClubService>()
        .view<ClubMediator>("ClubView", "asset/ui/club/entry.csb")
        .linked("Club_System")
        .view<ClubApplyMediator>("ClubApplyView", "asset/ui/club/apply.csb")
        .view<ClubSceneMediator>("ClubSceneView", "asset/ui/club/scene.csb")
        .view<ClubInfoTipMediator>("ClubInfoTipView", "asset/ui/club/card_popup.csb")
        .linked()
        .view<ClubHallMediator>("ClubHallView", "asset/ui/club/hall.csb")
        .view<ClubAuditMediator>("ClubAuditView", "asset/ui/club/audit.csb")
        .view<ClubAuditLimitTipMediator>("ClubAuditLimitTipView", "asset/ui/club/audit_rule.csb")
        .view<ClubInvitationMediator>("ClubInvitationView", "asset/ui/club/invitation.csb")
        .view<ClubMemberInfoTipMediator>("ClubMemberInfoTipView", "asset/ui/club/member.csb")
        .view<ClubPositionManageTipMediator>("ClubPositionManageTipView", "asset/ui/club/position.csb")
        .view<ClubWaringTipMediator>("ClubWaringTipView", "asset/ui/Alert.csb")
        .view<ClubWelcomeTipMediator>("ClubWelcomeTipView", "asset/ui/club/welcome.csb")
        .view<ClubModifiAnnouncementMediator>("ClubModifiAnnouncementView", "asset/ui/club/announcement.csb")
        .view<ClubChangeNameTipMediator>("ClubChangeNameTipView", "asset/ui/club/rename.csb")
        .view<ClubSloganTipMediator>("ClubSloganTipView", "asset/ui/club/slogan.csb")
        .view<ClubMailTipMediator>("ClubMailTipView", "asset/ui/club/mail.csb")
        .view<ClubTechnologyMediator>("ClubTechnologyView", "asset/ui/club/technology.csb")
        .view<ClubDonationMediator>("ClubDonationView", "asset/ui/club/donation.csb")
        .view<ClubPracticeMediator>("ClubPracticeView", "asset/ui/club/practice.csb")
        .view<ClubPracticeSelectMediator>("ClubPracticeSelectView", "asset/ui/club/practice_select.csb")
        .view<ClubPracticeSureOpenSlotMediator>("ClubPracticeSureOpenSlotView", "asset/ui/club/practice_open.csb")
        .view<ClubPracticeOtherSpeedMediator>("ClubPracticeOtherSpeedView", "asset/ui/club/practice_member.csb");
