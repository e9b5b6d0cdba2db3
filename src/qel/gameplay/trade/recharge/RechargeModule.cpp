#include "qel/gameplay/events/activity/model/ActivityModel.h"
#include "qel/gameplay/player/reset/ResetId.h"
#include "qel/gameplay/trade/recharge/controller/FirstRechargeGifts.h"
#include "qel/gameplay/trade/recharge/controller/Membership.h"
#include "qel/gameplay/trade/recharge/controller/MonthCards.h"
#include "qel/gameplay/trade/recharge/controller/RechargeAndVipSystem.h"
#include "qel/gameplay/trade/recharge/controller/RechargeOffers.h"
#include "qel/gameplay/trade/recharge/offers/DailyOffers.h"
#include "qel/gameplay/trade/recharge/offers/FundActivity.h"
#include "qel/gameplay/trade/recharge/service/RechargeService.h"
#include "qel/gameplay/trade/recharge/valuedMember/ValuedMemberSystem.h"
#include "qel/gameplay/trade/recharge/view/RechargeMainMediator.h"
#include "qel/gameplay/trade/recharge/view/offers/ChargeGuideMediator.h"
#include "qel/gameplay/trade/recharge/view/offers/DailyOfferMediators.h"
#include "qel/gameplay/trade/recharge/view/offers/FirstRechargeMediator.h"
#include "qel/gameplay/trade/recharge/view/offers/FlowerCheerRechargeMediator.h"
#include "qel/gameplay/trade/recharge/view/offers/GrowthFundActivityMediator.h"
#include "qel/gameplay/trade/recharge/view/offers/LuckyPackMediator.h"
#include "qel/gameplay/trade/recharge/view/offers/TimeLimitGiftMediator.h"
#include "qel/gameplay/trade/recharge/view/popups/BuyGoldSuccMediator.h"
#include "qel/gameplay/trade/recharge/view/popups/MemberPopups.h"
#include "qel/gameplay/trade/recharge/view/popups/RechargeRuleMediator.h"
#include "qel/gameplay/trade/recharge/view/popups/ValuedMemberMainMediator.h"
#include "qel/gameplay/trade/recharge/view/popups/ValuedMemberPopups.h"
#include "vosk/ModuleRecord.h"

const ActivityKind<DailyFirstChargeActivity> kDailyFirstChargeKind("DAILYFIRSTCHARGE");
const ActivityKind<DailyPurchaseActivity, DailyPurchaseMediator> kDailyPurchaseKind("DAILYPURCHASE");
const ActivityKind<FundActivity, GrowthFundActivityMediator> kFundKind("FUND");
const ActivityKind<GiftShop> kGiftShopKind("GIFTSHOP");
const ActivityKind<OneYuanTreasureGift> kLuckyPackKind("LUCKYPACK");
const ActivityKind<TimePurchaseActivity> kTimePurchaseKind("TimePurchase");

extern const ModuleRecord kRechargeModule =
    module("recharge")
        .singletons<FirstRechargeGifts, Membership, MonthCards, RechargeAndVipSystem, RechargeOffers,
                    ValuedMemberSystem>()
        .classes<RechargeService>()
        .playerParts<RechargeAndVipSystem>({"player.recharge"})
        .playerParts<ValuedMemberSystem>({"player.recharge.vVip"})
        .resets<RechargeAndVipSystem>({ResetId::kMember, ResetId::kMonthCard})
        .view<RechargeMainMediator>("rechargeMainView", "asset/ui/recharge/main.csb")
        .linked(PaymentRules::kFeature)
        .view<RechargeRuleMediator>("rechargeRuleView", "asset/ui/recharge/rules.csb")
        .view<RechargeMemberPopMediator>("rechargeMemberPopView", "asset/ui/recharge/member_frame.csb")
        .view<BecomeMemberMediator>("BecomeMemeberView", "asset/ui/recharge/new_member.csb")
        .view<BuyGoldSuccMediator>("BuyGoldSuccView", "asset/ui/recharge/bought_gold.csb")
        .view<FirstRechargeMediator>("FirstRechargeView", "asset/ui/recharge/first.csb")
        .linked(PaymentRules::kFeature)
        .view<DailyPayClaimMediator>("DailyPayClaimView", "asset/ui/recharge/daily_gift.csb")
        .view<ChargeGuideMediator>("ChargeGuideView", "asset/ui/recharge/guide.csb")
        .view<FlowerCheerRechargeMediator>("FlowerCheerRechargeView", "asset/ui/recharge/gift_shop.csb")
        .linked(PaymentRules::kFeature)
        .view<TimeLimitGiftMediator>("TimeLimitGiftView", "asset/ui/recharge/limited.csb")
        .view<LuckyPackMediator>("LuckyPackView", "asset/ui/recharge/lucky.csb")
        .view<ValuedMemberMainMediator>("ValuedMemberMainView", "asset/ui/recharge/valued.csb")
        .view<ValuedMemberGiftMediator>("ValuedMemberGiftView", "asset/ui/recharge/valued_gifts.csb")
        .view<ValuedMemberServiceMediator>("ValuedMemberServiceView", "asset/ui/recharge/valued_service.csb");
