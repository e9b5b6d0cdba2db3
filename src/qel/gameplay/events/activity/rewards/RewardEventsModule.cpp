#include "qel/gameplay/events/activity/model/ActivityModel.h"
#include "qel/gameplay/events/activity/rewards/birthday/BirthdayPartyMediator.h"
#include "qel/gameplay/events/activity/rewards/birthday/ThankGivingServerRewardMediator.h"
#include "qel/gameplay/events/activity/rewards/blessing/ActivityBlessingWordsMediator.h"
#include "qel/gameplay/events/activity/rewards/blessing/BlessingWordsListMediator.h"
#include "qel/gameplay/events/activity/rewards/carnival/CarnivalMediator.h"
#include "qel/gameplay/events/activity/rewards/daily/EightLoginMediators.h"
#include "qel/gameplay/events/activity/rewards/daily/FreeStaminaMediators.h"
#include "qel/gameplay/events/activity/rewards/daily/FriendBargainMediator.h"
#include "qel/gameplay/events/activity/rewards/daily/NewPlayActivityMediator.h"
#include "qel/gameplay/events/activity/rewards/gifts/ActivityFestivalWishMediator.h"
#include "qel/gameplay/events/activity/rewards/gifts/ActivityReceiveLogMediator.h"
#include "qel/gameplay/events/activity/rewards/gifts/DiamondBowlActivityMediator.h"
#include "qel/gameplay/events/activity/rewards/medal/MedalMediator.h"
#include "qel/gameplay/events/activity/rewards/medal/MedalOfferMediator.h"
#include "qel/rules/ActivityRules.h"
#include "vosk/ModuleRecord.h"

const ActivityKind<ActivityBirthdayPartyDinner> kBirthdayKind(ActivityBirthdayPartyDinner::kType);
const ActivityKind<ActivityBlessingWords> kBlessingKind(ActivityBlessingWords::kType);
const ActivityKind<ActivityFestivalWish> kWishKind(ActivityFestivalWish::kType);
const ActivityKind<ActivityFriendBargain, FriendBargainMediator> kBargainKind("BARGAIN");
const ActivityKind<CarnivalActivity> kCarnivalKind(CarnivalActivity::kType);
const ActivityKind<DiamondBowlActivity> kBowlKind(DiamondBowlActivity::kType);
const ActivityKind<EightLoginActivity, EightLoginMediator> kEightLoginKind(EightLoginActivity::kType);
const ActivityKind<FreeStaminaActivity, FreeStaminaMediator> kFreeStaminaKind(FreeStaminaActivity::kType);
const ActivityKind<MedalActivity> kMedalKind(MedalActivity::kType);
const ActivityKind<NewPlayActivity, NewPlayActivityMediator> kNewPlayerKind("NEWPLAYER");
const ActivityKind<PhotoCollectionActivity> kPhotosKind(PhotoCollectionActivity::kType);

extern const ModuleRecord kRewardEventsModule =
    module("rewardEvents")
        .view<ActivityBlessingWordsMediator>("ActivityBlessingWordsView", "asset/ui/rewards/blessing.csb")
        .view<ActivityFestivalWishMediator>("ActivityFestivalWishView", "asset/ui/rewards/wish.csb")
        .view<ActivityReceiveLogMediator>("ActivityReceiveLogView", "asset/ui/rewards/photos.csb")
        .view<BirthdayPartyMediator>("BirthdayPartyView", "asset/ui/rewards/birthday.csb")
        .view<BlessingWordsListMediator>("BlessingWordsListView", "asset/ui/rewards/blessing_words.csb")
        .linked(ActivityRules::kFeature)
        .view<CarnivalMediator>("CarnivalView", "asset/ui/rewards/carnival.csb")
        .view<DiamondBowlActivityMediator>("DiamondBowlActivityView", "asset/ui/rewards/bowl.csb")
        .view<EightLoginRewardMediator>("EightLoginRewardView", "asset/ui/RewardBox.csb")
        .view<MedalMediator>("MedalView", "asset/ui/rewards/medal.csb")
        .view<MedalOfferMediator>("MedalOfferView", "asset/ui/rewards/medal_offers.csb")
        .view<RecoverStaminaPopMediator>("RecoverStaminaPopView", "asset/ui/rewards/warm_up.csb")
        .view<ThankGivingServerRewardMediator>("ThankGivingServerRewardView", "asset/ui/rewards/birthday_all.csb")
        .view<VellochShowUpMediator>("VellochShowUpView", "asset/ui/rewards/login_poster.csb");
