#include "server/features/clubs/clubBoss/ClubBossLedger.h"

#include "database/DataReader.h"
#include "qel/rules/Rewards.h"
#include "qel/rules/club/ClubBossRules.h"
#include "server/core/Call.h"
#include "server/core/GameServer.h"
#include "server/features/clubs/club/Clubs.h"
#include "server/features/clubs/clubBoss/BossChain.h"
#include "server/player/Conditions.h"
#include "server/player/Payout.h"
#include "server/world/Calendar.h"
#include "server/world/Count.h"

namespace {

Value readOfRun(const Record& player, std::string_view key, int64_t run) {
  const Value kept = player.get({"playerClub", "boss", key});
  return kept["run"] == run ? kept["ids"] : Value::map();
}

void writeOfRun(Record& player, std::string_view key, int64_t run, const Value& ids) {
  player.set({"playerClub", "boss", key}, Value::map({{"run", run}, {"ids", ids}}));
}

Value getFirstPasses(const Record& player) {
  const Value passes = player.get("playerClub.boss.firstPasses");
  return passes ? passes : Value::map();
}

}  // namespace

int ClubBossLedger::checkGates(const Record& player, const Record& club) {
  if (!Conditions::isUnlocked(player, "ClubStage_System")) return GS_NOT_OPEN;
  if (Clubs::getLevel(club) <
      DataReader::getRecordById("ClubStagePoint", BossChain::getChain().front())["OpenLevel"].asInt())
    return ClubBossRules::kClubTooLow;
  const Value past = player["playerClub"];
  return ClubBossRules::hasSettledIn(player.getServer().now(), past["lastJoinTime"].asInt(),
                                     past["joinedClubCount"].asInt())
             ? GS_SUCCESS
             : ClubBossRules::kJustJoined;
}

Ref<Record> ClubBossLedger::requireClub(Record& player) {
  const Ref<Record> club = Clubs::require(player);
  const int code = checkGates(player, *club);
  Parameters::require(code == GS_SUCCESS, code);
  return club;
}

Value ClubBossLedger::getToday(const Record& player, std::string_view key) {
  return readOfRun(player, key, Calendar::now(player.getServer(), "Day").run);
}

void ClubBossLedger::setToday(Record& player, std::string_view key, const Value& ids) {
  writeOfRun(player, key, Calendar::now(player.getServer(), "Day").run, ids);
}

std::vector<ClubBossLedger::Prize> ClubBossLedger::listDue(const Record& player, const BossChain& boss) {
  const Value taken = readOfRun(player, "taken", boss.getWeek()), firstPasses = getFirstPasses(player);
  std::vector<Prize> due;
  for (const std::string& id : BossChain::getChain()) {
    const Value& point = DataReader::getRecordById("ClubStagePoint", id);
    if (boss.hasPassed(id))
      due.push_back({id, id, point[firstPasses.has(id) ? "NormalReward" : "FirstReward"].asText()});
    for (size_t index = 0; index < point["ProgressReward"].size(); ++index)
      if (boss.hasPassed(id) || ClubBossRules::isBeyond(point["ProgressPoint"][index].asNumber(), boss.getHpPct(id)))
        due.push_back({ClubBossRules::getProgressKey(id, index + 1), id, point["ProgressReward"][index].asText()});
  }
  std::erase_if(due, [&](const Prize& prize) { return taken.has(prize.key); });
  return due;
}

bool ClubBossLedger::isTaken(const Record& player, const BossChain& boss, const std::string& key) {
  return readOfRun(player, "taken", boss.getWeek()).has(key);
}

Value ClubBossLedger::take(Record& player, const BossChain& boss, const std::vector<Prize>& prizes) {
  Value taken = readOfRun(player, "taken", boss.getWeek());
  Value rewards = Value::list();
  for (const Prize& prize : prizes) {
    taken.set(prize.key, true);
    if (prize.key == prize.pointId) player.update({"playerClub", "boss", "firstPasses", prize.pointId}, true);
    rewards.add(Payout::listOf(prize.rewardId));
  }
  writeOfRun(player, "taken", boss.getWeek(), taken);
  return Rewards::merge(rewards);
}

Value ClubBossLedger::describeTaken(const Record& player, const BossChain& boss) {
  return Value::map(
      {{"rewardTaken", readOfRun(player, "taken", boss.getWeek())}, {"firstPassRewardTaken", getFirstPasses(player)}});
}

Value ClubBossLedger::describe(Record& player, const BossChain& boss) {
  Value state = boss.describe();
  const Value taken = describeTaken(player, boss);
  for (const auto& [key, value] : taken.entries()) state.set(key, value);
  const Count challenges(player, "ClubBossChallenge");
  state.set("challengeTimes", Value::map({{"value", challenges.getLeft()}})).set("dailyCount", challenges.getUsed());
  state.set("joinHeros", getToday(player, "heroes")).set("redPointHide", 0);
  return state.set("likeTimes", Count(player, "ClubBossLike").getLeft()).set("likedIds", getToday(player, "liked"));
}
