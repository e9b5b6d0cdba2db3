/*
 * Runs the games that players play as members of a club, with daily plays, weekly rewards and a
 * weekly board for each club. startClubGame uses up a play and hands out a seed; finishClubGame
 * judges the reported result, keeps the score and pays within the daily limits. The player's state
 * lies under "clubGames" by game id, and keepClubScore also writes to the club's board and marks
 * the club in "playingClubs". That mark tells payClubGameWeek which boards to pay when the week
 * ends. Daily and weekly resets zero the player's counters, after the untaken weekly rewards have
 * been mailed.
 */
#include <algorithm>

#include "database/DataReader.h"
#include "qel/rules/ResultCode.h"
#include "qel/rules/Rewards.h"
#include "qel/rules/miniGame/MiniGameRules.h"
#include "server/core/Call.h"
#include "server/core/GameServer.h"
#include "server/core/Operations.h"
#include "server/core/Record.h"
#include "server/features/clubs/club/Clubs.h"
#include "server/features/events/miniGame/GameBoards.h"
#include "server/features/events/miniGame/GameRuns.h"
#include "server/player/Conditions.h"
#include "server/player/Deeds.h"
#include "server/player/Payout.h"
#include "server/player/Resets.h"
#include "server/player/Shares.h"
#include "server/player/Tasks.h"
#include "server/world/Board.h"
#include "server/world/Calendar.h"
#include "server/world/Mail.h"

namespace {

RecordPath placeOfClubGame(const Value& game) { return {"clubGames", game["Id"].text()}; }
bool isClubPlaneWar(const Value& game) { return game["GameType"].text() == MiniGameType::kPlaneWar; }
const Value& getWeeklyThresholds() { return DataReader::getConfigValue("Club_PlaneWeekLyReward"); }
// Returns the clubs in which a person has scored this week, as club id to true.
Ref<Record> getPlayingClubs(GameServer& server) { return server.getStore().findOrMake("miniGame", "playingClubs"); }

// Each request for a club game passes through here first, so the handlers can rely on an unlocked
// game and on a player who is in a club.
const Value& requireClubGame(Call& call) {
  const Value& game = call.record("ClubGame", "game");
  call.require(Conditions::isUnlocked(call.player, game["Unlock"].text()), GS_NOT_OPEN);
  Clubs::require(call.player);
  return game;
}

// The week and the club are part of the board's identity. A new week thus begins with a board of
// its own, and nothing has to be cleared.
Board getClubGameBoard(const Record& player, const Record& club, const Value& game) {
  GameServer& server = player.getServer();
  return GameBoards::ofClub(server, game, Calendar::now(server, "Week").run, club.getId());
}

// Sets the entries to 0 instead of removing them, since the game doesn't take over the removal of a single entry.
void zeroEntries(Record& player, const RecordPath& place) {
  // An entry left at 0 counts as not taken, because the checks of weeklyRewardedScore ask isOn and
  // not whether the key exists.
  const Value entries = player.get(place);
  for (const auto& [key, value] : entries.entries()) player.update(place / key, 0);
}

// Copies the limits from the table into the player's record at each login, so the game sees
// changed values of the table.
void tellClubGameLimits(Record& player) {
  for (const auto& [id, game] : DataReader::getDataTable("ClubGame").entries()) {
    const RecordPath place = placeOfClubGame(game);
    player.update(place / "timesMax", game["Times"]);
    player.update(place / "extraTimesMax", game["BuyLimit"]);
    // Fills in missing counters only. Writing 0 every time would give back the day's plays at each
    // login.
    for (const char* counter : {"times", "extraTimes"})
      if (!player.get(place / counter)) player.set(place / counter, 0);
  }
}

void openClubGames(Call& call, Value&) { tellClubGameLimits(call.player); }

void beginClubGameDay(Record& player) {
  for (const auto& [id, game] : DataReader::getDataTable("ClubGame").entries()) {
    for (const char* counter : {"times", "extraTimes", "dailyHighScore"})
      player.update(placeOfClubGame(game) / counter, 0);
    // payWithinLimits works on these amounts together with MaxReward, so zeroing them lets the
    // player earn rewards again.
    zeroEntries(player, placeOfClubGame(game) / "dailyRewards");
  }
}

// Picks the club tasks out of all the player's tasks. A task whose id has no row in the table is
// left out.
Value listClubGameTasks(const Record& player) {
  const Value tasks = player["taskCenter"];
  Value listed = Value::list();
  for (const auto& [id, task] : tasks.entries())
    if (const Value& row = DataReader::getRecordById("Task", id); row && row["Type"] == MiniGameRules::kClubTaskType)
      listed.add(task);
  return listed;
}

// Mails the rewards of the week's tasks and thresholds that the player hasn't taken.
void mailUntakenClubRewards(Record& player, const Value& state) {
  // With thresholds at 1000, 3000 and 5000, a total of 3200 and the first one taken, only the
  // reward for 3000 joins the untaken tasks in the mail.
  Value lists = Value::list({Tasks::listUntaken(player, MiniGameRules::kClubTaskType)});
  for (const auto& [score, rewardId] : getWeeklyThresholds().entries())
    if (Value(score).asInt() <= state["weeklyTotalScore"].asInt() && !state["weeklyRewardedScore"][score].isOn())
      lists.add(Payout::listOf(rewardId));
  Mail::sendUntaken(player, "ClubPlaneUntaken", Rewards::merge(lists));
}

void beginClubGameWeek(Record& player) {
  // Comes first, since a new task begins with the day's best score.
  beginClubGameDay(player);
  for (const auto& [id, game] : DataReader::getDataTable("ClubGame").entries()) {
    // Has to come before the total and the taken marks are zeroed and before the tasks restart,
    // since it reads all of them.
    if (isClubPlaneWar(game)) mailUntakenClubRewards(player, player.get(placeOfClubGame(game)));
    player.update(placeOfClubGame(game) / "weeklyTotalScore", 0);
    zeroEntries(player, placeOfClubGame(game) / "weeklyRewardedScore");
  }
  Tasks::restart(player, MiniGameRules::kClubTaskType);
}

void keepClubScore(Record& player, const Value& game, int64_t score) {
  const RecordPath place = placeOfClubGame(game);
  for (const char* best : {"dailyHighScore", "historyHighScore"})
    player.update(place / best, std::max(score, player.get(place / best).asInt()));
  // The weekly total adds up all runs, whereas the club's board below keeps only the best single
  // run. Two runs of 300 and 500 make a total of 800 but an entry of 500.
  player.add(place / "weeklyTotalScore", score);
  const Ref<Record> club = Clubs::of(player);
  // The player's own scores count even without a club or with 0 points, but such a run neither
  // enters a board nor marks a club as playing.
  if (!club || score <= 0) return;
  getClubGameBoard(player, *club, game).keepBest(player.getId(), {.score = score});
  getPlayingClubs(player.getServer())->update({club->getId()}, true);
}

Value startClubGame(Call& call) {
  const Value& game = requireClubGame(call);
  const Value state = call.player.get(placeOfClubGame(game));
  // With Times at 3 and 2 extra plays bought, `times` may go up to 5. Bought plays raise the limit
  // and leave the counter alone.
  call.require(state["times"].asInt() < game["Times"].asInt() + state["extraTimes"].asInt(), GameRuns::kNoPlaysLeft);
  // The play is counted at the start, so a run that is never finished has still used it.
  call.player.add(placeOfClubGame(game) / "times", 1);
  return Value::map({{"seed", GameRuns::begin(call.player, game["Id"].text())}});
}

void notePlaneDeeds(Record& player, const GameRuns::Outcome& outcome) {
  Deeds::note(player, "clubPlaneFlown");
  Deeds::note(player, "clubPlaneDowned", outcome.planes);
  Deeds::note(player, "clubPlanePickedUp", outcome.pickUps);
  if (outcome.isWin) Deeds::note(player, "clubPlaneWon");
}

Value finishClubGame(Call& call) {
  const Value& game = requireClubGame(call);
  const GameRuns::Run run = GameRuns::finish(call.player, game["Id"].text());
  // Any game that isn't a plane war is judged by its jumps, so a new type in the table needs a
  // judge of its own here.
  const auto judge = isClubPlaneWar(game) ? GameRuns::judgePlaneWar : GameRuns::judgeJumps;
  const GameRuns::Outcome outcome = judge(run, game["GamePoint"].text(), Parameters(call.map("result")));
  // The full score counts for the bests, the total and the board. MaxReward limits only the
  // amounts paid below, and the answer carries what was really paid.
  keepClubScore(call.player, game, outcome.score);
  if (isClubPlaneWar(game)) notePlaneDeeds(call.player, outcome);
  const Value paid = GameRuns::payWithinLimits(call.player, placeOfClubGame(game) / "dailyRewards", outcome.amounts,
                                               game["MaxReward"]);
  return Value::map({{"score", outcome.score}, {"reward", paid}});
}

Value buyClubPlay(Call& call) {
  const Value& game = requireClubGame(call);
  const int64_t bought = call.player.get(placeOfClubGame(game) / "extraTimes").asInt();
  // beginClubGameDay zeroes `extraTimes`, so the limit holds for a day, and bought plays that are
  // left over end with it.
  call.require(bought < game["BuyLimit"].asInt(), GameRuns::kNoPurchasesLeft);
  // Takes the number bought before this purchase, so the counter goes up only afterwards. A charge
  // that throws thus adds no play.
  GameRuns::chargePlays(call.player, game["BuyCost"]["itemId"], game["BuyCost"]["amount"], bought, 1);
  call.player.add(placeOfClubGame(game) / "extraTimes", 1);
  return {};
}

Value takeWeeklyThreshold(Call& call) {
  const Value& game = requireClubGame(call);
  // This is the threshold to take and not the player's score. It has to match a key of the table
  // exactly: with thresholds at 1000 and 2000, a request for 1500 is refused.
  const int64_t score = call.integer("score", 1, 100'000'000);
  const std::string key = std::to_string(score);
  call.require(isClubPlaneWar(game) && call["customType"] == MiniGameRules::kTakeWeeklyReward &&
               getWeeklyThresholds().has(key));
  const Value state = call.player.get(placeOfClubGame(game));
  call.require(state["weeklyTotalScore"].asInt() >= score, GS_NOT_DONE);
  call.require(!state["weeklyRewardedScore"][key].isOn(), GS_TAKEN_ALREADY);
  call.player.set(placeOfClubGame(game) / "weeklyRewardedScore" / key, 1);
  return Value::map({{"rewards", Payout::give(call.player, getWeeklyThresholds()[key])}});
}

Value sendClubGameTasks(Call& call) {
  call.require(isClubPlaneWar(requireClubGame(call)));
  return Value::map({{"showTasks", listClubGameTasks(call.player)}});
}

Value sendClubGameState(Call& call) { return call.player.get(placeOfClubGame(requireClubGame(call))); }

Value sendClubGameBoard(Call& call) {
  const Value& game = requireClubGame(call);
  return GameBoards::describePage(getClubGameBoard(call.player, *Clubs::of(call.player), game), call);
}

// Uses the run that has ended. getClubGameBoard wouldn't do here, as it asks the calendar for the
// present week.
void payClubGameWeek(GameServer& server, const CalendarPhase& ended) {
  const Ref<Record> playing = getPlayingClubs(server);
  const Value clubs = playing->getData();
  for (const auto& [clubId, isPlaying] : clubs.entries()) {
    for (const auto& [id, game] : DataReader::getDataTable("ClubGame").entries())
      GameBoards::pay(GameBoards::ofClub(server, game, ended.run, clubId), game["RankReward"], game["Id"]);
    // Removing the mark once the boards are paid keeps a club that doesn't score next week out of
    // the next payment.
    playing->erase({clubId});
  }
}

// A player who leaves a club also leaves its boards. Otherwise two clubs could pay the player for one week.
void leaveClubGameBoards(Record& player, Record& club) {
  // Without the mark nobody has scored for this club since the last payment, so there is no entry
  // to remove.
  if (!(*getPlayingClubs(player.getServer()))[club.getId()]) return;
  for (const auto& [id, game] : DataReader::getDataTable("ClubGame").entries())
    getClubGameBoard(player, club, game).remove(player.getId());
}

void letVeteranPlayClubGames(Record& veteran) {
  tellClubGameLimits(veteran);
  Tasks::openNew(veteran);
  // Gives 40% of the top score, rounded down to tens by dividing before the last multiplication:
  // 1234 * 4 / 100 is 49, which makes 490.
  for (const auto& [id, game] : DataReader::getDataTable("ClubGame").entries())
    keepClubScore(veteran, game, game["TopScore"].asInt() * 4 / 100 * 10);
  Deeds::note(veteran, "clubPlaneFlown", 3);
}

}  // namespace

// The resets run for each player and touch only that player's record, whereas the end of the
// "Week" phase pays the boards of all marked clubs in one go.
extern const Operations kClubGameOperations =
    Operations()
        .lockedBy(MiniGameRules::kFeature)
        .on(12318, sendClubGameBoard)
        .on(12319, startClubGame)
        .on(12320, finishClubGame)
        .on(12321, buyClubPlay)
        .on(12322, takeWeeklyThreshold)
        .on(12323, sendClubGameTasks)
        .on(12324, sendClubGameState)
        .onLogin(openClubGames)
        .on(Calendar::kPhaseEnd, "Week", payClubGameWeek)
        .on(Clubs::kLeft, leaveClubGameBoards)
        .on(Resets::kAt, "MiniGame_Daily", beginClubGameDay)
        .on(Resets::kAt, "MiniGame_Weekly", beginClubGameWeek)
        .on(Shares::kVeteran, "clubGames", Shares::kEvents + 10, letVeteranPlayClubGames);
