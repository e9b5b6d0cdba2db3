#pragma once

#include <string>

#include "foundation/Value.h"

// An entrant of the tournament, as far as the server has told of them.
class ZyvFightPlayer {
 public:
  static constexpr int kNoBet = -1, kNormalBet = 0, kSpecialBet = 1;

  ZyvFightPlayer() = default;
  explicit ZyvFightPlayer(const Value& playerInfo) { synchronize(playerInfo); }

  void setRid(std::string_view rid) { _info.set("rid", rid); }
  // Takes over the data. Fields that are missing stay as they were.
  void synchronize(const Value& playerInfo) {
    for (const auto& [key, value] : playerInfo.entries()) _info.set(key, value);
  }

  const Value& getInfo() const { return _info; }
  std::string getRid() const { return _info["rid"].asText(); }
  std::string getNickName() const { return _info["nickname"].asText(); }
  int getLevel() const { return _info["level"].asInt32(); }
  std::string getHeadId() const { return _info["headId"].asText(); }
  std::string getFrameId() const { return _info["frameId"].asText(); }
  std::string getClubName() const { return _info["clubName"].asText(); }

  int getRank() const { return _info["rank"].asInt32(-1); }
  int64_t getCombatSum() const { return _info["combatSum"].asInt(); }
  // Each hero is a list: id, level, star, quality; the eighth is the skin, the ninth the dye star.
  const Value& getCurHeros() const { return _info["curHeros"]; }

  int getWinCount() const { return _info["winCount"].asInt32(); }
  int getLoseCount() const { return _info["loseCount"].asInt32(); }
  // Returns {`heroes`, `win`}. Other players' heroes are missing until their round is locked.
  const Value& getTeamOfRound(int round) const { return findTeam(_info, round); }
  static const Value& findTeam(const Value& info, int round) {
    constexpr int kPreliminaries = 10;
    return round <= kPreliminaries ? info["firstTeam"][std::to_string(round)]
                                   : info["finalTeam"][std::to_string(round - kPreliminaries)];
  }

  double getOdd() const { return _info["odd"].asNumber(); }
  int getBettingType() const { return _info["bettingType"].asInt32(kNoBet); }

 private:
  Value _info = Value::map();
};
