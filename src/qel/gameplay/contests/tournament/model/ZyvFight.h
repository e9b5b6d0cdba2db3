#pragma once

#include <map>
#include <optional>
#include <vector>

#include "qel/gameplay/contests/tournament/model/ZyvFightPlayer.h"
#include "qel/rules/TournamentStatus.h"

// One of the player's own matches.
struct ZyvRivalInfo {
  static constexpr int kNoBox = 0, kBoxClaimed = -1;

  std::string rivalRid;  // empty if the player has a bye, which counts as a win
  ZyvFightPlayer rival;
  int result = -1;  // -1 until the round ends; then 1 for a win, 0 for a loss
  std::string reportKey;
  int rewardState = kNoBox;

  bool hasBox() const { return rewardState != kNoBox && rewardState != kBoxClaimed; }
};

// A match of any two entrants.
class ZyvFightReport {
 public:
  explicit ZyvFightReport(Value match) : _match(std::move(match)) {}

  int getRound() const { return _match["round"].asInt32(); }
  ZyvFightPlayer getAtkInfo() const { return ZyvFightPlayer(_match["atk"]); }
  ZyvFightPlayer getDefInfo() const { return ZyvFightPlayer(_match["def"]); }
  // Returns 1 if the attacker has won, 0 if the attacker has lost, and -1 while the match is undecided.
  int getAtkWin() const { return _match["atkWin"].asInt32(-1); }
  std::string getReportKey() const { return _match["reportKey"].asText(); }

 private:
  Value _match;
};

// A heat of the tournament, as the server has told of it. Phase, round and times come from the server; nothing here
// advances them.
class ZyvFight {
 public:
  static constexpr int kFristMatchMaxRound = 10, kLastRound = 13, kShowRound = 14;

  // Takes over a whole state or some of its fields.
  void synchronize(const Value& data);
  void syncTeam(const Value& playerInfo);
  void initData() { *this = {}; }
  // Forgets the player's matches and teams, and the finals.
  void clearOldData();

  int getRound() const { return _state["round"].asInt32(); }
  int getStatus() const { return _state["status"].asInt32(kZyvStatus::kNotOpen); }
  // Returns the present round's {`startTime`, `stopFormTime`, `beginFightTime`, `endTime`}, or `Value()`.
  const Value& getCurStageTimeInfo() const { return _state["stageTimeInfo"]; }
  int64_t getApplyEndTimestamp() const { return _state["applyEnd"].asInt(); }
  std::string getApplyEndTime() const { return _state["applyEndTime"].asText(); }
  // Returns the seconds from the end of applying to the first round.
  int64_t getMatchStartTime() const { return _state["matchStartTime"].asInt(); }
  // Returns how long the heat's ranks stay on show, counted from the end of applying, as a text for
  // `TimeUtil::getSecByString`.
  std::string getRankShowTime() const { return _state["rankShowTime"].asText(); }

  int getMyStatus() const { return _state["myStatus"].asInt32(kMyStatus::kNone); }
  void setMyStatus(int status) { _state.set("myStatus", status); }
  int getRank() const { return _state["rank"].asInt32(-1); }
  int getWinCount() const { return _state["winCount"].asInt32(); }
  int getLoseCount() const { return _state["loseCount"].asInt32(); }
  int getScore() const { return _state["score"].asInt32(); }

  int getMyAllRound() const { return static_cast<int>(_rivals.size()); }
  const std::map<int, ZyvRivalInfo>& getRivalsInfo() const { return _rivals; }
  const ZyvRivalInfo* getRivalInfoByRound(int round) const;
  void syncRoundBoxState(int round, int state);
  // The player's teams {`heroes`, `win`} by round: "1" to "10", and in the finals "1" to "3". `getTeamOfRound` counts
  // the finals as rounds 11 to 13.
  const Value& getFirstTeam() const { return _state["firstTeam"]; }
  const Value& getFinalTeam() const { return _state["finalTeam"]; }
  const Value& getTeamOfRound(int round) const { return ZyvFightPlayer::findTeam(_state, round); }
  // `result` holds {`round`, `win`}.
  void updateMyTeamResult(const Value& result);

  void syncFirstSimplifyReport(const Value& data) { _roundMatches = readReports(data["matches"]); }
  const std::vector<ZyvFightReport>& getRoundMatches() const { return _roundMatches; }
  void syncWonderfulReport(const Value& data) { _wonderfulReports = readReports(data["wonderfulReports"]); }
  const std::vector<ZyvFightReport>& getWonderfulReportList() const { return _wonderfulReports; }
  void syncWatchTour(const Value& data) { take(data, "watchTour"); }
  const Value& getWatchTourList() const { return _state["watchTour"]; }

  // Returns the matches of the finals, "1" to "7": {`atkRid`, `defRid`, `atkWin`, `battleReportId`}.
  const Value& getFinalMatchTree() const { return _state["finalMatchTree"]; }
  const ZyvFightPlayer* getPlayerFromTopEight(std::string_view rid) const;
  const ZyvFightPlayer* getPlayerFromTopEightByRank(int rank) const;
  const std::vector<ZyvFightPlayer>& getTop3() const { return _top3; }

  ZyvFightPlayer getLastChampion() const { return ZyvFightPlayer(_state["lastChampion"]); }

  bool canOpenBets() const { return _state["canBet"].isOn(); }
  void syncOddPlayerList(const Value& data);
  const std::optional<std::vector<ZyvFightPlayer>>& getOddPLayerList() const { return _oddPlayers; }

  void syncRedPointData(const Value& data) { take(data, "canJoinTour"); }
  void syncNewEffectState(const Value& tourData);
  int getCanJoin() const { return _state["canJoinTour"].asInt32(); }
  int getNewEffectState() const { return _state["newEffectState"].asInt32(); }
  int getIsFighting() const { return _state["isFighting"].asInt32(); }

 private:
  static std::vector<ZyvFightReport> readReports(const Value& list) {
    return {list.items().begin(), list.items().end()};
  }
  void take(const Value& data, std::string_view key);
  void syncRivals(const Value& rivals);

  Value _state = Value::map();
  std::map<int, ZyvRivalInfo> _rivals;
  std::vector<ZyvFightPlayer> _topEight, _top3;
  std::vector<ZyvFightReport> _roundMatches, _wonderfulReports;
  std::optional<std::vector<ZyvFightPlayer>> _oddPlayers;
};
