#include "qel/gameplay/clubs/battleChessPvp/model/BattleChessTable.h"

#include <algorithm>

#include "foundation/Clock.h"

void BattleChessTable::synchronize(const Value& state) {
  phase = static_cast<BattleChessPhase>(state["phase"].asInt32());
  round = state["round"].asInt32();
  phaseEndMs = Clock::nowMs() + state["leftMs"].asInt32();
  seat.synchronize(state["seat"]);
  players.clear();
  for (const Value& player : state["players"].items())
    players.push_back({player["rid"].asText(), player["lives"].asInt32(), player["place"].asInt32(),
                       player["isReady"].isOn(), player["isAway"].isOn(), readChessSlots(player["slots"])});
}

const BattleChessTable::Player* BattleChessTable::findPlayer(std::string_view rid) const {
  const auto found = std::ranges::find(players, rid, &Player::rid);
  return found == players.end() ? nullptr : &*found;
}

int64_t BattleChessTable::getSecondsLeft() const {
  return std::max<int64_t>(0, (phaseEndMs - Clock::nowMs() + 999) / 1000);
}
