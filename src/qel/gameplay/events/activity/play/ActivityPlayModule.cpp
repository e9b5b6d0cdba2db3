#include "qel/gameplay/events/activity/model/ActivityModel.h"
#include "qel/gameplay/events/activity/play/ActivityStallMediator.h"
#include "qel/gameplay/events/activity/play/betting/BattleGuessMainMediator.h"
#include "qel/gameplay/events/activity/play/betting/BattleGuessRewardMediator.h"
#include "qel/gameplay/events/activity/play/cat/MoneyCatActivityMediator.h"
#include "qel/gameplay/events/activity/play/dice/ActivityCorvelGoMediator.h"
#include "qel/gameplay/events/activity/play/dice/CorvelGoPopups.h"
#include "qel/gameplay/events/activity/play/eggs/GoldEggMediator.h"
#include "qel/gameplay/events/activity/play/myth/MythActivityMainMediator.h"
#include "qel/gameplay/events/activity/play/myth/MythActivityPlayerRankTipMediator.h"
#include "qel/gameplay/events/activity/play/myth/MythActivityTaskMediator.h"
#include "qel/gameplay/events/activity/play/myth/MythSystem.h"
#include "qel/gameplay/events/activity/play/rain/RedpackRainMediator.h"
#include "qel/gameplay/events/activity/play/rain/RedpackRainSystem.h"
#include "qel/gameplay/events/activity/play/ranks/BattleValueMediator.h"
#include "qel/gameplay/events/activity/play/ranks/RankActivityMediator.h"
#include "qel/gameplay/events/activity/play/stage/StageActEmbattleMediator.h"
#include "qel/gameplay/events/activity/play/stage/StageActivityMediator.h"
#include "qel/gameplay/events/activity/play/stage/StageActivityPopups.h"
#include "qel/gameplay/events/activity/play/stage/StageActivitySystem.h"
#include "qel/gameplay/events/activity/play/stage/StageActivityWipeMediator.h"
#include "qel/gameplay/events/activity/play/treasure/PotentialTreasureMediator.h"
#include "qel/gameplay/events/activity/play/treasure/PotentialTreasureSystem.h"
#include "qel/gameplay/player/reset/ResetId.h"
#include "vosk/ModuleRecord.h"

const ActivityKind<BattleGuessActivity> kBettingKind("Bet_Config");
const ActivityKind<CorvelGoActivity> kDiceKind("CORVELGO");
const ActivityKind<GoldEggActivity> kGoldEggKind("GOLDEGG");
const ActivityKind<MoneyCatActivity> kMoneyCatKind("WEALTHYCAT");
const ActivityKind<MythActivity> kMythKind("Myth"), kKingRankKind("KingRank");
const ActivityKind<MythActivityClubTaskList> kMythTasksKind("MYTH_CLUB_TASK");
const ActivityKind<MythClubRankActivity> kMythClubRankKind("MYTH_CLUB_RANK");
const ActivityKind<PotentialTreasureActivity> kTreasureKind("POTENTIAL");
const ActivityKind<RankActivity, RankActivityMediator> kRankKind("RANK"), kCollectKind("COLLECT"),
    kBattleValueKind("BATTLEVALUE");
const ActivityKind<RedpackRainActivity> kRainKind("REDPACKRAIN");
const ActivityKind<StageActivity> kEventStageKind("ACTIVITY_STAGE");

extern const ModuleRecord kActivityPlayModule =
    module("activityPlay")
        .started<MythSystem>()
        .singletons<PotentialTreasureSystem, RedpackRainSystem, StageActivitySystem>()
        .resets<MythSystem>({ResetId::kMyth})
        .view<ActivityCorvelGoExchangeMediator>("ActivityCorvelGoExchangeView", "asset/ui/play/dice_exchange.csb")
        .view<ActivityCorvelGoMediator>("ActivityCorvelGoView", "asset/ui/play/dice.csb")
        .view<ActivityStallMediator>("ActivityStallView", "asset/ui/play/stall.csb")
        .view<BattleGuessMainMediator>("BattleGuessMainView", "asset/ui/play/betting.csb")
        .view<BattleGuessRewardMediator>("BattleGuessRewardView", "asset/ui/play/betting_rewards.csb")
        .view<BattleValueMediator>("BattleValueView", "asset/ui/play/battle_value.csb")
        .view<CorvelGoRuleMediator>("CorvelGoRuleView", SpStageRuleMediator::kLayout)
        .view<GoldEggMediator>("GoldEggView", "asset/ui/play/eggs.csb")
        .view<MoneyCatActivityMediator>("MoneyCatActivityView", "asset/ui/play/cat.csb")
        .view<MythActivityMainMediator>("MythActivityMainView", "asset/ui/play/myth.csb")
        .view<MythActivityPlayerRankTipMediator>("MythActivityPlayerRankTipView", "asset/ui/play/myth_members.csb")
        .view<PotentialTreasureMediator>("PotentialTreasureView", "asset/ui/play/treasure.csb")
        .view<RedpackRainMediator>("RedpackRainView", "asset/ui/play/rain.csb")
        .view<StageActEmbattleMediator>("stageActEmbattleView", EmbattleMediator::kLayout)
        .view<StageActivityBuyTicketsMediator>("StageActivityBuyTicketsView", BuyTimesMediator::kLayout)
        .view<StageActivityMediator>("stageActivityView", "asset/ui/play/race.csb")
        .view<StageActivityWinMediator>("StageActivityWinView", BattleResultMediator::kLayout)
        .view<StageActivityWipeMediator>("StageActivityWipeView", "asset/ui/play/race_sweep.csb");
