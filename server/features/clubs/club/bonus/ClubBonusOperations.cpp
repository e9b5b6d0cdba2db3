// The club bonus, an event with tasks for the whole club. A member who meets a task's condition is a contributor, and
// with enough of them the task is done for all members. Each club has a record "clubBonus" for the present round: {run,
// members: rid to the member's tasks}.

#include <algorithm>

#include "database/DataReader.h"
#include "server/core/Call.h"
#include "server/features/clubs/club/Clubs.h"
#include "server/features/clubs/club/town/TownClubs.h"
#include "server/features/events/activity/Activities.h"
#include "server/player/Payout.h"
#include "server/player/Shares.h"
#include "server/player/TaskCounter.h"
#include "server/world/Calendar.h"
#include "server/world/Mail.h"
#include "server/world/Townsfolk.h"

namespace {

constexpr const char *kBonusType = "CLUBBONUS", *kBonusCalendar = "Event_ClubBonus";
const TaskCounter kClubTasks("ClubTask");

Ref<Record> findBonusRound(const Record& club) {
  const Ref<Record> round = club.getServer().getStore().findOrMake("clubBonus", club.getId());
  if (const int64_t run = Calendar::now(club.getServer(), kBonusCalendar).run; (*round)["run"] != run) {
    round->set("run", run);
    round->set("members", Value::map());
  }
  return round;
}

// Returns how many townsfolk have contributed to a task by today. For every second task they are enough in the end; for
// the others one contributor is missing, who must be a person.
int64_t countTownContributors(const Value& task, const RunningActivity& activity) {
  const int64_t order = task["OrderNum"].asInt() - 1;
  const int64_t goal = task["Members"].asInt() - (order + activity.getRun()) % 2;
  const int64_t lastDay = 1 + order / 2 * 2;
  return goal * std::min(activity.getDay(), lastDay) / lastDay;
}

Value listContributors(const Record& club, const Value& task, const RunningActivity& activity) {
  const std::string taskId = task["Id"].asText();
  Value names = Value::list();
  const Value members = (*findBonusRound(club))["members"];
  for (const auto& [rid, tasks] : members.entries())
    if (tasks[taskId]["taskStatus"] == TaskCounter::kDone) names.add(Clubs::getNickname(club.getServer(), rid));
  const std::vector<std::string> townsfolk = TownClubs::getTownsfolk(club);
  const auto first = static_cast<size_t>(Townsfolk::getRandom(club.getId(), taskId, activity.getRun()).random(1000));
  const size_t count = std::min(townsfolk.size(), static_cast<size_t>(countTownContributors(task, activity)));
  for (size_t i = 0; i < count; ++i)
    names.add(Clubs::getNickname(club.getServer(), townsfolk[(first + i) % townsfolk.size()]));
  return names;
}

void copyClubTasks(RunningActivity& activity) {
  const Ref<Record> club = Clubs::of(activity.player);
  const Value own = club ? Value(findBonusRound(*club)->get({"members", activity.player.getId()})) : Value();
  Value values, statuses;
  for (const auto& [id, task] : DataReader::getDataTable("ClubTask").entries()) {
    const Value names = club ? listContributors(*club, task, activity) : Value::list();
    const bool isDone = std::cmp_greater_equal(names.size(), task["Members"].asInt());
    values.set(id, Value::map({{"contributors", names},
                               {"targetValue", task["Members"]},
                               {"own", own[id]["taskValues"]["0"]["currentValue"].asInt()}}));
    statuses.set(id, activity.get({"claimed", id}) ? TaskCounter::kTaken
                     : isDone                      ? TaskCounter::kDone
                                                   : TaskCounter::kOpen);
  }
  if (activity.get("taskData") != values) activity.set("taskData", values);
  if (activity.get("tasks") != statuses) activity.set("tasks", statuses);
}

void renewBonusOf(Record& player) {
  if (Townsfolk::isOne(player.getId())) return;
  for (RunningActivity& activity : Activities::findByType(player, kBonusType)) copyClubTasks(activity);
}

void countForClubBonus(const Deeds::Deed& deed) {
  if (kClubTasks.findTasks(deed).empty() || Townsfolk::isOne(deed.player.getId())) return;
  const Ref<Record> club = Clubs::of(deed.player);
  if (!club) return;
  const Ref<Record> round = findBonusRound(*club);
  const RecordPath place{"members", deed.player.getId()};
  bool isNewContributor = false;
  for (const std::string& taskId : kClubTasks.findTasks(deed)) {
    if (!round->get(place / taskId)) kClubTasks.open(*round, place, taskId, deed.player);
    if (round->get(place / taskId / "taskStatus") != TaskCounter::kOpen) continue;
    kClubTasks.count(*round, place, taskId, deed);
    isNewContributor |= round->get(place / taskId / "taskStatus") == TaskCounter::kDone;
  }
  if (!isNewContributor) return;
  GameServer& server = club->getServer();
  for (const std::string& rid : Clubs::getMembers(*club))
    if (rid == deed.player.getId() || server.isOnline(rid)) renewBonusOf(*server.findPlayer(rid));
}

// Each player can take the reward of a task once a round, even after changing clubs.
Value claimClubTask(Call& call, RunningActivity& activity) {
  const Ref<Record> club = Clubs::require(call.player);
  const Value& task = call.record("ClubTask", "taskId");
  activity.takeOnce({"claimed", task["Id"].text()});
  call.require(std::cmp_greater_equal(listContributors(*club, task, activity).size(), task["Members"].asInt()),
               GS_NOT_DONE);
  copyClubTasks(activity);
  return Value::map({{"rewards", Payout::giveOrRefuse(call.player, task["Reward"])}});
}

// A player who leaves the club, or is removed, gets by mail what the club had finished by then.
void mailFinishedTasks(Record& player, const Record& club) {
  for (RunningActivity& activity : Activities::findByType(player, kBonusType)) {
    Value rewards;
    for (const auto& [id, task] : DataReader::getDataTable("ClubTask").entries()) {
      if (activity.get({"claimed", id}) ||
          std::cmp_less(listContributors(club, task, activity).size(), task["Members"].asInt()))
        continue;
      activity.takeOnce({"claimed", id});
      for (const Value& reward : task["Reward"].items()) rewards.add(reward);
    }
    Mail::sendUntaken(player, "ClubBonusLeft", rewards);
  }
}

void leaveBonusRound(Record& player, Record& club) {
  if (Townsfolk::isOne(player.getId())) return;
  mailFinishedTasks(player, club);
  renewBonusOf(player);
}

// Returns the rewards of tasks that the player has seen finished and hasn't claimed.
Value collectUnclaimed(RunningActivity& activity) {
  Value rewards;
  for (const auto& [id, task] : DataReader::getDataTable("ClubTask").entries())
    if (activity.get({"tasks", id}) == TaskCounter::kDone)
      for (const Value& reward : task["Reward"].items()) rewards.add(reward);
  return rewards;
}

void dropBonusRound(Record& club) { club.getServer().getStore().findOrMake("clubBonus", club.getId())->clear(); }

}  // namespace

extern const Operations kClubBonusOperations =
    Operations()
        .on(Activities::kAct, "CLUBBONUS:101", claimClubTask)
        .on(Activities::kBegin, kBonusType, copyClubTasks)
        .on(Activities::kNewDay, kBonusType, copyClubTasks)
        .on(Activities::kRefresh, kBonusType, copyClubTasks)
        .on(Activities::kEnd, kBonusType, collectUnclaimed)
        .on(Clubs::kJoined, [](Record& player, Record&) { renewBonusOf(player); })
        .on(Clubs::kLeft, leaveBonusRound)
        .on(Clubs::kDissolved, dropBonusRound)
        .on(Deeds::kNoted, countForClubBonus)
        .onLogin([](Call& call, Value&) { renewBonusOf(call.player); });
