// A stone that the player cracks layer by layer. The prize of the open layer waits under "prize": {weekDay, layer,
// reward, isDoubled}.

#include "database/DataReader.h"
#include "foundation/Lots.h"
#include "foundation/TimeUtil.h"
#include "qel/rules/ActivityPlayRules.h"
#include "server/features/events/activity/Activities.h"
#include "server/player/Inventory.h"
#include "server/player/Payout.h"
#include "server/player/Shares.h"

namespace {

constexpr int kPrizeStillWaits = 52470, kNoPrizeWaits = 52471;

void beginTreasureDay(RunningActivity& stone) {
  stone.set("freeDrawTimes", 0);
  stone.set("freeEndTime", 0);
}

void revealLayer(RunningActivity& stone, int weekDay, int layer) {
  const Value& offer = DataReader::requireRecordById("PotentialTreasure", stone.getSetting("week")[weekDay].asText());
  const Value reward = Lots::pick(offer["Layer" + std::to_string(layer)].items());
  stone.set("prize", Value::map({{"weekDay", weekDay}, {"layer", layer}, {"reward", reward}, {"isDoubled", false}}));
}

void useFreeCrack(Call& call, RunningActivity& stone, bool skipsCoolDown) {
  call.require(stone.add("freeDrawTimes", 1) <= stone.getSetting("freeTimes").asInt(), GS_NONE_LEFT_TODAY);
  const int64_t coolDown = stone.getSetting("freeCoolDown").asInt();
  const int64_t left = stone.get("freeEndTime").asInt() / 1000 - call.server.now();
  call.require(skipsCoolDown || left <= 0, GS_COOLING_DOWN);
  if (const int64_t price = TreasureRules::getSkipPrice(left, coolDown, stone.getSetting("freeCostDiamond").asInt()))
    Inventory::take(call.player, "IR_Diamond", price);
  stone.set("freeEndTime", (call.server.now() + coolDown) * 1000);
}

Value crackStone(Call& call, RunningActivity& stone) {
  using TreasureRules::DrawType;
  const auto type = static_cast<DrawType>(call.integer("drawType", 0, 2));
  call.require(stone.get("prize").empty(), kPrizeStillWaits);
  if (type == DrawType::kPaid)
    Inventory::take(call.player, "IR_Diamond", stone.getSetting("drawCost").asInt());
  else
    useFreeCrack(call, stone, type == DrawType::kSkipCoolDown);
  revealLayer(stone, TimeUtil::remoteDate(call.server.now() - kGameDay.hour * 3600).wday - 1, 1);
  return {};
}

Value listWaitingPrize(RunningActivity& stone) {
  const Value prize = stone.get("prize");
  return prize.empty() ? Value::list()
                       : Payout::times(Value::list({prize["reward"]}), prize["isDoubled"].isOn() ? 2 : 1);
}

Value takeStonePrize(Call& call, RunningActivity& stone) {
  const Value rewards = listWaitingPrize(stone);
  call.require(!rewards.empty(), kNoPrizeWaits);
  stone.set("prize", Value::map());
  return Value::map({{"rewards", Payout::give(call.player, rewards)}});
}

Value requireUndoubledPrize(Call& call, const RunningActivity& stone) {
  const Value prize = stone.get("prize");
  call.require(!prize.empty(), kNoPrizeWaits);
  call.require(!prize["isDoubled"].isOn(), GS_NONE_LEFT);
  return prize;
}

Value openNextLayer(Call& call, RunningActivity& stone) {
  const Value prize = requireUndoubledPrize(call, stone);
  const int layer = prize["layer"].asInt32();
  call.require(layer < TreasureRules::kLayers, GS_NONE_LEFT);
  Inventory::take(call.player, "IR_Diamond", stone.getSetting("openCosts")[layer - 1].asInt());
  revealLayer(stone, prize["weekDay"].asInt32(), layer + 1);
  return {};
}

Value doubleStonePrize(Call& call, RunningActivity& stone) {
  const int layer = requireUndoubledPrize(call, stone)["layer"].asInt32();
  Inventory::take(call.player, "IR_Diamond", stone.getSetting("doubleCosts")[layer - 1].asInt());
  stone.set("prize.isDoubled", true);
  return {};
}

void crackAsVeteran(Record& veteran) {
  for (RunningActivity& stone : Activities::findByType(veteran, "POTENTIAL")) stone.set("freeDrawTimes", 1);
}

}  // namespace

extern const Operations kTreasureOperations =
    Operations()
        .on(Activities::kBegin, "POTENTIAL", beginTreasureDay)
        .on(Activities::kNewDay, "POTENTIAL", beginTreasureDay)
        .on(Activities::kEnd, "POTENTIAL", listWaitingPrize)
        .on(Activities::kAct, "POTENTIAL:101", crackStone)
        .on(Activities::kAct, "POTENTIAL:102", takeStonePrize)
        .on(Activities::kAct, "POTENTIAL:103", openNextLayer)
        .on(Activities::kAct, "POTENTIAL:104", doubleStonePrize)
        .on(Shares::kVeteran, "treasureStone", Shares::kEvents, crackAsVeteran);
