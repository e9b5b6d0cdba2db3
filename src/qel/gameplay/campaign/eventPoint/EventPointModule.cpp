#include "qel/gameplay/campaign/eventPoint/controller/EventPointsSystem.h"
#include "qel/gameplay/campaign/eventPoint/controller/LuckBagSystem.h"
#include "qel/gameplay/campaign/eventPoint/service/EventPointsService.h"
#include "qel/gameplay/campaign/eventPoint/view/DescRewardMediator.h"
#include "qel/gameplay/campaign/eventPoint/view/EventPointsGetBuffMediator.h"
#include "qel/gameplay/campaign/eventPoint/view/LuckBagTipMediator.h"
#include "qel/gameplay/campaign/eventPoint/view/SorveluEventPopMediator.h"
#include "vosk/ModuleRecord.h"

extern const ModuleRecord kEventPointModule =
    module("eventPoint")
        .singletons<EventPointsSystem, LuckBagSystem>()
        .playerParts<EventPointsSystem>({"player.globalEggs"})
        .deletedParts<EventPointsSystem>({"player.globalEggs.eventPoints"})
        .playerParts<LuckBagSystem>({"player.globalEggs.luckBag"})
        .classes<EventPointsService>()
        .view<DescRewardMediator>("descRewardView", "asset/ui/eventPoint/reward.csb")
        .view<EventPointsGetBuffMediator>("EventPointsGetBuffView", "asset/ui/eventPoint/buff.csb")
        .view<SorveluEventPopMediator>("SorveluEventPopView", "asset/ui/eventPoint/companion.csb")
        .view<LuckBagTipMediator>("LuckBagTipView", "asset/ui/eventPoint/luck_bag.csb");
