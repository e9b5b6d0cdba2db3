// Auto chess for one player: a run through the stages, and the reward cards that are turned after it. The player's
// "fightCardPlayData" holds the seat (`ChessSeat::toValue`) and {inGame, freeTimes, challengeTimes, stagesWon,
// bestStage, hasFlops, flopCount}.

#include "database/DataReader.h"
#include "qel/rules/RankType.h"
#include "qel/rules/autoChess/ChessComputer.h"
#include "qel/rules/autoChess/ChessRun.h"
#include "server/features/clubs/autoChess/ChessRefusal.h"
#include "server/player/Deeds.h"
#include "server/player/Inventory.h"
#include "server/player/Payout.h"
#include "server/player/Shares.h"
#include "server/world/Board.h"
#include "server/world/Count.h"
#include "server/world/Townsfolk.h"

namespace {

constexpr std::string_view kRunKey = "fightCardPlayData";

void setInRun(Record& player, const Value& fields) {
  for (const auto& [key, value] : fields.entries()) player.update({kRunKey, key}, value);
}

ChessSeat requireRunSeat(const Record& player) {
  refuseUnless(player[kRunKey]["inGame"].isOn(), ChessProblem::kNotInRun);
  ChessSeat seat(ChessMode::kRun);
  seat.synchronize(player[kRunKey]);
  return seat;
}

Value drawFlopReward(const Record& player) {
  return Payout::one(ChessRun::drawFlop(player[kRunKey]["stagesWon"].asInt32(), Random::shared()).id);
}

void mailFreeFlops(Record& player) {
  if (!player[kRunKey]["hasFlops"].isOn()) return;
  Value cards = Value::list();
  for (int flop = player[kRunKey]["flopCount"].asInt32(); flop < ChessRun::kFreeFlops; ++flop)
    cards.add(drawFlopReward(player)[0]);
  if (!cards.empty()) Mail::send(player.getServer(), player.getId(), {.configId = "AutoChessFlops", .rewards = cards});
}

void payForRun(Record& player) {
  if (Count freeRuns(player, "AutoChessRun"); freeRuns.getLeft() > 0) return freeRuns.use();
  if (player[kRunKey]["challengeTimes"].asInt() > 0) return void(player.add({kRunKey, "challengeTimes"}, -1));
  refuseUnless(Inventory::count(player, ChessRun::kTicketId) > 0, ChessProblem::kNoRunLeft);
  Inventory::take(player, "IM_AutoTimes", 1);
}

Value startRun(Call& call) {
  refuseUnless(!call.player[kRunKey]["inGame"].isOn(), ChessProblem::kInRun);
  payForRun(call.player);
  mailFreeFlops(call.player);
  ChessSeat seat(ChessMode::kRun);
  seat.begin(ChessRun::getDeck(), Random::shared());
  setInRun(call.player,
           seat.toValue().set("inGame", true).set("stagesWon", 0).set("hasFlops", false).set("flopCount", 0));
  return {};
}

Value tellRun(Call& call) { return call.player[kRunKey]; }

Value buyRunCard(Call& call) {
  ChessSeat seat = requireRunSeat(call.player);
  const size_t offer = readChessPlace(call, "cardIndex");
  refuseFor(seat.checkBuy(offer));
  const bool hasMerged = seat.buy(offer);
  setInRun(call.player, seat.toValue());
  return Value::map({{"compound", int{hasMerged}}});
}

// The game counts `cardIndex` from 1 in this request only, and from 0 in all others.
Value sellRunCard(Call& call) {
  ChessSeat seat = requireRunSeat(call.player);
  const auto slot = static_cast<size_t>(call.integer("cardIndex", 1, kChessSlotCount) - 1);
  refuseFor(seat.checkSell(slot));
  seat.sell(slot);
  setInRun(call.player, seat.toValue());
  return {};
}

Value fieldRunCard(Call& call) {
  ChessSeat seat = requireRunSeat(call.player);
  const size_t handCard = readChessPlace(call, "cardIndex");
  refuseFor(seat.checkField(handCard));
  seat.field(handCard);
  setInRun(call.player, seat.toValue());
  return {};
}

Value raiseRunShop(Call& call) {
  ChessSeat seat = requireRunSeat(call.player);
  refuseFor(seat.checkLevelUp());
  seat.levelUp();
  setInRun(call.player, seat.toValue());
  return {};
}

Value refreshRunShop(Call& call) {
  ChessSeat seat = requireRunSeat(call.player);
  refuseFor(seat.checkRefresh());
  seat.refresh(ChessRun::getDeck(), Random::shared());
  setInRun(call.player, seat.toValue());
  return {};
}

Value lockRunShop(Call& call) {
  ChessSeat seat = requireRunSeat(call.player);
  seat.setLocked(call.integer("isLock", 0, 1) == 1);
  setInRun(call.player, seat.toValue());
  return {};
}

Value payStage(Record& player, const ChessSeat& seat) {
  const int stageId = seat.getRound();
  const Value& stage = ChessRun::getStage(stageId);
  player.set({kRunKey, "stagesWon"}, stageId);
  if (stageId > player[kRunKey]["bestStage"].asInt()) {
    player.set({kRunKey, "bestStage"}, stageId);
    player.add({kRunKey, "challengeTimes"}, stage["ChallengeTimes"].asInt());
  }
  Board(player.getServer(), RankType::kAutoChessPass).keepBest(player.getId(), {stageId, seat.getCombat()});
  Deeds::note(player, "autoChessStageWon");
  return Payout::give(player, stage["Reward"]);
}

Value fightStage(Call& call) {
  ChessSeat seat = requireRunSeat(call.player);
  refuseUnless(seat.countFielded() > 0, ChessProblem::kNothingFielded);
  const bool hasWon = ChessRun::winsStage(seat);
  const Value rewards = hasWon ? payStage(call.player, seat) : Value::list();
  if (hasWon && seat.getRound() < ChessRun::getStageCount()) {
    seat.beginNextRound(ChessRun::getDeck(), Random::shared());
    setInRun(call.player, seat.toValue());
  } else {
    setInRun(call.player, Value::map({{"inGame", false}, {"hasFlops", true}}));
  }
  return Value::map({{"win", int{hasWon}}, {"rewards", rewards}});
}

Value flopRewardCard(Call& call) {
  const std::optional<int64_t> price = ChessRun::getFlopPrice(call.player[kRunKey]["flopCount"].asInt32());
  refuseUnless(call.player[kRunKey]["hasFlops"].isOn() && price, ChessProblem::kNoFlopLeft);
  if (*price > 0) Inventory::take(call.player, "IR_Diamond", *price);
  return Value::map({{"count", call.player.add({kRunKey, "flopCount"}, 1)},
                     {"reward", Payout::giveOrRefuse(call.player, drawFlopReward(call.player))}});
}

Value getChessRankPage(Call& call) {
  constexpr int64_t kMostRows = 50;
  const auto type = static_cast<int>(call.integer("rankType", RankType::kAutoChessCombat, RankType::kAutoChessPass));
  const int64_t first = call.integer("start", 1, 100'000), last = call.integer("end", first, first + kMostRows - 1);
  Board board(call.server, type);
  const auto describe = [&](const Board::Row& row) { return board.describe(row).set("second", row.second); };
  Value page = Value::map({{"lb", Value::list()}});
  for (const Board::Row& row : board.getRows(first, last)) page.edit("lb").add(describe(row));
  return page.set("pr", describe(board.find(call.player.getId()).value_or(Board::Row{{}, call.player.getId(), -1})));
}

// One in five of the townsfolk plays, and has made one run.
void rankTownsfolkRuns(Board& board) {
  if (!board.needsFilling()) return;
  for (const Townsfolk::Townsman& townsman : Townsfolk::getAll()) {
    Random random = Townsfolk::getRandom(townsman.rid, "autoChessRun");
    if (townsman.level < ChessRun::getOpeningLevel() || random.random(5) > 1) continue;
    const ChessRun::Outcome run = ChessRun::play(ChessComputer::plan, random);
    if (run.stagesWon > 0) board.set(townsman.rid, {run.stagesWon, run.combat});
  }
}

void giveVeteranTickets(Record& veteran) { Inventory::give(veteran, "IM_AutoTimes", 3); }

}  // namespace

extern const Operations kAutoChessRunOperations =
    Operations()
        .on(Board::kFill, RankType::kAutoChessPass, rankTownsfolkRuns)
        .on(Shares::kVeteran, "autoChessRuns", Shares::kModes, giveVeteranTickets)
        .lockedBy("AutoChess")
        .on(41901, startRun)
        .on(41902, tellRun)
        .on(41903, buyRunCard)
        .on(41904, sellRunCard)
        .on(41905, fieldRunCard)
        .on(41906, raiseRunShop)
        .on(41907, refreshRunShop)
        .on(41908, lockRunShop)
        .on(41909, fightStage)
        .on(41910, flopRewardCard)
        .on(41911, getChessRankPage);
