// The tower's days, phases and seasons: leaderboards, achievements and score rewards.

#include <algorithm>

#include "database/DataReader.h"
#include "qel/rules/RankType.h"
#include "server/core/Call.h"
#include "server/core/Operations.h"
#include "server/features/challenges/tower/TowerBoards.h"
#include "server/features/challenges/tower/TowerGoals.h"
#include "server/features/clubs/club/Clubs.h"
#include "server/player/Payout.h"
#include "server/player/Players.h"
#include "server/player/Resets.h"
#include "server/player/Shares.h"

namespace {

struct TowerPageWish {
  TowerPhase phase;
  int64_t first, last;
};

TowerPageWish readTowerPageWish(Call& call) {
  constexpr int64_t kMostRows = 50;
  const std::vector<TowerPhase> season = TowerPhase::at(call.server.now()).listSeason();
  const auto phase = std::ranges::find(season, call.text("phase"), &TowerPhase::getId);
  call.require(phase != season.end());
  const int64_t first = call.integer("lbStart", 1, 100'000);
  return {*phase, first, call.integer("lbEnd", first, first + kMostRows - 1)};
}

Value getTowerPlayerPage(Call& call) {
  const auto [phase, first, last] = readTowerPageWish(call);
  return TowerBoards::ofPlayers(call.server, phase).describePage(first, last, call.player.getId());
}

Value getTowerMainPage(Call& call) {
  const auto [phase, first, last] = readTowerPageWish(call);
  return phase.ranksClubs() ? TowerBoards::describeClubPage(call.player, phase, first, last) : getTowerPlayerPage(call);
}

Value payTowerRewards(Call& call, const Value& rewards) {
  call.require(!rewards.empty(), GS_NOT_DONE);
  return Value::map({{"rewards", Payout::giveOrRefuse(call.player, rewards)}});
}

Value takeTowerAchievement(Call& call) {
  TowerClimber climber = TowerClimber::catchUp(call.player);
  return payTowerRewards(call,
                         TowerGoals::takeAchievement(climber, call.integer("seasonId", 1, 1000), call.text("phaseId")));
}

Value takeOldTowerAchievements(Call& call) {
  TowerClimber climber = TowerClimber::catchUp(call.player);
  return payTowerRewards(call, TowerGoals::takeAchievementsBefore(climber, climber.getPhase().getSeasonId()));
}

Value takeTowerScoreReward(Call& call) {
  TowerClimber climber = TowerClimber::catchUp(call.player);
  const Value& step =
      DataReader::getRecordById("TowerScoreReward", std::to_string(call.integer("score", 1, INT32_MAX)));
  call.require(step.isMap());
  return payTowerRewards(call, TowerGoals::takeScoreReward(climber, step));
}

void openTower(Record& player) { TowerClimber::catchUp(player); }

void resetTower(Record& player) {
  if (player[TowerClimber::kKey]) openTower(player);
}

void clearTowerDay(GameServer& server, const CalendarPhase&) { Board(server, RankType::kTower).clear(); }

void settleTowerPhase(GameServer& server, const CalendarPhase& time) {
  const TowerPhase ended(time);
  TowerBoards::pay(server, ended);
  if (!time.isLast()) return;
  for (const TowerPhase& phase : ended.listSeason()) {
    TowerBoards::ofPlayers(server, phase).clear();
    TowerBoards::ofClubs(server, phase).clear();
  }
}

void recountTowerClub(Record& player, Record& club) {
  if (player[TowerClimber::kKey]) TowerBoards::recountClub(club, TowerPhase::at(club.getServer().now()));
}

void dropTowerClub(Record& club) {
  for (const TowerPhase& phase : TowerPhase::at(club.getServer().now()).listSeason())
    TowerBoards::ofClubs(club.getServer(), phase).remove(club.getId());
}

// Lets the veteran make a quick climb. One achievement of this season waits to be taken, and if this isn't season 1,
// also one of the season before.
void prepareTowerVeteran(Record& veteran) {
  constexpr int kLastFloor = 18, kSeasonScore = 3400;
  TowerClimber climber = TowerClimber::catchUp(veteran);
  climber.beginDay(kLastFloor);
  for (const char* story : {"global#story_towerGate", "global#story_towerNinthFloor"})
    veteran.set({"customData", story}, true);
  climber.set("seasonScore", kSeasonScore);
  const TowerPhase first = climber.getPhase().listSeason().front();
  TowerGoals::setCount(climber, first, first.getConfig()["TargetCondition"].asInt());
  if (first.getSeasonId() == 1) return;
  const TowerPhase old = TowerPhase::at(first.getTime().start - 1).listSeason().front();
  TowerGoals::openAchievements(climber, old);
  TowerGoals::setCount(climber, old, old.getConfig()["TargetCondition"].asInt());
}

}  // namespace

extern const Operations kTowerSeasonOperations =
    Operations()
        .on(Players::kOpened, "Tower_System", openTower)
        .on(Resets::kAt, "Tower_System", resetTower)
        .on(Calendar::kPhaseEnd, "Day", clearTowerDay)
        .on(Calendar::kPhaseEnd, TowerPhase::kCalendarRow, settleTowerPhase)
        .on(Board::kFill, RankType::kTower, TowerBoards::fillToday)
        .on(Board::kFill, TowerBoards::kPlayers, TowerBoards::fillPlayers)
        .on(Board::kFill, TowerBoards::kClubs, TowerBoards::fillClubs)
        .on(Clubs::kJoined, recountTowerClub)
        .on(Clubs::kLeft, recountTowerClub)
        .on(Clubs::kDissolved, dropTowerClub)
        .on(Shares::kVeteran, "tower", Shares::kModes, prepareTowerVeteran)
        .lockedBy("Tower_System")
        .on(11109, getTowerMainPage)
        .on(11111, takeTowerAchievement)
        .on(11112, takeTowerScoreReward)
        .on(11113, getTowerPlayerPage)
        .on(11115, takeOldTowerAchievements);
