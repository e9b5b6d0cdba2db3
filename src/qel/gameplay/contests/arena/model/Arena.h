#pragma once

#include "qel/gameplay/contests/arena/model/ArenaReport.h"
#include "qel/gameplay/contests/arena/model/ArenaReward.h"
#include "qel/rules/ArenaTeamType.h"

enum class ArenaState { kOpen = 1, kSleep = 2 };

struct ArenaChallengeRecord {
  int64_t challengeTime = 0, maxChallengeTime = 0, buyChallengeTimes = 0, buyChangeTimes = 0;
  std::string declareText;
  // By rank, with the player's own row.
  std::vector<ArenaOppoRecord> enemyList;
};

// How the last season ended.
struct ArenaRestRecord {
  std::vector<ArenaOppoRecord> podium;
  int64_t rank = -1;
  bool hasReward = false;
};

// The season, the player's place in it, and his rivals. Each `sync` changes only what its data hold.
class Arena {
 public:
  void syncSeason(const Value& data);
  void syncArena(const Value& data);
  void syncSleep(const Value& data);
  // {`rivals`, `challenge`}
  void syncChallenge(const Value& data);
  void syncArenaTeams(const Value& data, ArenaTeamType type);

  int64_t getCurId() const { return _season["seasonId"].asInt(); }
  std::string getCurSeasonType() const { return _season["seasonConfigId"].asText(); }
  // The record of "ArenaSeason", and its "BattleMatrix".
  const Value& getSeasonConfig() const;
  const Value& getMatrix() const;
  bool isTriple() const { return getSeasonConfig()["Type"].asInt(1) != 1; }
  ArenaState getCurState() const { return static_cast<ArenaState>(_season["seasonState"].asInt32(1)); }
  int64_t getCurSleepTime() const { return _season["sleepTime"].asInt(); }
  int64_t getCurOverTime() const { return _season["overTime"].asInt(); }
  // What the present rank earns each day.
  Value getDailyRankRewards() const;

  // -1: unranked.
  int64_t getCurRank() const { return _own["rank"].asInt(-1); }
  int64_t getCurHighestRank() const { return _own["highestRank"].asInt(-1); }
  int64_t getCurScore() const { return _own["score"].asInt(); }
  int64_t getCombat() const { return _own["combat"].asInt(); }
  std::string getAvatarId() const { return _own["avatarId"].asText(); }
  std::string getHeadImg() const { return _own["headImg"].asText(); }
  bool hasUnreceive() const { return _own["unreceive"] == 1; }
  bool hasTip() const { return _own["hasTip"].isOn(); }
  void clearTip() { _own.set("hasTip", 0); }
  bool wantsTip() const { return _own["wantsTip"].isOn(); }
  bool isBeaten() const { return _isBeaten; }
  void setArenaBeaten(bool isBeaten) { _isBeaten = isBeaten; }

  int64_t getWorshipCnt() const { return _own["worshipCnt"].asInt(); }
  const Value& getWorships() const { return _own["worships"]; }
  // From the answer to a worship.
  void addWorship(const std::string& rid, const Value& data);
  // Id to hero.
  const Value& getHelpHeroes() const { return _own["helpHeroes"]; }
  // A list of team data.
  const Value& getTeams(ArenaTeamType type) const { return _own["teams"][Value(type).asText()]; }

  ArenaChallengeRecord& getChallengeRecord() { return _challenge; }
  const ArenaRestRecord& getRestRecord() const { return _rest; }
  const ArenaReward& getArenaReward() const { return _rewards; }
  ArenaReport& getArenaReport() { return _reports; }

 private:
  Value _season, _own;
  bool _isBeaten = false;
  ArenaChallengeRecord _challenge;
  ArenaRestRecord _rest;
  ArenaReward _rewards;
  ArenaReport _reports;
};
