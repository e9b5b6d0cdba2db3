#include "server/features/clubs/battleChess/BattleChessRoom.h"

#include <algorithm>

#include "database/DataReader.h"
#include "server/features/clubs/autoChess/ChessRefusal.h"

namespace {

std::vector<ChessDeck> listDecks(const std::vector<BattleChessRoom::Entrant>& entrants) {
  std::vector<ChessDeck> decks;
  for (const BattleChessRoom::Entrant& entrant : entrants) decks.push_back(entrant.deck);
  return decks;
}

int64_t readSecondsAsMs(std::string_view constant) { return DataReader::getConfigValue(constant).asInt() * 1000; }

}  // namespace

BattleChessRoom::BattleChessRoom(const std::vector<Entrant>& entrants, Host host, Random random, int64_t nowMs)
    : _host(std::move(host)), _match(listDecks(entrants), random), _nowMs(nowMs) {
  for (const Entrant& entrant : entrants) _seated.push_back({entrant.rid, entrant.isPerson});
  beginPhase(BattleChessPhase::kLoading, readSecondsAsMs("AutoChessPVP_ConnectSeconds"));
}

std::optional<size_t> BattleChessRoom::findSeat(const std::string& rid) const {
  for (size_t player = 0; player < _seated.size(); ++player)
    if (_seated[player].rid == rid && _seated[player].isPlaying()) return player;
  return {};
}

bool BattleChessRoom::isAwaited(const Seated& seated) const {
  const bool isBackSoon = !seated.isOnline && _nowMs - seated.awaySinceMs < kLongestAbsenceMs;
  return seated.isPresent() || (seated.isPlaying() && seated.hasJoined && isBackSoon);
}

// ---- Coming and going

void BattleChessRoom::join(size_t player) {
  if (std::exchange(_seated[player].isWelcomed, true)) return;
  _seated[player].hasJoined = true;
  for (const Seated& other : _seated) {
    if (!other.isPlaying()) continue;
    _host.tellLoaded(other.rid, _seated[player].rid);
    if (other.hasJoined && &other != &_seated[player]) _host.tellLoaded(_seated[player].rid, other.rid);
  }
  if (_phase == BattleChessPhase::kLoading) return;
  sendStates();
  send(_seated[player].rid, BattleChessProtocol::kStart, Value::map());
}

void BattleChessRoom::setOnline(const std::string& rid, bool isOnline, int64_t nowMs) {
  const std::optional<size_t> player = findSeat(rid);
  if (!player) return;
  Seated& seated = _seated[*player];
  seated.isOnline = isOnline;
  seated.isWelcomed = false;
  if (!isOnline) seated.awaySinceMs = nowMs;
  if (_phase != BattleChessPhase::kLoading) sendStates();
}

void BattleChessRoom::letGo(const std::string& rid) {
  const std::optional<size_t> player = findSeat(rid);
  if (!player) return;
  // A player who has lost all lives already has their final place in the match, and only stops watching.
  const bool hasLeft = _match.getPlayers()[*player].place == 0;
  _match.leave(*player);
  settle(*player, hasLeft);
  if (_phase != BattleChessPhase::kClashing) settlePlaced();
  if (_phase != BattleChessPhase::kLoading) sendStates();
}

bool BattleChessRoom::withdraw(const std::string& rid) {
  const std::optional<size_t> player = findSeat(rid);
  if (!player || _seated[*player].hasJoined) return false;
  _seated[*player].isSettled = true;
  endWithoutPersons();
  return true;
}

// ---- Questions

RealTimeRoom::Answer BattleChessRoom::handle(const std::string& rid, int operation, const Value& params) {
  const std::optional<size_t> player = findSeat(rid);
  if (!player) return GS_NOT_ALLOWED;
  if (operation < BattleChessProtocol::kJoin || operation > BattleChessProtocol::kAddCard) return GS_UNKNOWN_OPERATION;
  if (operation == BattleChessProtocol::kJoin) {
    Parameters::require(params["roomId"] == getId(), GS_NOT_ALLOWED);
    join(*player);
    return {};
  }
  if (operation == BattleChessProtocol::kLeave) return letGo(rid), GS_SUCCESS;
  return {GS_SUCCESS, move(*player, operation, Parameters(params))};
}

Value BattleChessRoom::move(size_t player, int operation, const Parameters& params) {
  Seated& seated = _seated[player];
  const bool isOfConsole = operation >= BattleChessProtocol::kAddGold;
  params.require(seated.hasJoined && (!isOfConsole || _host.hasConsoleRight(seated.rid)), GS_NOT_ALLOWED);
  const int64_t moveId = params.integer("moveId", 1, INT32_MAX);
  if (moveId <= seated.lastMoveId) return {};
  refuseUnless(_phase == BattleChessPhase::kPlanning && params["round"] == _match.getRound(), ChessProblem::kRoundOver);
  const bool wasReady = seated.isReady;
  const Value answer = isOfConsole ? useConsole(player, operation, params) : makeMove(player, operation, params);
  seated.lastMoveId = moveId;
  if (seated.isReady != wasReady)
    sendStates();
  else
    sendState(player);
  return answer;
}

Value BattleChessRoom::makeMove(size_t player, int operation, const Parameters& params) {
  ChessSeat& seat = _match.getSeat(player);
  switch (operation) {
    case BattleChessProtocol::kBuy:
      refuseFor(seat.checkBuy(readChessPlace(params, "index")));
      return Value::map({{"compound", int{seat.buy(readChessPlace(params, "index"))}}});
    case BattleChessProtocol::kSell: sell(seat, params); break;
    case BattleChessProtocol::kField:
      refuseFor(seat.checkField(readChessPlace(params, "index")));
      seat.field(readChessPlace(params, "index"));
      break;
    case BattleChessProtocol::kMove:
      refuseFor(seat.checkMove(readChessPlace(params, "index"), readChessPlace(params, "to")));
      seat.move(readChessPlace(params, "index"), readChessPlace(params, "to"));
      break;
    case BattleChessProtocol::kRefresh:
      refuseFor(seat.checkRefresh());
      _match.refreshShop(player);
      break;
    case BattleChessProtocol::kLevelUp:
      refuseFor(seat.checkLevelUp());
      seat.levelUp();
      break;
    case BattleChessProtocol::kLock: seat.setLocked(params.integer("isLock", 0, 1) == 1); break;
    case BattleChessProtocol::kReady: _seated[player].isReady = true; break;
  }
  return {};
}

void BattleChessRoom::sell(ChessSeat& seat, const Parameters& params) {
  const size_t index = readChessPlace(params, "index");
  if (static_cast<BattleChessPvpCardState>(params.integer("state", 0, 1)) == BattleChessPvpCardState::kFight) {
    refuseFor(seat.checkSell(index));
    return seat.sell(index);
  }
  refuseFor(seat.checkSellFromHand(index));
  seat.sellFromHand(index);
}

Value BattleChessRoom::useConsole(size_t player, int operation, const Parameters& params) {
  ChessSeat& seat = _match.getSeat(player);
  if (operation == BattleChessProtocol::kAddGold) {
    seat.addCoins(DataReader::getConfigValue("AutoChessPVP_ConsoleCoins").asInt32());
    return {};
  }
  const Value& card = params.record("AutoChessPVPLib", "chessId");
  return Value::map(
      {{"chessId", card["Id"]}, {"compound", int{seat.addCard(*ChessCardInfo::find(card["CardId"].text()))}}});
}

// ---- Time

void BattleChessRoom::update(int64_t nowMs) {
  _nowMs = nowMs;
  if (isOver() || !isPhaseDone()) return;
  if (_phase == BattleChessPhase::kLoading) return start();
  if (_phase == BattleChessPhase::kPlanning) return clash();
  endClash();
}

// If no person is there, a round takes all of its time, so that a player who restarts the game misses little.
bool BattleChessRoom::isPhaseDone() const {
  if (_nowMs >= _phaseEndMs) return true;
  if (_phase == BattleChessPhase::kLoading)
    return std::ranges::all_of(_seated, [](const Seated& one) { return !one.isPlaying() || one.hasJoined; });
  return _phase == BattleChessPhase::kPlanning && std::ranges::any_of(_seated, &Seated::isPresent) &&
         std::ranges::all_of(_seated, [this](const Seated& one) { return !isAwaited(one) || one.isReady; });
}

void BattleChessRoom::beginPhase(BattleChessPhase phase, int64_t durationMs) {
  _phase = phase;
  _phaseEndMs = _nowMs + durationMs;
  for (Seated& seated : _seated) seated.isReady = false;
}

void BattleChessRoom::start() {
  beginPhase(BattleChessPhase::kPlanning, readSecondsAsMs("AutoChessPVP_FirstPlanSeconds"));
  sendStates();
  for (const Seated& seated : _seated)
    if (seated.isPresent()) send(seated.rid, BattleChessProtocol::kStart, Value::map());
}

void BattleChessRoom::clash() {
  for (size_t player = 0; player < _seated.size(); ++player)
    if (_match.getPlayers()[player].place == 0 && !isAwaited(_seated[player])) _match.letComputerPlan(player);
  Value clashes = Value::list();
  int64_t mostMeetings = 0;
  for (const ChessMatch::Pairing& pairing : _match.fight()) {
    clashes.add(describeClash(pairing));
    mostMeetings = std::max<int64_t>(mostMeetings, std::ssize(pairing.clash.meetings));
  }
  using namespace BattleChessRules;
  beginPhase(BattleChessPhase::kClashing, kClashOpeningMs + mostMeetings * kMeetingMs + kClashClosingMs);
  for (const Seated& seated : _seated)
    if (seated.isPresent()) send(seated.rid, BattleChessProtocol::kClashes, Value::map({{"clashes", clashes}}));
  sendStates();
}

void BattleChessRoom::endClash() {
  settlePlaced();
  if (isOver()) return;
  _match.beginNextRound();
  beginPhase(BattleChessPhase::kPlanning, readSecondsAsMs("AutoChessPVP_PlanSeconds"));
  sendStates();
}

void BattleChessRoom::settlePlaced() {
  for (size_t player = 0; player < _seated.size(); ++player)
    if (_seated[player].isPlaying() && _match.getPlayers()[player].place != 0) settle(player, false);
}

// Ends the match when no person plays any more, since townsfolk don't play on among themselves.
void BattleChessRoom::endWithoutPersons() {
  if (std::ranges::none_of(_seated, &Seated::isPlaying)) _phase = BattleChessPhase::kOver;
}

void BattleChessRoom::settle(size_t player, bool hasLeft) {
  _seated[player].isSettled = true;
  endWithoutPersons();
  sendState(player);
  _host.settle({getId(), _seated[player].rid, _match.getPlayers()[player].place, hasLeft, describePlayers()});
}

// ---- What players are told

Value BattleChessRoom::describePlayers() const {
  Value players = Value::list();
  for (size_t i = 0; i < _seated.size(); ++i) {
    const ChessMatch::Player& player = _match.getPlayers()[i];
    players.add(Value::map({{"rid", _seated[i].rid},
                            {"lives", std::max(0, player.lives)},
                            {"place", player.place},
                            {"isReady", _seated[i].isReady},
                            {"isAway", _seated[i].isPlaying() && !_seated[i].isPresent()},
                            {"slots", writeChessSlots(player.lastFought)}}));
  }
  return players;
}

Value BattleChessRoom::describeClash(const ChessMatch::Pairing& pairing) const {
  Value sides = Value::list(), meetings = Value::list();
  for (size_t side = 0; side < 2; ++side) {
    Value powers = Value::list();
    for (const int64_t power : pairing.clash.sides[side].powers) powers.add(power);
    sides.add(Value::map({{"rid", _seated[pairing.players[side]].rid},
                          {"cards", writeChessCards(pairing.clash.sides[side].cards)},
                          {"powers", powers},
                          {"livesLost", pairing.clash.getLivesLost(side)}}));
  }
  for (const ChessClash::Meeting& meeting : pairing.clash.meetings)
    meetings.add(Value::map({{"cards", Value::list({meeting.cards[0], meeting.cards[1]})},
                             {"powersLeft", Value::list({meeting.powersLeft[0], meeting.powersLeft[1]})}}));
  return Value::map({{"isAgainstCopy", pairing.isAgainstCopy}, {"sides", sides}, {"meetings", meetings}});
}

void BattleChessRoom::sendState(size_t player) const {
  const Seated& seated = _seated[player];
  if (!seated.hasJoined) return;
  send(seated.rid, BattleChessProtocol::kState,
       Value::map({{"phase", seated.isSettled ? BattleChessPhase::kOver : _phase},
                   {"round", _match.getRound()},
                   {"leftMs", _phaseEndMs - _nowMs},
                   {"lastMoveId", seated.lastMoveId},
                   {"seat", _match.getPlayers()[player].seat.toValue()},
                   {"players", describePlayers()}}));
}

void BattleChessRoom::sendStates() const {
  for (size_t player = 0; player < _seated.size(); ++player)
    if (_seated[player].isPresent()) sendState(player);
}
