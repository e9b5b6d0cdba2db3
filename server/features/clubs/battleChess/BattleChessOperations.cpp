// Battle chess at the game server: the queue, the card pool, the season's rewards and its leaderboard. The match itself
// is played in a `BattleChessRoom`.

#include "database/DataReader.h"
#include "server/features/clubs/autoChess/ChessRefusal.h"
#include "server/features/clubs/battleChess/BattleChessMatches.h"
#include "server/features/clubs/battleChess/BattleChessSeason.h"
#include "server/player/Inventory.h"
#include "server/player/Payout.h"
#include "server/player/Players.h"
#include "server/player/Shares.h"
#include "server/world/Townsfolk.h"

using BattleChessSeason::kKey;

namespace {

void requireNoMatch(Record& player) {
  refuseUnless(
      !BattleChessMatches::findMatchInfo(player) && BattleChessMatches::getState(player) == BattleChessPvpMatch::kIdle,
      ChessProblem::kInMatch);
}

// ---- Matches

Value tellRunningMatch(Call& call) {
  const Value match = BattleChessMatches::findMatchInfo(call.player);
  return match ? Value::map({{"matchInfo", match}}) : Value::map();
}

Value enterBattleChess(Call& call) {
  Board board = BattleChessSeason::openBoard(call.server);
  call.player.update({kKey, "rankSize"}, board.getTotal());
  return tellRunningMatch(call).set("rank", board.getPlace(call.player.getId()));
}

Value askForMatch(Call& call) {
  requireNoMatch(call.player);
  refuseUnless(BattleChessRules::isPoolValid(BattleChessSeason::getPool(call.player)), ChessProblem::kWrongPool);
  BattleChessMatches::joinQueue(call.player);
  return {};
}

Value cancelMatch(Call& call) {
  call.integer("cancelType", 1, 2);
  refuseUnless(!BattleChessMatches::findMatchInfo(call.player), ChessProblem::kInMatch);
  BattleChessMatches::leaveQueue(call.player);
  return {};
}

// Notes that the player still waits. The answer also tells of a match, in case its push was missed.
Value keepWaiting(Call& call) {
  if (BattleChessMatches::getState(call.player) == BattleChessPvpMatch::kMatching)
    BattleChessMatches::noteHeartbeat(call.player);
  return tellRunningMatch(call);
}

Value confirmMatch(Call& call) {
  refuseUnless(BattleChessMatches::findMatchInfo(call.player).isMap(), ChessProblem::kNoMatch);
  return {};
}

// Called when the player's game has tried to reach the match. `state` is 0 if it couldn't.
Value confirmConnection(Call& call) {
  confirmMatch(call);
  if (call["state"] && call.integer("state", 0, 1) == 0) return BattleChessMatches::withdraw(call.player), Value();
  BattleChessMatches::setState(call.player, BattleChessPvpMatch::kInBattle);
  return {};
}

Value tellLastMatch(Call& call) { return call.player[kKey]["lastMatch"]; }

// Returns the result of the match that has just ended, which the room has settled already.
Value tellResult(Call& call) {
  refuseUnless(call.player[kKey].has("lastMatch"), ChessProblem::kNoMatch);
  refuseUnless(!BattleChessMatches::findMatchInfo(call.player), ChessProblem::kInMatch);
  return tellLastMatch(call);
}

void findMatchAtLogin(Call& call, Value&) {
  BattleChessMatches::leaveQueue(call.player);
  if (BattleChessMatches::findMatchInfo(call.player))
    BattleChessMatches::setState(call.player, BattleChessPvpMatch::kConnectingPvp);
}

// ---- Cards, rewards, the board

// Puts cards into the player's pool, or takes them out. Cards that `cardInfo` doesn't name stay as they are.
Value editPool(Call& call) {
  requireNoMatch(call.player);
  for (const auto& [id, state] : call.map("cardInfo", 100).entries()) {
    call.require(state == BattleChessPvpCardPool::kIn || state == BattleChessPvpCardPool::kIdle);
    refuseUnless(call.player[kKey]["battleCardPool"].has(id), ChessProblem::kWrongPool);
    call.player.update({kKey, "battleCardPool", id, "state"}, state.asInt());
  }
  refuseUnless(BattleChessRules::isPoolValid(BattleChessSeason::getPool(call.player)), ChessProblem::kWrongPool);
  return {};
}

// Sells the card of the running season. A request may name it as `chessId`; another card there is refused.
Value buySeasonCard(Call& call) {
  const std::string cardId = call.player[kKey]["seasonCard"].asText();
  call.require(!cardId.empty(), GS_NOT_OPEN);
  refuseUnless(!call["chessId"] || call["chessId"] == cardId, ChessProblem::kSeasonOver);
  call.require(!call.player[kKey]["battleCardPool"].has(cardId), GS_OWNED_ALREADY);
  Inventory::take(call.player, "IR_Diamond", DataReader::getConfigValue("AutoChessPVP_SeasonCardPrice").asInt());
  BattleChessSeason::giveCard(call.player, cardId);
  return {};
}

Value takeGradeReward(Call& call) {
  const Value& grade = call.record("AutoChessPVPGrade", "grade");
  const Value standing = call.player[kKey];
  call.require(standing["maxScore"].asInt() >= grade["ScoreLow"].asInt(), GS_NOT_DONE);
  call.require(!standing["receiveReward"].has(grade["Id"].text()), GS_TAKEN_ALREADY);
  call.player.set({kKey, "receiveReward", grade["Id"].text()}, 1);
  return Value::map({{"rewards", Payout::giveOrRefuse(call.player, grade["Reward"])}});
}

Value getSeasonRankPage(Call& call) {
  constexpr int64_t kMostRows = 50;
  const int64_t first = call.integer("start", 1, 100'000), last = call.integer("end", first, first + kMostRows - 1);
  Board board = BattleChessSeason::openBoard(call.server);
  Value page = board.describePage(first, last, call.player.getId());
  if (!page.has("pr")) page.set("pr", board.describe({{call.player[kKey]["score"].asInt()}, call.player.getId(), -1}));
  return page;
}

void rankTownsfolkScores(Board& board) {
  if (!board.needsFilling(3600)) return;
  for (const Townsfolk::Townsman& townsman : Townsfolk::getAll())
    if (const auto score = BattleChessSeason::getTownsmanScore(board.getServer(), townsman.rid))
      board.set(townsman.rid, {*score});
}

void giveVeteranSeason(Record& veteran) {
  constexpr int64_t kScore = 320;
  BattleChessSeason::addScore(veteran, kScore);
  veteran.set({kKey, "lastSeason"}, std::to_string(veteran[kKey]["atSeason"].asInt() - 1));
  veteran.set({kKey, "lastGrade"}, "4");
}

}  // namespace

extern const Operations kBattleChessOperations =
    Operations()
        .onLogin(findMatchAtLogin)
        .onTick(BattleChessMatches::matchWaiting)
        .on(Players::kOpened, "AutoChess", BattleChessSeason::open)
        .on(Players::kCatchUp, BattleChessSeason::renew)
        .on(Board::kFill, BattleChessSeason::kBoard, rankTownsfolkScores)
        .on(Shares::kVeteran, "battleChess", Shares::kModes, giveVeteranSeason)
        .lockedBy("AutoChess")
        .on(41920, tellRunningMatch)
        .on(41921, enterBattleChess)
        .on(41922, askForMatch)
        .on(41923, cancelMatch)
        .on(41924, keepWaiting)
        .on(41925, confirmMatch)
        .on(41926, confirmConnection)
        .on(41927, tellResult)
        .on(41928, tellRunningMatch)
        .on(41929, editPool)
        .on(41930, takeGradeReward)
        .on(41931, getSeasonRankPage)
        .on(41932, buySeasonCard)
        .on(41933, tellLastMatch);
