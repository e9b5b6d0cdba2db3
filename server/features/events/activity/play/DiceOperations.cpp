// The walk round the board with a die.

#include "database/DataReader.h"
#include "foundation/Lots.h"
#include "qel/rules/ActivityPlayRules.h"
#include "qel/rules/Rewards.h"
#include "server/features/events/activity/Activities.h"
#include "server/player/Inventory.h"
#include "server/player/Payout.h"
#include "server/player/Shares.h"
#include "server/player/TaskCounter.h"

namespace {

// Moves a player's piece round a board of drawn cells and pays what it lands on. A throw is spent,
// the cell left behind is emptied, a lap is counted if the piece passes the end, and then the cell
// reached is paid. A finished lap lays a new board and may unlock a box, which the player opens or
// which is gathered up when the event ends. `gameTimes` holds all throws left and `freeTimes` the
// day's free ones among them, so spending or renewing a free throw has to change both.
const Value& getDiceMap(const RunningActivity& dice) {
  return DataReader::requireRecordById("FlowerGOMap", dice.getSetting("stageMap").asText());
}

const Value& getDiceElement(const Value& id) { return DataReader::getRecordById("FlowerGOElement", id.asText()); }

void layDiceBoard(RunningActivity& dice) {
  // The board maps the cell number, as text, to an element id. Numbering starts at 2, so cell 1,
  // where the piece begins, has no entry and pays nothing.
  Value board = Value::map();
  for (int cell = 2; cell <= DiceRules::kCells; ++cell)
    board.set(std::to_string(cell), Lots::pickByWeight(getDiceMap(dice)["Elements"].items(), [](const Value& id) {
                return getDiceElement(id)["Weight"].asInt();
              }));
  dice.set("chessBoardInfo", board);
}

// Gives the player the day's free throws, in place of those left from the day before. Throws from other sources are
// kept, since free ones are used up first.
void renewDicePlays(RunningActivity& dice) {
  const int64_t daily = dice.getSetting("dailyTimes").asInt();
  // With 7 throws left, 2 of them free, and 5 free ones a day, this adds 5 - 2 and leaves 10: the
  // 5 from other sources and 5 new free ones.
  dice.add("gameTimes", daily - dice.get("freeTimes").asInt());
  dice.set("freeTimes", daily);
  // The price of a purchase depends on this count, so each day starts again at the first price.
  dice.set("buyGameTimes", 0);
}

void beginDice(RunningActivity& dice) {
  dice.set("playerIndex", 1);
  dice.set("cycleNum", 0);
  layDiceBoard(dice);
  renewDicePlays(dice);
}

void completeLap(RunningActivity& dice) {
  const int64_t laps = dice.add("cycleNum", 1);
  const Value& boxes = getDiceMap(dice)["BoxReward"];
  // A box unlocks on the lap that equals its `amount`. Later laps no longer match it, so a box
  // that was taken isn't unlocked again. Keys count from 1, the list from 0.
  for (size_t i = 0; i < boxes.size(); ++i)
    if (boxes[i]["amount"] == laps) dice.set({"treasureBox", std::to_string(i + 1)}, TaskCounter::kDone);
  layDiceBoard(dice);
}

Value takeFromCell(RunningActivity& dice, int cell) {
  const Value& element = getDiceElement(dice.get({"chessBoardInfo", std::to_string(cell)}));
  // Cell 1 and cells already emptied have no element, and the answer is then an empty list.
  if (!element) return Value::list();
  if (element["Plays"].isOn()) {
    // Throws won here go to `gameTimes` alone. They don't count as free ones, so the next day's
    // renewal keeps them.
    dice.add("gameTimes", element["Plays"].asInt());
    return Payout::one(DiceRules::kFreePlay, element["Plays"].asInt());
  }
  // Keeps a merged sum of everything the cells have paid in this event, which tellDiceRewards
  // reports. Throws won aren't part of it.
  dice.set("getRewardInfo", Rewards::merge(Value::list({dice.get("getRewardInfo"), element["Reward"]})));
  return Payout::give(dice.player, element["Reward"]);
}

Value rollDie(Call& call, RunningActivity& dice) {
  call.require(dice.add("gameTimes", -1) >= 0, GS_NONE_LEFT_TODAY);
  // Free throws go first. While there are some, both counts drop by one.
  if (dice.get("freeTimes").isOn()) dice.add("freeTimes", -1);
  const auto point = static_cast<int>(Random::shared().random(DiceRules::kFaces));
  const int from = dice.get("playerIndex").asInt32(), to = DiceRules::getCellAfter(from, point);
  // Clears the cell that the piece leaves, not the one that it reaches. The board in the answer must still show what
  // the player takes now.
  dice.set({"chessBoardInfo", std::to_string(from)}, 0);
  dice.set("point", point);
  dice.set("playerIndex", to);
  // A lower cell number means that the piece went past the end. The new board is laid after the
  // old cell is cleared, so it stays whole, and before takeFromCell runs, so the reward comes from
  // the new board.
  if (to < from) completeLap(dice);
  return Value::map({{"reward", takeFromCell(dice, to)}});
}

Value buyDicePlays(Call& call, RunningActivity& dice) {
  call.require(!dice.getSetting("exchange").isOn(), GS_NOT_OPEN);
  // The number of purchases today picks the price: the first one makes the count 1 and reads entry
  // 0. After the last entry there is no number, and the purchase is refused.
  const Value& price = DataReader::getConfigValue("FG_extra")[dice.add("buyGameTimes", 1) - 1];
  call.require(price.isNumber(), GS_NONE_LEFT_TODAY);
  Inventory::take(call.player, DataReader::getConfigValue("FG_consume").text(), price.asInt());
  dice.add("gameTimes", dice.getSetting("timesABuy").asInt());
  return {};
}

Value openLapBox(Call& call, RunningActivity& dice) {
  const int64_t box = call.integer("boxIndex", 1, DiceRules::kBoxes);
  const std::string key = std::to_string(box);
  const Value state = dice.get({"treasureBox", key});
  call.require(state != TaskCounter::kTaken, GS_TAKEN_ALREADY);
  call.require(state == TaskCounter::kDone, GS_NOT_DONE);
  // Boxes go from open to done to taken. Marking the box here keeps listUnopenedLapBoxes from
  // paying it again at the end.
  dice.set({"treasureBox", key}, TaskCounter::kTaken);
  return Value::map({{"reward", Payout::give(call.player, getDiceMap(dice)["BoxReward"][box - 1]["showReward"])}});
}

Value tellDiceRewards(Call&, RunningActivity& dice) {
  return Value::map({{"getRewardInfo", dice.get("getRewardInfo")}});
}

Value exchangeDicePlays(Call& call, RunningActivity& dice) {
  // An event offers either this exchange of an item, one for each throw, or the purchase in
  // buyDicePlays, depending on the same setting.
  call.require(dice.getSetting("exchange").isOn(), GS_NOT_OPEN);
  const int64_t count = call.integer("count", 1, 999);
  Inventory::take(call.player, dice.getSetting("exchangeItem").text(), count);
  dice.add("gameTimes", count);
  return {};
}

Value listUnopenedLapBoxes(RunningActivity& dice) {
  Value lists = Value::list();
  const Value& boxes = getDiceMap(dice)["BoxReward"];
  for (size_t i = 0; i < boxes.size(); ++i)
    if (dice.get({"treasureBox", std::to_string(i + 1)}) == TaskCounter::kDone)
      lists.add(Payout::listOf(boxes[i]["showReward"]));
  return Rewards::merge(lists);
}

void walkVeteran(Record& veteran) {
  for (RunningActivity& dice : Activities::findByType(veteran, "CORVELGO")) {
    // Each call also lays a new board, so the veteran stands on the third one with two laps
    // counted.
    for (int lap = 0; lap < 2; ++lap) completeLap(dice);
    dice.set("treasureBox.1", TaskCounter::kTaken);
    dice.set("playerIndex", 5);
  }
}

}  // namespace

extern const Operations kDiceOperations = Operations()
                                              .on(Activities::kBegin, "CORVELGO", beginDice)
                                              .on(Activities::kNewDay, "CORVELGO", renewDicePlays)
                                              .on(Activities::kEnd, "CORVELGO", listUnopenedLapBoxes)
                                              .on(Activities::kAct, "CORVELGO:101", rollDie)
                                              .on(Activities::kAct, "CORVELGO:102", buyDicePlays)
                                              .on(Activities::kAct, "CORVELGO:103", openLapBox)
                                              .on(Activities::kAct, "CORVELGO:104", tellDiceRewards)
                                              .on(Activities::kAct, "CORVELGO:105", exchangeDicePlays)
                                              .on(Shares::kVeteran, "dice", Shares::kEvents, walkVeteran);
