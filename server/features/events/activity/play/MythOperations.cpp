// The contest of the clubs. A club's score is what its members have earned while they were in it, and its prize goes to
// these members.

#include <algorithm>

#include "database/DataReader.h"
#include "qel/rules/RankType.h"
#include "qel/rules/Rewards.h"
#include "server/features/clubs/club/Clubs.h"
#include "server/features/events/activity/play/EventScores.h"
#include "server/features/events/activity/play/RunBoards.h"
#include "server/player/Payout.h"
#include "server/player/Players.h"
#include "server/player/Shares.h"
#include "server/player/TaskCounter.h"
#include "server/world/Townsfolk.h"

namespace {

// Adds up deeds into a player's score and, if the player is in a club, into the club's score for
// the current run of the contest. A deed reaches earnMythScore, which updates the player's board,
// the club's book of earners and the club's board. Tasks compare their targets with one of these
// scores whenever they are refreshed, and refreshing comes before claiming and before the final
// payout. Townsfolk earn nothing by deeds: their scores are worked out when asked for and join the
// club's score in Contest::rate. When the phase ends, prizes go to the earners in each club's
// book.
constexpr const char *kContestCalendar = "Play_Contest", *kMythTasks = "MYTH_CLUB_TASK";
constexpr int kMythClubBoard = 241;
constexpr int64_t kMostMythRowsAPage = 50;

// One shared object for both event types, so its list of counted events is built just once.
const EventScores kMythScores({"Myth", "KingRank"});

// A run of the contest. Several events take turns, and the phase's `variant` is the id of the one whose turn it is.
class Contest {
 public:
  // Uses the phase that is on now. For a contest that has just ended, pass its phase to the other
  // constructor, since the current one may already belong to another run.
  explicit Contest(GameServer& server) : Contest(server, Calendar::now(server, kContestCalendar)) {}
  Contest(GameServer& server, CalendarPhase phase) : _server(server), _phase(std::move(phase)) {}

  // The run is part of the board's key, so every run has a board of its own and older scores stay
  // readable.
  Board getClubBoard() const { return {_server, kMythClubBoard, _phase.run}; }
  bool isOf(const Board& board) const { return board.getSubId() == std::to_string(_phase.run); }

  int64_t getTownScore(std::string_view rid) const {
    return RunBoards::getTownScore(rid, kContestCalendar, _server.now(),
                                   RunBoards::getSetting(_phase.variant, "townADay").asInt());
  }

  // Returns what each person has earned for the club in this run, by rid.
  Value getEarned(const std::string& clubId) const {
    const Ref<Record> book = findBook(clubId);
    // A club has one book, which is reused. If it was last written in run 6 and this is run 7, it
    // counts as empty, though the old entries are still stored until someone earns again.
    return (*book)["run"] == _phase.run ? Value((*book)["earned"]) : Value::map();
  }

  void earn(const std::string& clubId, const std::string& rid, int64_t points) const {
    // Has to be read before `run` is updated below. Otherwise the entries of an old run would pass
    // for this one and be carried over.
    Value earned = getEarned(clubId);
    const Ref<Record> book = findBook(clubId);
    book->set("earned", earned.set(rid, earned[rid].asInt() + points));
    book->update("run", _phase.run);
    // Adds just the new points. The next call of rate replaces the sum with a full count that
    // includes the townsfolk.
    getClubBoard().add(clubId, points);
  }

  std::vector<std::string> getEarners(const std::string& clubId) const {
    std::vector<std::string> rids;
    const Value earned = getEarned(clubId);
    // The book keeps those who have left the club since, so they are among the earners as well.
    // Townsfolk aren't written to it by earn.
    for (const auto& [rid, points] : earned.entries()) rids.push_back(rid);
    return rids;
  }

  // Returns the club's score, with what its townsfolk have earned by now, and writes it to the board.
  int64_t rate(const Record& club) const {
    int64_t score = 0;
    const Value earned = getEarned(club.getId());
    // Counts everyone in the book, even former members, but only townsfolk who are members now.
    // Earners with 300 and 200 and a townsman with 150 make 650.
    for (const auto& [rid, points] : earned.entries()) score += points.asInt();
    for (const std::string& rid : Clubs::getMembers(club))
      if (Townsfolk::isOne(rid)) score += getTownScore(rid);
    // A club without points gets no row on the board.
    if (score > 0) getClubBoard().set(club.getId(), {.score = score});
    return score;
  }

 private:
  // Makes the book if there is none, so even reading the score of a new club creates one.
  Ref<Record> findBook(const std::string& clubId) const { return _server.getStore().findOrMake("mythClub", clubId); }

  GameServer& _server;
  CalendarPhase _phase;
};

int64_t getOwnScore(const RunningActivity& list) { return list.getParent().get("score").asInt(); }

// Returns the score of the best club for which the player has earned something in this run. The player may have left it
// since.
int64_t findClubScore(const RunningActivity& list) {
  GameServer& server = list.player.getServer();
  Board board = RunBoards::of(list, kMythClubBoard);
  const Contest contest(server);
  // The list may belong to a run that is over. Its board is then read as it stands, because rate
  // would work with the book and board of the current run.
  const bool isRunning = contest.isOf(board);
  Value clubs = list.getParent().get("earnedFor");
  // In a contest that began before events noted "earnedFor", the player's present club may be missing there.
  if (const std::string own = Players::getClubId(list.player);
      isRunning && !own.empty() && contest.getEarned(own).has(list.player.getId()))
    clubs.set(own, true);
  int64_t best = 0;
  for (const auto& [clubId, one] : clubs.entries()) {
    if (const Ref<Record> club = Clubs::find(server, clubId); club && isRunning) contest.rate(*club);
    // A club without a row adds nothing, so a player whose clubs have all been dissolved gets 0.
    if (const auto row = board.find(clubId)) best = std::max(best, row->score);
  }
  return best;
}

const Value& getMythTask(const Value& id) { return DataReader::requireRecordById("MythTask", id.text()); }

int64_t rateOwnClub(const Record& player) {
  const Ref<Record> club = Clubs::of(player);
  return club ? Contest(player.getServer()).rate(*club) : 0;
}

// Tasks that are done stay done, even if the club loses members or is dissolved. The progress shown also counts the
// player's present club, even if the player hasn't earned anything for it yet.
void refreshMythTasks(RunningActivity& list) {
  const bool isOwn = list.getSetting("isOwn").isOn();
  const int64_t score = isOwn ? getOwnScore(list) : findClubScore(list);
  // Suppose the best club the player has earned for has 500 and the present club 800. The progress
  // shows 800, but a task with a target of 600 stays open until the player earns something for the
  // present club.
  const int64_t shown = isOwn ? score : std::max(score, rateOwnClub(list.player));
  Value tasks = list.get("tasks"), progress = Value::map();
  const Value ids = list.getSetting("clubTask");
  for (const Value& id : ids.items()) {
    // Both branches leave a taken task alone, and a done one never goes back to open, because open
    // is only set for a task that has no status yet.
    if (score >= getMythTask(id)["Target"].asInt() && tasks[id.text()] != TaskCounter::kTaken)
      tasks.set(id.text(), TaskCounter::kDone);
    else if (!tasks.has(id.text()))
      tasks.set(id.text(), TaskCounter::kOpen);
    progress.set(id.text(), Value::map({{"currentValue", shown}}));
  }
  list.set("tasks", tasks);
  list.set("taskData", progress);
}

void refreshClubRank(RunningActivity& ranking) {
  // Brings the own club's row up to date before the page is read.
  rateOwnClub(ranking.player);
  Board board = Contest(ranking.player.getServer()).getClubBoard();
  Value page = board.describePage(1, ranking.getSetting("shownClubs").asInt(), Players::getClubId(ranking.player));
  auto complete = [](Value& row) {
    // Repeats the values under the names that this page uses. The original fields stay.
    row.set("clubName", row["name"]).set("headImg", row["icon"]).set("clubLevel", row["level"].asInt(1));
  };
  for (size_t i = 0; i < page["lb"].size(); ++i) complete(page.edit("lb").edit(i));
  if (page.has("pr")) complete(page.edit("pr"));
  ranking.set("clubRank", page);
}

void refreshMyth(RunningActivity& myth) {
  // Each child is refreshed by the operation registered for its type, such as the rank page or a
  // task list.
  for (RunningActivity& child : myth.getChildren()) Activities::kRefresh.run(child.getType(), child);
}

void earnMythScore(RunningActivity& myth, int64_t points) {
  Record& player = myth.player;
  // The player's board is set to the whole score of the event, while the club below is given only
  // the new points.
  Board(player.getServer(), RankType::kMythDp).set(player.getId(), {.score = myth.add("score", points)});
  if (const std::string clubId = Players::getClubId(player); !clubId.empty()) {
    Contest(player.getServer()).earn(clubId, player.getId(), points);
    // Remembers the club, so that findClubScore still finds it after the player has left.
    myth.set({"earnedFor", clubId}, true);
  }
  for (RunningActivity& child : myth.getChildren())
    if (child.getSetting("isOwn").isOn()) refreshMythTasks(child);
}

void countMythDeed(const Deeds::Deed& deed) {
  for (RunningActivity& myth : kMythScores.findRuns(deed)) earnMythScore(myth, deed.amount);
}

Value claimMythTask(Call& call, RunningActivity& list) {
  const Value& task = call.record("MythTask", "taskId");
  // Refreshing first lets the player claim a task whose target was reached since the last look.
  refreshMythTasks(list);
  const Value status = list.get({"tasks", task["Id"].text()});
  // A task that isn't in this list has no status, so it is refused here even though its record
  // exists.
  call.require(status.isNumber());
  call.require(status != TaskCounter::kTaken, GS_TAKEN_ALREADY);
  call.require(status == TaskCounter::kDone, GS_NOT_DONE);
  list.set({"tasks", task["Id"].text()}, TaskCounter::kTaken);
  return Value::map({{"rewards", Payout::give(call.player, task["Reward"])}});
}

Value listUnclaimedMythTasks(RunningActivity& list) {
  // The last chance to mark tasks as done. Taken ones are left out below, so nothing is paid
  // twice.
  refreshMythTasks(list);
  Value lists = Value::list();
  const Value tasks = list.get("tasks");
  for (const auto& [id, status] : tasks.entries())
    if (status == TaskCounter::kDone) lists.add(getMythTask(id)["Reward"]);
  return Rewards::merge(lists);
}

void addClubPlace(Value& own, Board board, const std::string& clubId) {
  const auto club = board.getPlace(clubId) > 0 ? board.find(clubId) : std::nullopt;
  if (!club) return;
  own.set("clubRank", club->place);
  // For a club third with 400 behind one with 550, `differ` becomes 150. The club in first place
  // gets neither field.
  if (const auto ahead = club->place > 1 ? board.findAt(club->place - 1) : std::nullopt)
    own.set("preName", board.describe(*ahead)["name"]).set("differ", ahead->score - club->score);
}

Value rankClubMembers(Call& call) {
  const RunningActivity child = Activities::require(call.player, call.text("activityId"), call.text("childId"));
  // The child is named by the caller, so its parent must be an event of this contest.
  call.require(child.getParent().getRow()["Calendar"] == kContestCalendar);
  const int64_t first = call.integer("first", 1, 10'000),
                last = call.integer("last", first, first + kMostMythRowsAPage);
  const Ref<Record> club = Clubs::require(call.player);
  const Contest contest(call.server);
  // Updates the club's row, which addClubPlace reads at the end.
  contest.rate(*club);
  const Value earned = contest.getEarned(club->getId());
  std::vector<std::pair<int64_t, std::string>> members;
  for (const std::string& rid : Clubs::getMembers(*club))
    members.emplace_back(Townsfolk::isOne(rid) ? contest.getTownScore(rid) : earned[rid].asInt(), rid);
  // Sorts by score and then by rid, both descending. Equal scores thus keep the same order from
  // one page to the next.
  std::ranges::sort(members, std::greater());

  Value page = Value::map({{"lb", Value::list()}, {"total", members.size()}});
  for (int64_t rank = 1; const auto& [score, rid] : members) {
    // Called only for rows of the requested page and for the caller, so the other members are
    // ranked without being looked up.
    auto describe = [&] { return Players::describe(call.server, rid).set("rank", rank).set("value", score); };
    if (rank >= first && rank <= last) page.edit("lb").add(describe());
    if (rid == call.player.getId()) page.set("pr", describe());
    ++rank;
  }
  addClubPlace(page.edit("pr"), contest.getClubBoard(), club->getId());
  return page;
}

void fillMythClubs(Board& board) {
  const Contest contest(board.getServer());
  // Boards of earlier runs are left alone, as rate would write to the current one anyway.
  if (!contest.isOf(board) || !board.needsFilling(3600)) return;
  for (const Ref<Record>& club : Townsfolk::getClubs(board.getServer())) contest.rate(*club);
}

void fillMythPlayers(Board& board) {
  // This board has no run in its key, and the empty sub-id marks the one in use.
  if (!board.getSubId().empty() || !board.needsFilling(3600)) return;
  const Contest contest(board.getServer());
  if (!Calendar::now(board.getServer(), kContestCalendar).isOpen) return;
  for (const Townsfolk::Townsman& townsman : Townsfolk::getAll())
    if (const int64_t score = contest.getTownScore(townsman.rid)) board.set(townsman.rid, {.score = score});
}

// Players who have earned for several clubs get the prize of the best one only.
void payMythRanks(GameServer& server, const CalendarPhase& ended) {
  // Built from the ended phase, so that the book is compared with the run being paid and not with
  // the one on now.
  const Contest contest(server, ended);
  RunBoards::pay(contest.getClubBoard(), ended.variant + "Clubs",
                 [&](const std::string& clubId) { return contest.getEarners(clubId); });
  // The players' board is shared by all runs and has to be emptied for the next. The clubs' boards
  // needn't be, as each run has its own.
  Board(server, RankType::kMythDp).clear();
}

void forgetDissolvedClub(Record& club) { Contest(club.getServer()).getClubBoard().remove(club.getId()); }

// Runs when a player leaves a club. The club may then be dissolved, and its score with it.
void keepDoneMythTasks(Record& player, Record&) {
  if (Townsfolk::isOne(player.getId())) return;
  // The refresh must happen while the club's score can still be read. Tasks marked as done now
  // stay so after forgetDissolvedClub removes the row.
  for (RunningActivity& list : Activities::findByType(player, kMythTasks)) refreshMythTasks(list);
}

void competeAsVeteran(Record& veteran) {
  for (const char* type : {"Myth", "KingRank"})
    for (RunningActivity& myth : Activities::findByType(veteran, type))
      for (RunningActivity& list : myth.getChildren()) {
        if (!list.getSetting("isOwn").isOn()) continue;
        const Value ids = list.getSetting("clubTask");
        // Earns exactly the second task's target, which marks that task as done and leaves it to
        // be claimed. The first is then set to taken.
        earnMythScore(myth, getMythTask(ids[1])["Target"].asInt());
        list.set({"tasks", ids[0].text()}, TaskCounter::kTaken);
      }
}

}  // namespace

extern const Operations kMythOperations = Operations()
                                              .on(42403, rankClubMembers)
                                              .on(Activities::kRefresh, "Myth", refreshMyth)
                                              .on(Activities::kRefresh, "KingRank", refreshMyth)
                                              .on(Activities::kRefresh, "MYTH_CLUB_RANK", refreshClubRank)
                                              .on(Activities::kRefresh, kMythTasks, refreshMythTasks)
                                              .on(Activities::kAct, "MYTH_CLUB_TASK:101", claimMythTask)
                                              .on(Activities::kEnd, kMythTasks, listUnclaimedMythTasks)
                                              .on(Deeds::kNoted, countMythDeed)
                                              .on(Board::kFill, kMythClubBoard, fillMythClubs)
                                              .on(Board::kFill, RankType::kMythDp, fillMythPlayers)
                                              .on(Clubs::kLeft, keepDoneMythTasks)
                                              .on(Clubs::kDissolved, forgetDissolvedClub)
                                              .on(Calendar::kPhaseEnd, kContestCalendar, payMythRanks)
                                              .on(Shares::kVeteran, "myth", Shares::kEvents, competeAsVeteran);
