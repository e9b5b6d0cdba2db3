#include "qel/base/game/QelGame.h"
#include "qel/gameplay/events/activity/controller/ActivitySystem.h"
#include "qel/gameplay/events/activity/controller/MythActivitySystem.h"
#include "tests/everything/ViewSamples.h"
#include "tests/support/TestServer.h"
#include "vosk/Injector.h"

namespace {

ViewSample::Make withEvent(const char* id, Value data = {}) {
  return [id, data](QelGame& game) {
    BaseActivity* activity = game.getInjector()->getInstance<ActivitySystem>()->getActivityById(id);
    return Value(data).set("activity", Ref<BaseActivity>(activity)).set("activityId", id);
  };
}

Value listRaceConditions() {
  Value conditions = Value::list();
  for (const char* id : {"Tough", "Fierce", "Relief"})
    conditions.add(Value::map({{"id", id}, {"type", "boss"}, {"choose", conditions.empty() ? 1 : 0}}));
  return conditions;
}

Value fetchMythMembers(QelGame& game) {
  const auto isAnswered = std::make_shared<bool>(false);
  game.getInjector()->getInstance<ActivitySystem>()->getMythActivitySystem()->requestMythPlayerRankData(
      "Myth", "MythClubs", 1, 20, [isAnswered](const Response&) { *isAnswered = true; });
  TestServer::travelUntil([isAnswered] { return *isAnswered; });
  return Value::map({{"activityId", "Myth"}, {"activityChildId", "MythClubs"}, {"rewards", "MythClub_1"}});
}

const Value kFoundGold = Value::list({Value::map({{"code", "IR_Gold"}, {"amount", 4500}})});

const ViewSample kBetRewards("BattleGuessRewardView", withEvent("BattleGuess"));
const ViewSample kDiceExchange("ActivityCorvelGoExchangeView",
                               withEvent("FlowerGo", Value::map({{"fromItemId", "IM_Mooncake"}})));
const ViewSample kDiceFinds("CorvelGoRuleView", Value::map({{"rule", kFoundGold}}));
const ViewSample kMythMembers("MythActivityPlayerRankTipView", fetchMythMembers);
const ViewSample kRaceEmbattle("stageActEmbattleView",
                               Value::map({{"diffId", "DuanWu_1_Easy"}, {"condition", listRaceConditions()}}));
const ViewSample kRaceStall("ActivityStallView", withEvent("BoatRace"));
const ViewSample kRaceSweep("StageActivityWipeView",
                            Value::map({{"fixedNum", 5}, {"costTicketNum", 5}, {"rewardTotalScore", 120}}));
const ViewSample kRaceTickets("StageActivityBuyTicketsView", withEvent("BoatRace"));
const ViewSample kRaceWin("StageActivityWinView",
                          Value::map({{"data", Value::map({{"score", 24}, {"lastMaxScore", 20}})}}));

// The line under the eggs is drawn at random.
const MeantSo kEggWords("GoldEggView", "txt_tip#0 stands");

}  // namespace
