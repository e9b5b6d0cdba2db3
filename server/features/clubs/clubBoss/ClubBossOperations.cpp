#include <algorithm>

#include "database/DataReader.h"
#include "qel/rules/club/ClubBossRules.h"
#include "server/core/Call.h"
#include "server/core/GameServer.h"
#include "server/core/Operations.h"
#include "server/features/clubs/club/Clubs.h"
#include "server/features/clubs/club/pairs/ClubPairs.h"
#include "server/features/clubs/clubBoss/BossChain.h"
#include "server/features/clubs/clubBoss/ClubBossLedger.h"
#include "server/player/Payout.h"
#include "server/player/Shares.h"
#include "server/world/Calendar.h"
#include "server/world/Count.h"
#include "server/world/Townsfolk.h"

namespace {

constexpr int64_t kMostBossRows = 50;

std::string readBossPoint(Call& call) { return call.record("ClubStagePoint", "pointId")["Id"].asText(); }

Value enterBossHall(Call& call) {
  const Ref<Record> club = ClubBossLedger::requireClub(call.player);
  const BossChain boss(*club);
  Value sides = Value::map({{"self", boss.describeSide()}});
  if (const Ref<Record> rival = Clubs::find(call.server, ClubPairs::findNeighbour(*club)))
    sides.set("rival", BossChain(*rival).describeSide());
  return ClubBossLedger::describe(call.player, boss)
      .set("pkInfo", sides)
      .set("endTime", Calendar::now(call.server, "ClubBoss").runEnd);
}

Value describeBossPoint(Call& call) {
  const Ref<Record> club = ClubBossLedger::requireClub(call.player);
  const std::string pointId = readBossPoint(call);
  return Value::map({{"pointId", pointId}, {"hpPct", BossChain(*club).getHpPct(pointId)}});
}

// Pays the reward with that key, or if the key is "", all that are due.
Value takeBossPrizes(Record& player, const std::string& key) {
  const Ref<Record> club = ClubBossLedger::requireClub(player);
  const BossChain boss(*club);
  Parameters::require(!ClubBossLedger::isTaken(player, boss, key), GS_TAKEN_ALREADY);
  std::vector<ClubBossLedger::Prize> due = ClubBossLedger::listDue(player, boss);
  std::erase_if(due, [&](const ClubBossLedger::Prize& prize) { return !key.empty() && prize.key != key; });
  Parameters::require(!due.empty(), GS_NOT_DONE);
  const Value reward = Payout::giveOrRefuse(player, ClubBossLedger::take(player, boss, due));
  return ClubBossLedger::describeTaken(player, boss).set("reward", reward);
}

Value takeBossPassReward(Call& call) { return takeBossPrizes(call.player, readBossPoint(call)); }

Value takeBossProgressReward(Call& call) {
  const Value& point = call.record("ClubStagePoint", "pointId");
  const int64_t index = call.integer("index", 1, static_cast<int64_t>(point["ProgressReward"].size()));
  return takeBossPrizes(call.player, ClubBossRules::getProgressKey(point["Id"].text(), static_cast<size_t>(index)));
}

Value takeAllBossRewards(Call& call) { return takeBossPrizes(call.player, ""); }

Value listBossProgress(Call& call) {
  const Ref<Record> club = ClubBossLedger::requireClub(call.player);
  const BossChain boss(*club);
  const int64_t limit = Count(call.player, "ClubBossChallenge").getLimit();
  std::vector<Value> rows;
  for (const std::string& rid : Clubs::getMembers(*club))
    if (Value row = boss.describeAttacker(rid); !call["onlyNotFinish"].isOn() || row["fights"].asInt() < limit)
      rows.push_back(row);
  std::ranges::stable_sort(rows, std::greater(), [](const Value& row) { return row["damage"].asInt(); });
  for (size_t index = 0; index < rows.size(); ++index) rows[index].set("rank", index + 1);
  return Value::map({{"list", Value::takeList(rows)}, {"limit", limit}});
}

Value describeBossPage(Call& call, Board board, const std::string& ownId) {
  const int64_t first = call.integer("start", 1, kMostBossRows);
  const Value page = board.describePage(first, call.integer("end", first, kMostBossRows), ownId);
  return Value::map({{"list", page["lb"]}, {"own", page["pr"]}});
}

Value listBossDamage(Call& call) {
  const Ref<Record> club = ClubBossLedger::requireClub(call.player);
  return describeBossPage(call, BossChain(*club).getDamageBoard(readBossPoint(call)), call.player.getId());
}

// Returns the clubs that have beaten a boss. Making a `BossChain` adds the fights of a club's townsfolk, so this is
// done for all their clubs first, also for those at which nobody has looked.
Value listBossPasses(Call& call) {
  const Ref<Record> club = ClubBossLedger::requireClub(call.player);
  const BossChain own(*club);
  for (const Ref<Record>& other : Townsfolk::getClubs(call.server))
    if (!(*other)["members"].empty()) BossChain{*other};
  return describeBossPage(call, BossChain::getPassBoard(call.server, readBossPoint(call)), club->getId());
}

Value likeBossAttacker(Call& call) {
  const Ref<Record> club = ClubBossLedger::requireClub(call.player);
  const std::string rid = call.text("rid"), clubId = call.text("clubId");
  call.require(rid != call.player.getId() && (clubId == club->getId() || clubId == ClubPairs::findNeighbour(*club)));
  const Ref<Record> hisClub = Clubs::find(call.server, clubId);
  call.require(Clubs::getPosition(*hisClub, rid) != ClubPosition::kNone, GS_CLUB_NO_SUCH_MEMBER);
  Value liked = ClubBossLedger::getToday(call.player, "liked");
  call.require(!liked.has(rid), ClubBossRules::kLikedAlready);
  Count likes(call.player, "ClubBossLike");
  likes.use(1, GS_NONE_LEFT_TODAY);
  ClubBossLedger::setToday(call.player, "liked", liked.set(rid, true));
  BossChain(*hisClub).like(rid);
  return Value::map(
      {{"rewards", Payout::give(call.player, "ClubBoss_Like")}, {"likeTimes", likes.getLeft()}, {"likedIds", liked}});
}

// Tells the game what it needs for its red dots.
void tellBossAtLogin(Call& call, Value& extra) {
  const Ref<Record> club = Clubs::of(call.player);
  if (club && ClubBossLedger::checkGates(call.player, *club) == GS_SUCCESS)
    extra.set("clubBoss", ClubBossLedger::describe(call.player, BossChain(*club)));
}

void mailDuePrizes(Record& player, const Record& club, const BossChain& boss, const char* mailId) {
  const std::vector<ClubBossLedger::Prize> due = ClubBossLedger::listDue(player, boss);
  if (!due.empty() && ClubBossLedger::checkGates(player, club) == GS_SUCCESS)
    Mail::send(player.getServer(), player.getId(),
               {.configId = mailId, .rewards = ClubBossLedger::take(player, boss, due)});
}

void mailLeftOverPrizes(const Record& club, const CalendarPhase& week) {
  std::vector<std::string> people = Clubs::getMembers(club);
  std::erase_if(people, Townsfolk::isOne);
  if (people.empty()) return;
  const BossChain boss(club, week.end - 1);
  for (const std::string& rid : people) mailDuePrizes(*club.getServer().findPlayer(rid), club, boss, "ClubBossLeft");
}

// A player who leaves the club, or is removed, gets by mail what the club had reached by then.
void mailPrizesOfLeaver(Record& player, Record& club) {
  if (!Townsfolk::isOne(player.getId())) mailDuePrizes(player, club, BossChain(club), "ClubBonusLeft");
}

// Sends untaken rewards by mail. Clubs whose bosses nobody has looked at this week get none.
void endBossWeek(GameServer& server, const CalendarPhase& week) {
  for (const std::string& clubId : server.getStore().findIds("clubBoss"))
    if (const Ref<Record> club = Clubs::find(server, clubId);
        club && (*server.getStore().find("clubBoss", clubId))["week"] == week.run)
      mailLeftOverPrizes(*club, week);
  for (const std::string& pointId : BossChain::getChain()) BossChain::getPassBoard(server, pointId).clear();
}

void woundVeteransBoss(Record& veteran) {
  constexpr size_t kPassed = 3;
  const Ref<Record> club = Clubs::of(veteran);
  if (!club) return;
  BossChain boss(*club);
  const std::vector<std::string>& chain = BossChain::getChain();
  for (size_t index = 0; index < chain.size(); ++index) {
    Board passes = BossChain::getPassBoard(veteran.getServer(), chain[index]);
    if (index >= kPassed) passes.remove(club->getId());
    if (index > kPassed) boss.getDamageBoard(chain[index]).clear();
    if (index < kPassed && !boss.hasPassed(chain[index]))
      passes.set(club->getId(), {.score = veteran.getServer().now()});
  }
  boss.moveTo(kPassed, BossChain::getFullHealth(chain[kPassed]) / 2);
}

}  // namespace

extern const Operations kClubBossOperations = Operations()
                                                  .onLogin(tellBossAtLogin)
                                                  .on(Calendar::kPhaseEnd, "ClubBoss", endBossWeek)
                                                  .on(Clubs::kLeft, mailPrizesOfLeaver)
                                                  .on(Clubs::kDissolved, [](Record& club) { BossChain::forget(club); })
                                                  .on(Shares::kVeteran, "clubBoss", Shares::kModes, woundVeteransBoss)
                                                  .lockedBy("ClubStage_System")
                                                  .on(42101, enterBossHall)
                                                  .on(42102, describeBossPoint)
                                                  .on(42106, takeBossPassReward)
                                                  .on(42107, takeBossProgressReward)
                                                  .on(42108, takeAllBossRewards)
                                                  .on(42110, listBossProgress)
                                                  .on(42111, listBossDamage)
                                                  .on(42112, listBossPasses)
                                                  .on(42113, likeBossAttacker);
