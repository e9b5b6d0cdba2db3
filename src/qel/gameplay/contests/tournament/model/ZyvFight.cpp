/*
 * Keeps what the server has sent about a heat. Matches, finalists and betting entrants are turned
 * into typed containers, while the other fields stay in one keyed value that the getters read on
 * demand. Updates are partial: a key that isn't sent keeps its earlier value, but a list that is
 * sent replaces the old one whole.
 */
#include "qel/gameplay/contests/tournament/model/ZyvFight.h"

#include <algorithm>

namespace {

std::vector<ZyvFightPlayer> readEntrants(const Value& list) { return {list.items().begin(), list.items().end()}; }

}  // namespace

void ZyvFight::synchronize(const Value& data) {
  for (const auto& [key, value] : data.entries()) {
    if (key == "rivals") {
      syncRivals(value);
    } else if (key == "topEight") {
      _topEight = readEntrants(value);
    } else if (key == "top3") {
      _top3 = readEntrants(value);
      // An entrant without a rank counts as -1 and so comes first.
      std::ranges::stable_sort(_top3, {}, &ZyvFightPlayer::getRank);
    } else {
      _state.set(key, value);
    }
  }
}

void ZyvFight::syncTeam(const Value& playerInfo) {
  take(playerInfo, "firstTeam");
  take(playerInfo, "finalTeam");
}

void ZyvFight::updateMyTeamResult(const Value& result) {
  const int round = result["round"].asInt32();
  const bool isFinal = round > kFristMatchMaxRound;
  // Finals are stored from "1" again: round 12 goes to `finalTeam` "2", round 10 to `firstTeam`
  // "10". Only `win` is set, so the heroes stay.
  _state.edit(isFinal ? "finalTeam" : "firstTeam")
      .edit(std::to_string(isFinal ? round - kFristMatchMaxRound : round))
      .set("win", result["win"]);
}

void ZyvFight::clearOldData() {
  _rivals.clear();
  _topEight.clear();
  _top3.clear();
  // Round, status, reports and the betting list are left as they are.
  for (const char* key : {"firstTeam", "finalTeam", "finalMatchTree"}) _state.erase(key);
}

// The pointer leads into the map, so don't keep it across `synchronize` or `clearOldData`, which
// may empty it.
const ZyvRivalInfo* ZyvFight::getRivalInfoByRound(int round) const {
  const auto found = _rivals.find(round);
  return found == _rivals.end() ? nullptr : &found->second;
}

void ZyvFight::syncRoundBoxState(int round, int state) {
  // Without this check, `[]` would insert an empty match, which `getMyAllRound` would count.
  if (_rivals.contains(round)) _rivals[round].rewardState = state;
}

const ZyvFightPlayer* ZyvFight::getPlayerFromTopEight(std::string_view rid) const {
  const auto found = std::ranges::find(_topEight, rid, &ZyvFightPlayer::getRid);
  return found == _topEight.end() ? nullptr : &*found;
}

const ZyvFightPlayer* ZyvFight::getPlayerFromTopEightByRank(int rank) const {
  const auto found = std::ranges::find(_topEight, rank, &ZyvFightPlayer::getRank);
  return found == _topEight.end() ? nullptr : &*found;
}

// From here on the optional holds a value, even for an empty list, which tells "no entrants" from
// "not yet received".
void ZyvFight::syncOddPlayerList(const Value& data) { _oddPlayers = readEntrants(data["oddPlayers"]); }

void ZyvFight::syncNewEffectState(const Value& tourData) {
  take(tourData, "newEffectState");
  take(tourData, "isFighting");
}

void ZyvFight::take(const Value& data, std::string_view key) {
  if (data.has(key)) _state.set(key, data[key]);
}

void ZyvFight::syncRivals(const Value& rivals) {
  _rivals.clear();
  for (const Value& match : rivals.items()) {
    // A match without a result gets -1, undecided, rather than 0, which would mean a loss.
    _rivals[match["round"].asInt32()] = {.rivalRid = match["rival"]["rid"].asText(),
                                         .rival = ZyvFightPlayer(match["rival"]),
                                         .result = match["result"].asInt32(-1),
                                         .reportKey = match["reportKey"].asText(),
                                         .rewardState = match["rewardState"].asInt32()};
  }
}
