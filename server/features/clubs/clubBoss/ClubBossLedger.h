#pragma once

#include <vector>

#include "server/core/Record.h"

class BossChain;

// What a player has done and taken at the club's bosses, whichever club the player is in. It is in "playerClub.boss".
namespace ClubBossLedger {

// Returns `GS_SUCCESS` if the player may fight the bosses, otherwise the error code that says why not.
int checkGates(const Record& player, const Record& club);
// Returns the player's club. Refuses the call if `checkGates` returns an error.
Ref<Record> requireClub(Record& player);

// `getToday` and `setToday` read and write a map of ids to true that starts over each day. The key is "heroes", for the
// player's heroes who have fought, or "liked", for the players whom the player has liked.
Value getToday(const Record& player, std::string_view key);
void setToday(Record& player, std::string_view key, const Value& ids);

struct Prize {
  // The key of the reward in the map of taken rewards.
  std::string key;
  std::string pointId, rewardId;
};
// Returns the rewards that the club has reached and the player hasn't taken this week.
std::vector<Prize> listDue(const Record& player, const BossChain& boss);
bool isTaken(const Record& player, const BossChain& boss, const std::string& key);
// Marks the rewards as taken, and returns them as one list. The caller must give them to the player.
Value take(Record& player, const BossChain& boss, const std::vector<Prize>& prizes);

// Returns {rewardTaken, firstPassRewardTaken}.
Value describeTaken(const Record& player, const BossChain& boss);
// Returns `describeTaken` with the state of the club's bosses and the player's counts.
Value describe(Record& player, const BossChain& boss);

}  // namespace ClubBossLedger
