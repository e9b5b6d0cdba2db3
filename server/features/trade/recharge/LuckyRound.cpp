/*
 * Runs the round of a pack that all players share. The constructor takes the times from the
 * calendar, while shares and winner are read from the store at each call, so objects made for the
 * same round see the same state. `addLuck` and `draw` read that state, change it and write it back
 * whole. The total that limits the sale and sizes the draw is the players' luck plus a part that
 * grows with the time of the sale.
 */
#include "server/features/trade/recharge/LuckyRound.h"

#include <algorithm>

#include "server/core/GameServer.h"
#include "server/player/Players.h"
#include "server/world/Calendar.h"
#include "server/world/Mail.h"
#include "server/world/Townsfolk.h"

LuckyRound::LuckyRound(GameServer& server, const Value& pack) : _server(server), _pack(pack) {
  const std::string_view id = pack["Id"].text();
  const CalendarPhase phase = Calendar::now(server, id);
  // In the gap after a round, this is already the next round, which waits to open.
  const CalendarPhase sale = Calendar::at(id, phase.isGap() ? phase.nextRunStart : phase.runStart);
  _run = sale.run;
  _opensAt = sale.start;
  _stopsAt = sale.end;
  // The phase after the sale starts at `sale.end`, and its end is the time of the draw.
  _drawnAt = Calendar::at(id, sale.end).end;
  _endsAt = sale.runEnd;
}

// Returns {run, shares: rid to {luck, times}, winner}.
Value LuckyRound::getState() const {
  const Ref<Record> record = _server.getStore().find("luckyPack", _pack["Id"].asText());
  // A saved round of another run reads as a fresh one, without shares or winner, and the next
  // `setState` writes over it.
  return record && record->get("round.run") == _run ? Value(record->get("round")) : Value::map({{"run", _run}});
}

void LuckyRound::setState(Value state) {
  _server.getStore().findOrMake("luckyPack", _pack["Id"].asText())->set("round", std::move(state));
}

int64_t LuckyRound::getPersonsLuck() const {
  const Value state = getState();
  int64_t sum = 0;
  for (const auto& [rid, share] : state["shares"].entries()) sum += share["luck"].asInt();
  return sum;
}

int64_t LuckyRound::getTotalLuck() const {
  const int64_t limit = _pack["UpperLimit"].asInt();
  // The clamp makes this 0 before the sale and its full length afterwards, so the townsfolk's part
  // neither falls below zero nor grows on.
  const int64_t sold = std::clamp(_server.now(), _opensAt, _stopsAt) - _opensAt;
  // With a limit of 900, half the sale gone and 150 luck bought, the total is 150 + 300 = 450. The
  // cap keeps `getRoom` from falling below 0. The division comes last because whole numbers would
  // lose the fraction.
  return std::min(limit, getPersonsLuck() + limit * 2 * sold / (3 * (_stopsAt - _opensAt)));
}

bool LuckyRound::isOnSale() const { return _opensAt <= _server.now() && _server.now() < _stopsAt; }
int64_t LuckyRound::getRoom() const { return _pack["UpperLimit"].asInt() - getTotalLuck(); }

void LuckyRound::addLuck(const std::string& rid, int64_t luck) {
  Value state = getState();
  Value& share = state.edit("shares").edit(rid);
  share = Value::map({{"luck", share["luck"].asInt() + luck}, {"times", share["times"].asInt() + 1}});
  setState(state);
}

void LuckyRound::draw() {
  Value state = getState();
  if (state["winner"]) return;
  const auto townsfolk = Townsfolk::getAll();
  // Chosen in advance: this townsman wins if no player's share takes the lot.
  std::string winner = townsfolk[static_cast<size_t>(Random::shared().random(0, std::ssize(townsfolk) - 1))].rid;
  // The lot is drawn from the total, so the townsfolk's part has its chance too. Each share takes
  // its luck off, and the one that brings the lot to 0 or less wins: a lot of 35 with shares of 30
  // and 20 leaves 5, then -15, so the second wins. If the shares run out first, no mail is sent.
  int64_t lot = Random::shared().random(getTotalLuck());
  for (const auto& [rid, share] : state["shares"].entries()) {
    lot -= share["luck"].asInt();
    if (lot > 0) continue;
    winner = rid;
    Mail::send(_server, rid, {.configId = "LuckyPack", .rewards = _pack["MainReward"]});
    break;
  }
  // A townsman is saved as the winner too, which keeps a later call from drawing again.
  setState(state.set("winner", winner));
}

Value LuckyRound::describeFor(const std::string& rid) const {
  const Value state = getState();
  Value told = Value::map({{"packId", _pack["Id"]},
                           {"startTime", _opensAt * 1000},
                           {"openTime", _opensAt * 1000},
                           {"stopBuyTime", _stopsAt * 1000},
                           {"lotteryTime", _drawnAt * 1000},
                           {"endTime", _endsAt * 1000},
                           {"upperLimit", _pack["UpperLimit"]},
                           {"curLuckyValue", getTotalLuck()},
                           {"myLucyValue", state["shares"][rid]["luck"].asInt()},
                           {"buyTimes", state["shares"][rid]["times"].asInt()},
                           {"lottery", state.has("winner")}});
  if (!state.has("winner")) return told;
  const Value winner = Players::describe(_server, state["winner"].asText());
  return told.set(
      "winnerPlayer",
      Value::map({{"rid", winner["rid"]}, {"nickname", winner["nickname"]}, {"headImg", winner["headImg"]}}));
}
