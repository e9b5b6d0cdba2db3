// The contest of the clubs. A club's score is what its members earned while they were in it.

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

constexpr const char *kContestCalendar = "Play_Contest", *kMythTasks = "MYTH_CLUB_TASK";
constexpr int kMythClubBoard = 241;
constexpr int64_t kMostMythRowsAPage = 50;

const EventScores kMythScores({"Myth", "KingRank"});

// The present run, whichever event has its turn; a variant is named as its event.
class Contest {
 public:
  explicit Contest(GameServer& server) : _server(server), _phase(Calendar::now(server, kContestCalendar)) {}

  Board getClubBoard() const { return {_server, kMythClubBoard, _phase.run}; }
  bool isOf(const Board& board) const { return board.getSubId() == std::to_string(_phase.run); }

  int64_t getTownScore(std::string_view rid) const {
    return RunBoards::getTownScore(rid, kContestCalendar, _server.now(),
                                   RunBoards::getSetting(_phase.variant, "townADay").asInt());
  }

  // Rid to what each person has earned for it.
  Value getEarned(const std::string& clubId) const {
    const Ref<Record> book = findBook(clubId);
    return (*book)["run"] == _phase.run ? Value((*book)["earned"]) : Value::map();
  }

  void earn(const std::string& clubId, const std::string& rid, int64_t points) const {
    Value earned = getEarned(clubId);
    const Ref<Record> book = findBook(clubId);
    book->set("earned", earned.set(rid, earned[rid].asInt() + points));
    book->update("run", _phase.run);
    getClubBoard().add(clubId, points);
  }

  // Writes its score with what its townsfolk have earned by now, and gives it.
  int64_t rate(const Record& club) const {
    int64_t score = 0;
    const Value earned = getEarned(club.getId());
    for (const auto& [rid, points] : earned.entries()) score += points.asInt();
    for (const std::string& rid : Clubs::getMembers(club))
      if (Townsfolk::isOne(rid)) score += getTownScore(rid);
    if (score > 0) getClubBoard().set(club.getId(), {.score = score});
    return score;
  }

 private:
  Ref<Record> findBook(const std::string& clubId) const { return _server.getStore().findOrMake("mythClub", clubId); }

  GameServer& _server;
  CalendarPhase _phase;
};

const Value& getMythTask(const Value& id) { return DataReader::requireRecordById("MythTask", id.text()); }

void markMythTasks(RunningActivity& list, int64_t score) {
  Value tasks = list.get("tasks"), progress = Value::map();
  const Value ids = list.getSetting("clubTask");
  for (const Value& id : ids.items()) {
    const bool isReached = score >= getMythTask(id)["Target"].asInt();
    if (tasks[id.text()] != TaskCounter::kTaken)
      tasks.set(id.text(), isReached ? TaskCounter::kDone : TaskCounter::kOpen);
    progress.set(id.text(), Value::map({{"currentValue", score}}));
  }
  list.set("tasks", tasks);
  list.set("taskData", progress);
}

int64_t rateOwnClub(Record& player) {
  const Ref<Record> club = Clubs::of(player);
  return club ? Contest(player.getServer()).rate(*club) : 0;
}

void refreshMythTasks(RunningActivity& list) {
  markMythTasks(list,
                list.getSetting("isOwn").isOn() ? list.getParent().get("score").asInt() : rateOwnClub(list.player));
}

void refreshClubRank(RunningActivity& ranking) {
  rateOwnClub(ranking.player);
  Board board = Contest(ranking.player.getServer()).getClubBoard();
  Value page = board.describePage(1, ranking.getSetting("shownClubs").asInt(), Players::getClubId(ranking.player));
  auto complete = [](Value& row) {
    row.set("clubName", row["name"]).set("headImg", row["icon"]).set("clubLevel", row["level"].asInt(1));
  };
  for (size_t i = 0; i < page["lb"].size(); ++i) complete(page.edit("lb").edit(i));
  if (page.has("pr")) complete(page.edit("pr"));
  ranking.set("clubRank", page);
}

void refreshMyth(RunningActivity& myth) {
  for (RunningActivity& child : myth.getChildren()) Activities::kRefresh.run(child.getType(), child);
}

void earnMythScore(RunningActivity& myth, int64_t points) {
  Record& player = myth.player;
  Board(player.getServer(), RankType::kMythDp).set(player.getId(), {.score = myth.add("score", points)});
  if (const std::string clubId = Players::getClubId(player); !clubId.empty())
    Contest(player.getServer()).earn(clubId, player.getId(), points);
  for (RunningActivity& child : myth.getChildren())
    if (child.getSetting("isOwn").isOn()) refreshMythTasks(child);
}

void countMythDeed(const Deeds::Deed& deed) {
  for (RunningActivity& myth : kMythScores.findRuns(deed)) earnMythScore(myth, deed.amount);
}

Value claimMythTask(Call& call, RunningActivity& list) {
  const Value& task = call.record("MythTask", "taskId");
  refreshMythTasks(list);
  const Value status = list.get({"tasks", task["Id"].text()});
  call.require(status.isNumber());
  call.require(status != TaskCounter::kTaken, GS_TAKEN_ALREADY);
  call.require(status == TaskCounter::kDone, GS_NOT_DONE);
  list.set({"tasks", task["Id"].text()}, TaskCounter::kTaken);
  return Value::map({{"rewards", Payout::give(call.player, task["Reward"])}});
}

// The club's score is read from the board of the run that has ended.
Value listUnclaimedMythTasks(RunningActivity& list) {
  const auto club = RunBoards::of(list, kMythClubBoard).find(Players::getClubId(list.player));
  if (!list.getSetting("isOwn").isOn()) markMythTasks(list, club ? club->score : 0);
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
  if (const auto ahead = club->place > 1 ? board.findAt(club->place - 1) : std::nullopt)
    own.set("preName", board.describe(*ahead)["name"]).set("differ", ahead->score - club->score);
}

Value rankClubMembers(Call& call) {
  const RunningActivity child = Activities::require(call.player, call.text("activityId"), call.text("childId"));
  call.require(child.getParent().getRow()["Calendar"] == kContestCalendar);
  const int64_t first = call.integer("first", 1, 10'000),
                last = call.integer("last", first, first + kMostMythRowsAPage);
  const Ref<Record> club = Clubs::require(call.player);
  const Contest contest(call.server);
  contest.rate(*club);
  const Value earned = contest.getEarned(club->getId());
  std::vector<std::pair<int64_t, std::string>> members;
  for (const std::string& rid : Clubs::getMembers(*club))
    members.emplace_back(Townsfolk::isOne(rid) ? contest.getTownScore(rid) : earned[rid].asInt(), rid);
  std::ranges::sort(members, std::greater());

  Value page = Value::map({{"lb", Value::list()}, {"total", members.size()}});
  for (int64_t rank = 1; const auto& [score, rid] : members) {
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
  if (!contest.isOf(board) || !board.needsFilling(3600)) return;
  for (const Ref<Record>& club : Townsfolk::getClubs(board.getServer())) contest.rate(*club);
}

void fillMythPlayers(Board& board) {
  if (!board.getSubId().empty() || !board.needsFilling(3600)) return;
  const Contest contest(board.getServer());
  if (!Calendar::now(board.getServer(), kContestCalendar).isOpen) return;
  for (const Townsfolk::Townsman& townsman : Townsfolk::getAll())
    if (const int64_t score = contest.getTownScore(townsman.rid)) board.set(townsman.rid, {.score = score});
}

void payMythRanks(GameServer& server, const CalendarPhase& ended) {
  RunBoards::pay(Board(server, kMythClubBoard, ended.run), ended.variant + "Clubs");
  Board(server, RankType::kMythDp).clear();
}

void forgetDissolvedClub(Record& club) { Contest(club.getServer()).getClubBoard().remove(club.getId()); }

void competeAsVeteran(Record& veteran) {
  for (const char* type : {"Myth", "KingRank"})
    for (RunningActivity& myth : Activities::findByType(veteran, type))
      for (RunningActivity& list : myth.getChildren()) {
        if (!list.getSetting("isOwn").isOn()) continue;
        const Value ids = list.getSetting("clubTask");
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
                                              .on(Clubs::kDissolved, forgetDissolvedClub)
                                              .on(Calendar::kPhaseEnd, kContestCalendar, payMythRanks)
                                              .on(Shares::kVeteran, "myth", Shares::kEvents, competeAsVeteran);
