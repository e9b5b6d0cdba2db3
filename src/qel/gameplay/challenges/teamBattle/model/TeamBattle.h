#pragma once

#include <cmath>
#include <map>
#include <optional>
#include <vector>

#include "qel/gameplay/challenges/teamBattle/model/TeamBattleCollect.h"
#include "qel/gameplay/challenges/teamBattle/model/TeamBattlePlayer.h"
#include "qel/gameplay/challenges/teamBattle/model/TeamBattleRecord.h"
#include "qel/rules/challenge/TeamBattleRules.h"

class HeroLookups;

enum class TBChallengeStatus { kNotChallenge = 1, kChallenging = 2, kDone = 3 };

// What the game knows of the player's team battle: the team, the player's run, who lends heroes, and the album.
class TeamBattle {
 public:
  struct StageReward {
    int passStatus = 0, rewardTimes = 0;
  };
  struct InviteCount {
    int64_t total = 0, online = 0;
  };
  struct CollectPage {
    // An entry of the constant "TeamBattleCollectPage".
    Value config;
    std::vector<const TeamBattleCollect*> list;
  };

  // Takes {`rivals`, `teamInfo`}. Members and stage rewards in `teamInfo` replace all known ones.
  void synchronize(const Value& data);
  // Takes {`battle`, `tBPTeamInfo`}, and merges it into what is known.
  void syncPlayerInfo(const Value& data);
  void syncPlayerInfoByRid(const std::string& rid, const Value& data);
  // Forgets the members, the captain, the buffs and whether quick joining is allowed. The team's id, its rival and the
  // run stay.
  void clearTeamData();
  void clearPlayerInfo();
  void clearPlayerId(const std::string& rid) { _players.erase(rid); }

  // Returns the ids of the rivals among whom a player without a team can choose.
  const Value& getRivals() const { return _rivals; }
  const std::string& getTeamId() const { return _teamId; }
  const std::string& getRivalId() const { return _rivalId; }
  const std::string& getCaptainId() const { return _captainId; }
  // Returns 1 if quick joining is forbidden, else 0.
  int getQuickEnter() const { return _quickEnter; }
  const Value& getBuffIds() const { return _buffIds; }
  // Returns the player's own formation of the team's heroes.
  const Value& getTeam() const { return _team; }
  int64_t getLastWorldInviteTs() const { return _lastWorldInviteTs; }
  void setLastWorldInviteTs(int64_t milliseconds) { _lastWorldInviteTs = milliseconds; }

  // The members of the team. The lookups return null, an empty string or `std::nullopt` if there is no such member.
  const std::map<std::string, TeamBattlePlayer>& getPlayers() const { return _players; }
  int getPlayerCOunt() const { return static_cast<int>(_players.size()); }
  const TeamBattlePlayer* getPlayerByRid(const std::string& rid) const;
  const TeamBattlePlayer* getPlayerByIndex(int slot) const;
  bool checkPlayerOnteam(const std::string& rid) const { return _players.contains(rid); }
  bool checkHeroOnteam(std::string_view heroId) const { return checkHeroIndex(heroId).has_value(); }
  std::string getHeroIdByRid(const std::string& rid) const;
  std::optional<int> checkHeroIndex(std::string_view heroId) const;
  // Returns the slot for a new member: the lowest free one, or the last one if all are taken.
  int checkIndex() const;

  // The methods up to `getStageRewardByStageIndex` are about the player's run.
  TBChallengeStatus getStatus() const { return TBChallengeStatus::kNotChallenge; }
  int getPassStages() const { return _passStages; }
  int getTeamBattleCount() const { return _teamBattleCount; }
  void setTeamBattleCount(int count) { _teamBattleCount = count; }
  bool checkBattleTimes() const { return TeamBattleRules::getRunLength() > _passStages; }
  // Returns the difficulty of the next stage, or that of the last stage after the run.
  double getDifficulty() const;
  int64_t getEnemyCombat() const { return std::llround(getRival()["Combat"].asNumber() * getDifficulty()); }
  TBBoxState getChooseFinishReward() const { return _chooseFinishReward; }
  // The rewards in the boxes of the stage that the player has just passed, and the diamonds that the first, the second
  // and each further box costs.
  const Value& getRewardTab() const { return getRival()["Reward"][_passStages - 1]; }
  const Value& getRewardCost() const { return getRival()["Price"][_passStages - 1]; }
  int getFreeRewardCount() const;
  const StageReward* getStageRewardByStageIndex(const std::string& stage) const;

  // Adds players who lend heroes to the list of their type, or updates those who are in it already.
  void syncInviteList(const Value& list, TBInviteType type);
  void syncInviteListCount(const Value& data, TBInviteType type);
  // Empties the lists of players who lend heroes, but keeps `getInviteCountByType`.
  void clearInviteList();
  const std::vector<TeamBattleRecord>& getInviteListByType(TBInviteType type) const {
    return _inviteLists[indexOf(type)];
  }
  InviteCount getInviteCountByType(TBInviteType type) const { return _inviteCounts[indexOf(type)]; }
  const TeamBattleRecord* getRecordByRid(TBInviteType type, std::string_view rid) const;

  // Builds the album from the heroes who may be shown. Must be called only once.
  void initCollect(const HeroLookups& heroes);
  void syncCollect(const Value& entries);
  const std::vector<CollectPage>& getCollectPageList() const { return _collectPageList; }
  const CollectPage* getCollectPageBypageId(const Value& pageId) const;
  const std::map<std::string, TeamBattleCollect>& getCollectMap() const { return _collectMap; }

 private:
  static size_t indexOf(TBInviteType type) { return type == TBInviteType::kClub ? 1 : 0; }
  const Value& getRival() const;
  void syncTeamOptions(const Value& data);
  void syncBattle(const Value& data);
  void mergeStageRewards(const Value& entries);
  void mergePlayers(const Value& entries);

  Value _rivals, _team, _buffIds, _openEggStage, _chooseFinishIndex;
  std::string _teamId, _rivalId, _captainId;
  int _quickEnter = 0, _passStages = 0, _teamBattleCount = 0;
  int64_t _lastWorldInviteTs = 0;
  TBBoxState _chooseFinishReward = TBBoxState::kNotYet;
  std::map<std::string, StageReward> _stageRewards;
  std::map<std::string, TeamBattlePlayer> _players;
  std::vector<TeamBattleRecord> _inviteLists[2];
  InviteCount _inviteCounts[2];
  std::vector<CollectPage> _collectPageList;
  std::map<std::string, TeamBattleCollect> _collectMap;
};
