#pragma once

#include <vector>

#include "server/core/Record.h"

class BossChain;

// What a player has had of the bosses, in whichever club: "playerClub.boss".
namespace ClubBossLedger {

// 0 when he may come to the boss, else the reason why not.
int checkGates(const Record& player, const Record& club);
// His club; refuses the call at a closed gate.
Ref<Record> requireClub(Record& player);

// Maps to true that start over each day: "heroes" who have fought, players whom he has "liked".
Value getToday(const Record& player, std::string_view key);
void setToday(Record& player, std::string_view key, const Value& ids);

struct Prize {
  // In the map of taken rewards.
  std::string key;
  std::string pointId, rewardId;
};
// Reached by the club, and not yet taken this week.
std::vector<Prize> listDue(const Record& player, const BossChain& boss);
bool isTaken(const Record& player, const BossChain& boss, const std::string& key);
// Marks them as taken, and gives the list of what they hold.
Value take(Record& player, const BossChain& boss, const std::vector<Prize>& prizes);

// {rewardTaken, firstPassRewardTaken}
Value describeTaken(const Record& player, const BossChain& boss);
// These, the club's state and his counts.
Value describe(Record& player, const BossChain& boss);

}  // namespace ClubBossLedger
