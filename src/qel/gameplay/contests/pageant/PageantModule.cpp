#include "qel/gameplay/contests/pageant/controller/BeautyPageantSystem.h"
#include "qel/gameplay/contests/pageant/fansClub/BeautyFansClubAddFansMediator.h"
#include "qel/gameplay/contests/pageant/fansClub/BeautyFansClubInfoShowMediator.h"
#include "qel/gameplay/contests/pageant/fansClub/BeautyFansClubSystem.h"
#include "qel/gameplay/contests/pageant/guide/BeautyStrategyMediator.h"
#include "qel/gameplay/contests/pageant/guide/BeautyStrategySystem.h"
#include "qel/gameplay/contests/pageant/service/BeautyFansClubService.h"
#include "qel/gameplay/contests/pageant/service/BeautyPageantService.h"
#include "qel/gameplay/contests/pageant/service/BeautyStrategyService.h"
#include "qel/gameplay/contests/pageant/view/BeautyPageantEntranceMediator.h"
#include "qel/gameplay/contests/pageant/view/BeautyPageantForeshowMediator.h"
#include "qel/gameplay/contests/pageant/view/BeautyPageantMainMediator.h"
#include "qel/gameplay/contests/pageant/view/BeautyPageantPresentMediator.h"
#include "qel/gameplay/contests/pageant/view/BeautyPageantScheduleMediator.h"
#include "qel/gameplay/contests/pageant/view/BeautyPageantThroneMediator.h"
#include "qel/gameplay/contests/pageant/view/popups/BeautyPageantBuyPresentMediator.h"
#include "qel/gameplay/contests/pageant/view/popups/BeautyPageantDailyRewardMediator.h"
#include "qel/gameplay/contests/pageant/view/popups/BeautyPageantFansRankPopup.h"
#include "qel/gameplay/contests/pageant/view/popups/BeautyPageantMedalRewardMediator.h"
#include "qel/gameplay/contests/pageant/view/popups/BeautyPageantRankRewardPopup.h"
#include "qel/gameplay/contests/pageant/view/popups/BeautyPageantRuleMediator.h"
#include "qel/gameplay/contests/pageant/view/popups/BeautyPageantScoreRewardPopup.h"
#include "qel/gameplay/contests/pageant/view/popups/BeautyPageantThroneLeftRewardMediator.h"
#include "vosk/ModuleRecord.h"

extern const ModuleRecord kPageantModule =
    module("pageant")
        .singletons<BeautyPageantSystem, BeautyFansClubSystem, BeautyStrategySystem>()
        .playerParts<BeautyFansClubSystem>({"player.fansClub"})
        .playerParts<BeautyStrategySystem>({"player.flowerStrategyInfo"})
        .startsAfterLogin<BeautyPageantSystem>("FansClub")
        .pushes<BeautyPageantSystem>()
        .classes<BeautyPageantService, BeautyFansClubService, BeautyStrategyService>()
        .view<BeautyPageantEntranceMediator>("BeautyPageantEntranceView", "asset/ui/pageant/entrance.csb")
        .linked("FansClub")
        .view<BeautyPageantMainMediator>("BeautyPageantMainView", "asset/ui/pageant/main.csb")
        .view<BeautyPageantPresentMediator>("BeautyPageantPresentView", "asset/ui/pageant/present.csb")
        .view<BeautyPageantForeshowMediator>("BeautyPageantForeshowView", "asset/ui/pageant/foreshow.csb")
        .view<BeautyPageantScheduleMediator>("BeautyPageantScheduleView", "asset/ui/pageant/schedule.csb")
        .view<BeautyPageantThroneMediator>("BeautyPageantThroneView", "asset/ui/pageant/throne.csb")
        .view<BeautyPageantRuleMediator>("BeautyPageantRuleView", BeautyPageantRuleMediator::kLayout)
        .view<BeautyPageantDailyRewardMediator>("BeautyPageantDailyRewardView", "asset/ui/RewardBox.csb")
        .view<BeautyPageantMedalRewardMediator>("BeautyPageantMedalRewardView", "asset/ui/pageant/medals.csb")
        .view<BeautyPageantRankRewardPopup>("BeautyPageantRankRewardPopup", BeautyPageantRankRewardPopup::kLayout)
        .view<BeautyPageantScoreRewardPopup>("BeautyPageantScoreRewardPopup", "asset/ui/pageant/score.csb")
        .view<BeautyPageantBuyPresentMediator>("BeautyPageantBuyPresentView", "asset/ui/pageant/buy.csb")
        .view<BeautyPageantThroneLeftRewardMediator>("BeautyPageantThroneLeftRewardView",
                                                     "asset/ui/pageant/left_reward.csb")
        .view<BeautyPageantFansRankPopup>("BeautyPageantFansRankPopup", "asset/ui/pageant/fans.csb")
        .view<BeautyFansClubInfoShowMediator>("beautyFansClubInfoShowView", "asset/ui/pageant/clubs.csb")
        .view<BeautyFansClubAddFansMediator>("beautyFansClubAddFansView", "asset/ui/pageant/members.csb")
        .view<BeautyStrategyMediator>("beautyStrategyMainView", "asset/ui/pageant/guide.csb");
