#pragma once

#include <array>
#include <map>
#include <string>

#include "foundation/Value.h"
#include "vosk/Injectable.h"

// The state of one offer for players who have paid a certain sum. Its gifts open over several days.
struct FirstRecharge {
  // A `FirstRechargeRewardState`.
  int reachState = 0;
  // On how many days the player had logged in when they reached the sum.
  int reachLoginDays = 0;
  // Number of the day to 1, for each day whose gift the player has taken.
  std::map<std::string, int> reachRewardGet;
};

// What the server tells of the player's account: name, level, head and so on.
class BasePlayer : public Injectable {
 public:
  BasePlayer();
  // Takes the fields that are there. The others keep their values.
  void synchronizeInfoDiff(const Value& player);

  const std::string& getUid() const { return _uid; }
  const std::string& getRid() const { return _rid; }  // account, "_", server
  const std::string& getNickName() const { return _nickName; }
  const std::string& getHeadId() const { return _headId; }
  const std::string& getHeadFrame() const { return _headFrame; }
  const std::string& getSlogan() const { return _slogan; }
  int getLevel() const { return _level; }
  int64_t getExp() const { return _exp; }
  int getVipLevel() const { return _vipLevel; }
  int64_t getVipExp() const { return _vipExp; }
  int getMemberLevel() const { return _memberLevel; }
  int getSubscribeLevel() const { return _subscribeLevel; }
  int64_t getCombat() const { return _combat; }
  int64_t getHighestCombat() const { return _highestCombat; }
  int64_t getTopHeroesCombat() const { return _topHeroesCombat; }
  const std::string& getGroupId() const { return _groupId; }
  int getLoginDays() const { return _loginDays; }
  int64_t getCreateTime() const { return _createTime; }  // milliseconds
  int64_t getLevelUpTime() const { return _levelUpTime; }
  const Value& getBonusRewardInfo() const { return _bonusRewardInfo; }
  const Value& getHeroPotentialBreakCD() const { return _heroPotentialBreakCD; }
  const std::array<FirstRecharge, 2>& getFirstRecharge() const { return _firstRecharge; }

 private:
  static void syncFirstCharge(const Value& data, FirstRecharge& offer);

  std::string _uid, _rid, _nickName, _headId, _headFrame, _slogan, _groupId = "Group_1";
  int _level = 0, _vipLevel = 0, _memberLevel = 0, _subscribeLevel = 0, _loginDays = 0;
  int64_t _exp = 0, _vipExp = 0, _combat = 0, _highestCombat = 0, _topHeroesCombat = 0;
  int64_t _createTime = 0, _levelUpTime = 0;
  Value _bonusRewardInfo, _heroPotentialBreakCD;
  std::array<FirstRecharge, 2> _firstRecharge;
};
