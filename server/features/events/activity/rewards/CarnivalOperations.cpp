// The carnival's score and the gifts for it. The carnival's days are child events with the usual tasks and exchanges.

#include "server/features/events/activity/ActivityTasks.h"
#include "server/features/events/activity/rewards/RewardEvents.h"
#include "server/player/TaskCounter.h"

namespace {

// The score isn't stored. It is worked out from the child events on each call, so a change to
// their tasks shows in the next call.
int64_t getCarnivalScore(const RunningActivity& carnival) {
  return RewardEventRules::countCarnivalScore(carnival.get("subActivities"), carnival.getSetting("ScoreItem").text());
}

// The grand prize is a hero in one run and a piece of gear in the next.
void chooseGrandPrize(RunningActivity& carnival) {
  // Even runs keep the configured list. Odd runs, such as the first, go on and put the gear in its
  // place.
  if (carnival.getRun() % 2 == 0) return;
  const Value gear = carnival.getSetting("GearPrize");
  Value gifts = carnival.getSetting("RewardList");
  // The grand prize is the last gift of the list. Only its reward changes, and its `Num` stays.
  gifts.edit(gifts.size() - 1).set("Reward", gear["Reward"]);
  carnival.set("config", Value::map({{"EquipmentId", gear["EquipmentId"]}, {"RewardList", gifts}}));
}

// `targetNum` is the score that the gift needs, and also its key under `receivedGifts`. The gift
// must be in the list and the score reached before it is marked, so a refused claim leaves no
// mark.
Value claimCarnivalGift(Call& call, RunningActivity& carnival) {
  const int64_t step = call.integer("targetNum", 1, 1'000'000);
  const Value gifts = carnival.getSetting("RewardList");
  const auto gift = std::ranges::find(gifts.items(), step, [](const Value& one) { return one["Num"].asInt(); });
  call.require(gift != gifts.items().end());
  call.require(getCarnivalScore(carnival) >= step, GS_NOT_DONE);
  carnival.takeOnce({"receivedGifts", std::to_string(step)});
  return RewardEvents::pay(call.player, (*gift)["Reward"]);
}

// Goes through the children that the request names, marks their done tasks as taken and gathers
// the rewards into a single payment. Tasks that are still open or already taken are passed over.
Value claimAllCarnivalTasks(Call& call, RunningActivity& carnival) {
  Value lists = Value::list();
  for (const Value& childId : call.list("subActivitys", 50).items()) {
    call.require(!childId.text().empty());
    RunningActivity child = Activities::require(call.player, carnival.getId(), childId.text());
    const Value tasks = child.get("taskList");
    for (const auto& [taskId, task] : tasks.entries()) {
      if (task["taskStatus"] != TaskCounter::kDone) continue;
      // Marked at once, so if the request names the same child twice, the second pass finds
      // nothing more to claim.
      child.set({"taskList", taskId, "taskStatus"}, TaskCounter::kTaken);
      lists.add(DataReader::getRecordById("ActivityTask", taskId)["Reward"]);
    }
  }
  // The request is refused if none of the named children had a done task.
  call.require(!lists.empty(), GS_NOT_DONE);
  return RewardEvents::pay(call.player, Rewards::merge(lists));
}

// Tasks that are done but not claimed add to the score too, since their rewards come in the same mail.
Value listUnclaimedCarnivalGifts(RunningActivity& carnival) {
  // Has to come before the score is read, because getCarnivalScore looks at the children's tasks
  // as they stand at that moment.
  for (RunningActivity& child : carnival.getChildren()) {
    const Value tasks = child.get("taskList");
    for (const auto& [taskId, task] : tasks.entries())
      if (task["taskStatus"] == TaskCounter::kDone) child.set({"taskList", taskId, "taskStatus"}, TaskCounter::kTaken);
  }
  const int64_t score = getCarnivalScore(carnival);
  const Value gifts = carnival.getSetting("RewardList");
  Value lists = Value::list();
  // With gifts at 100, 200 and 300, a score of 250 and the first one received, only the gift at
  // 200 is listed.
  for (const Value& gift : gifts.items())
    if (gift["Num"].asInt() <= score && !carnival.get({"receivedGifts", gift["Num"].asText()}).isOn())
      lists.add(Payout::listOf(gift["Reward"]));
  return Rewards::merge(lists);
}

void visitCarnival(Record& veteran) {
  std::optional<RunningActivity> carnival = Activities::find(veteran, "Carnival");
  if (!carnival) return;
  for (RunningActivity& child : carnival->getChildren()) {
    const Value& tasks = Activities::getRowsOf("ActivityTask", child.getRealId());
    // Passes over children without tasks, which have no first row to read, and children that
    // belong to a later day.
    if (tasks.empty() || child.getRow()["Day"].asInt() > 1) continue;
    ActivityTasks::finish(child, tasks[0]["Id"].text(), false);
    ActivityTasks::finish(child, tasks[1]["Id"].text(), true);
  }
}

}  // namespace

extern const Operations kCarnivalOperations = Operations()
                                                  .on(Activities::kBegin, "Carnival", chooseGrandPrize)
                                                  .on(Activities::kAct, "Carnival:101", claimCarnivalGift)
                                                  .on(Activities::kAct, "Carnival:102", claimAllCarnivalTasks)
                                                  .on(Activities::kEnd, "Carnival", listUnclaimedCarnivalGifts)
                                                  .on(Shares::kVeteran, "carnival", Shares::kEvents, visitCarnival);
