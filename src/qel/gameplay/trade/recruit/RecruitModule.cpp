#include "qel/gameplay/events/activity/model/ActivityModel.h"
#include "qel/gameplay/trade/recruit/controller/RecruitSystem.h"
#include "qel/gameplay/trade/recruit/service/RecruitService.h"
#include "qel/gameplay/trade/recruit/view/pages/HeroBoxActivityMediator.h"
#include "qel/gameplay/trade/recruit/view/pages/LimitHeroUpMediator.h"
#include "qel/gameplay/trade/recruit/view/pages/RecruitEquipMediator.h"
#include "qel/gameplay/trade/recruit/view/pages/RecruitHeroMainMediator.h"
#include "qel/gameplay/trade/recruit/view/pages/RecruitHeroNormalMediator.h"
#include "qel/gameplay/trade/recruit/view/popups/LimitHeroBoxMediator.h"
#include "qel/gameplay/trade/recruit/view/popups/RatePopups.h"
#include "qel/gameplay/trade/recruit/view/popups/RecruitHeroBoxDetailMediator.h"
#include "qel/gameplay/trade/recruit/view/popups/RecruitHeroBoxMediator.h"
#include "qel/gameplay/trade/recruit/view/popups/RecruitHeroPreviewMediator.h"
#include "qel/gameplay/trade/recruit/view/popups/RecruitHeroTipMediator.h"
#include "qel/gameplay/trade/recruit/view/prize/LimitRecruitFormationMediator.h"
#include "qel/gameplay/trade/recruit/view/prize/LimitRecruitHeroMediator.h"
#include "qel/gameplay/trade/recruit/view/prize/LimitRecruitRuleMediator.h"
#include "qel/gameplay/trade/recruit/view/prize/PrizeLimitRecruitMediator.h"
#include "qel/gameplay/trade/recruit/view/results/LimitRecruitResultMediator.h"
#include "qel/gameplay/trade/recruit/view/results/RecruitEquipResultMediator.h"
#include "qel/gameplay/trade/recruit/view/results/RecruitHeroDiamondResultMediator.h"
#include "qel/gameplay/trade/recruit/view/results/RecruitHeroGoldResultMediator.h"
#include "qel/gameplay/trade/recruit/view/results/RecruitShowEquipmentMediator.h"
#include "qel/gameplay/trade/recruit/view/results/RecruitShowHeroMediator.h"
#include "vosk/ModuleRecord.h"

const ActivityKind<HeroBoxActivity> kHeroBoxKind(RecruitEventType::kHeroBox);
const ActivityKind<LimitHeroUpActivity> kRateUpKind(RecruitEventType::kRateUp);
const ActivityKind<PrizeRecruitActivity> kPrizeRecruitKind(RecruitEventType::kPrize);

extern const ModuleRecord kRecruitModule =
    module("recruit")
        .singletons<RecruitSystem>()
        .playerParts<RecruitSystem>({"player.drawInfo"})
        .classes<RecruitService>()
        .view<RecruitHeroMainMediator>("recruitHeroView", "asset/ui/recruit/main.csb")
        .linked(DrawRules::kHeroes)
        .view<RecruitHeroNormalMediator>("recruitHeroNormalView", "asset/ui/recruit/normal.csb")
        .view<HeroBoxActivityMediator>("HeroBoxActivityView", "asset/ui/recruit/hero_box.csb")
        .view<LimitHeroUpMediator>("LimitHeroUpView", "asset/ui/recruit/rate_up.csb")
        .view<RecruitEquipMediator>("RecruitEquipView", "asset/ui/recruit/capsules.csb")
        .linked(DrawRules::kEquipment)
        .view<RecruitHeroDiamondResultMediator>("recruitHeroDiamondResultView", "asset/ui/recruit/result.csb")
        .view<RecruitHeroGoldResultMediator>("recruitHeroGoldResultView", "asset/ui/recruit/gold_result.csb")
        .view<RecruitEquipResultMediator>("RecruitEquipResultView", "asset/ui/recruit/equip_result.csb")
        .view<LimitRecruitResultMediator>("LimitRecruitResultView", "asset/ui/recruit/prize_result.csb")
        .view<RecruitShowHeroMediator>("recruitShowHeroView", "asset/ui/recruit/show_hero.csb")
        .view<RecruitShowEquipmentMediator>("RecruitShowEquipmentView", "asset/ui/recruit/show_equipment.csb")
        .view<RecruitHeroTipMediator>("RecruitHeroTipView", "asset/ui/recruit/tip.csb")
        .view<RecruitHeroBoxMediator>("recruitHeroBoxView", "asset/ui/recruit/boxes.csb")
        .view<LimitHeroBoxMediator>("LimitHeroBoxView", "asset/ui/recruit/boxes.csb")
        .view<RecruitHeroBoxDetailMediator>("recruitHeroBoxDetailView", "asset/ui/RewardBox.csb")
        .view<RecruitHeroPreviewMediator>("recruitHeroPreviewView", "asset/ui/recruit/preview.csb")
        .view<RecruitPublicityMediator>("RecruitPublicityView", "asset/ui/recruit/rates.csb")
        .view<SignetDrawProbabilityMediator>("SignetDrawProbabilityView", "asset/ui/recruit/signet_rates.csb")
        .view<PrizeLimitRecruitMediator>("PrizeLimitRecruitView", "asset/ui/recruit/prize.csb")
        .view<LimitRecruitHeroMediator>("LimitRecruitHeroView", "asset/ui/recruit/prize_hero.csb")
        .view<LimitRecruitFormationMediator>("LimitRecruitFormationView", "asset/ui/recruit/formation.csb")
        .view<LimitRecruitRuleMediator>("LimitRecruitRuleView", "asset/ui/recruit/prize_rules.csb");
