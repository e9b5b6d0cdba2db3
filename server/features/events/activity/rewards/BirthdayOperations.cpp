// The birthday party. Visits bring cakes. Each cake that a guest hands in counts for the guest and for everybody. Both
// counts pay in the last days, and everybody's count only pays guests who have brought a cake.

#include "server/features/events/activity/rewards/RewardEvents.h"
#include "server/player/Inventory.h"
#include "server/player/TaskCounter.h"
#include "server/world/Townsfolk.h"

namespace {

struct PartyList {
  // The key under which the tasks lie, and the setting with their ids.
  const char *place, *setting;
};
constexpr PartyList kPartyVisits{"loginTask", "Login_Task"}, kPartySteps{"progressTask", "Progress_Task"},
    kPartyGoals{"serverTask", "Server_Task"};

Ref<Record> findPartyTable(const RunningActivity& party) {
  return party.player.getServer().getStore().findOrMake("birthdayParty", party.getId());
}

int64_t countEverybodysCakes(const RunningActivity& party) {
  const int64_t seconds = std::min(party.player.getServer().now(), party.getEndTime()) - party.getStartTime();
  const int64_t percent = Townsfolk::getRandom(party.getRealId(), "cakes", party.getRun()).random(95, 110);
  const int64_t ofTownsfolk =
      party.getSetting("townCakesADay").asInt() * seconds * percent / (100 * ActivityRules::kDaySeconds);
  return ofTownsfolk + (*findPartyTable(party))["cakes"].asInt();
}

int64_t getPartyTarget(const Value& taskId) {
  return DataReader::requireRecordById("ActivityTask", taskId)["Condition"][0]["target"].asInt();
}

// Brings a list of tasks up to date. Returns true if all of them are claimed.
bool updatePartyList(RunningActivity& party, const PartyList& list, int64_t reached, bool isPaying) {
  const Value ids = party.getSetting(list.setting), before = party.get(list.place);
  Value tasks = Value::map();
  bool areAllTaken = true;
  for (const Value& id : ids.items()) {
    const int64_t target = getPartyTarget(id);
    const bool isTaken = before[id.text()]["taskStatus"] == TaskCounter::kTaken;
    const int status = isTaken                         ? TaskCounter::kTaken
                       : isPaying && reached >= target ? TaskCounter::kDone
                                                       : TaskCounter::kOpen;
    const Value value = Value::map({{"currentValue", std::min(reached, target)}, {"targetValue", target}});
    tasks.set(id.text(), Value::map({{"taskId", id}, {"taskStatus", status}, {"taskValues", Value::list({value})}}));
    areAllTaken = areAllTaken && isTaken;
  }
  party.set(list.place, tasks);
  return areAllTaken;
}

void updateParty(RunningActivity& party) {
  const int64_t own = party.get("selfProgress").asInt();
  const bool isPaying = RewardEvents::isPayingOut(party) && own > 0;
  const bool hasVisited = updatePartyList(party, kPartyVisits, party.get("visits").asInt(), true);
  const bool hasBaked = updatePartyList(party, kPartySteps, own, isPaying);
  const bool hasShared = updatePartyList(party, kPartyGoals, countEverybodysCakes(party), isPaying);
  party.set("allFinished", hasVisited && hasBaked && hasShared);
}

void visitParty(RunningActivity& party) {
  party.add("visits", 1);
  updateParty(party);
}

void beginParty(RunningActivity& party) {
  RewardEvents::announcePayout(party);
  party.set("selfProgress", 0);
  visitParty(party);
}

Value claimPartyTask(Call& call, RunningActivity& party, const PartyList& list) {
  const Value& task = call.record("ActivityTask", "taskId");
  call.require(party.get(list.place).has(task["Id"].text()));
  call.require(&list == &kPartyVisits || RewardEvents::isPayingOut(party), GS_WRONG_TIME);
  updateParty(party);
  TaskCounter::take(call.player, party.locate(list.place), task["Id"].asText());
  updateParty(party);
  return RewardEvents::pay(call.player, task["Reward"]);
}

Value claimOwnPartyTask(Call& call, RunningActivity& party) {
  const bool isVisit = party.get(kPartyVisits.place).has(call.text("taskId"));
  return claimPartyTask(call, party, isVisit ? kPartyVisits : kPartySteps);
}

Value claimPartyGoal(Call& call, RunningActivity& party) { return claimPartyTask(call, party, kPartyGoals); }

void addCakes(RunningActivity& party, int64_t count) {
  party.add("selfProgress", count);
  findPartyTable(party)->add("cakes", count);
  updateParty(party);
}

Value handInCakes(Call& call, RunningActivity& party) {
  const std::string itemId = call.text("itemId");
  const int64_t count = call.integer("count", 1, 9999);
  const Value wanted = party.getSetting("ActivityConfig")["Thanksgiving_Progress"];
  call.require(
      std::ranges::any_of(wanted.items(), [&](const Value& one) { return one["Thanksgiving_Item"] == itemId; }));
  const Value steps = party.getSetting(kPartySteps.setting);
  call.require(party.get("selfProgress").asInt() + count <= getPartyTarget(steps[steps.size() - 1]), GS_NONE_LEFT);
  Inventory::take(call.player, itemId, count);
  addCakes(party, count);
  return {};
}

Value listUnclaimedPartyTasks(RunningActivity& party) {
  updateParty(party);
  Value lists = Value::list();
  for (const PartyList& list : {kPartyVisits, kPartySteps, kPartyGoals}) {
    const Value tasks = party.get(list.place);
    for (const auto& [id, task] : tasks.entries())
      if (task["taskStatus"] == TaskCounter::kDone) lists.add(DataReader::getRecordById("ActivityTask", id)["Reward"]);
  }
  return Rewards::merge(lists);
}

void joinParty(Record& veteran) {
  for (RunningActivity& party : Activities::findByType(veteran, "BIRTHDAY")) {
    party.set({kPartyVisits.place, party.getSetting(kPartyVisits.setting)[0].text(), "taskStatus"},
              TaskCounter::kTaken);
    party.set("visits", 2);
    addCakes(party, 16);
    Inventory::give(veteran, "IM_Birthday_Cake", 10);
  }
}

}  // namespace

extern const Operations kBirthdayOperations = Operations()
                                                  .on(Activities::kBegin, "BIRTHDAY", beginParty)
                                                  .on(Activities::kNewDay, "BIRTHDAY", visitParty)
                                                  .on(Activities::kRefresh, "BIRTHDAY", updateParty)
                                                  .on(Activities::kEnd, "BIRTHDAY", listUnclaimedPartyTasks)
                                                  .on(Activities::kAct, "BIRTHDAY:101", claimOwnPartyTask)
                                                  .on(Activities::kAct, "BIRTHDAY:102", handInCakes)
                                                  .on(Activities::kAct, "BIRTHDAY:103", claimPartyGoal)
                                                  .on(Shares::kVeteran, "birthday", Shares::kEvents, joinParty);
