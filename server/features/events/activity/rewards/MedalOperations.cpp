// The season medal. Daily and weekly tasks bring experience for its levels, and each level has a reward for students
// and one for masters.

#include "foundation/Lots.h"
#include "server/features/events/activity/rewards/RewardEvents.h"
#include "server/features/trade/recharge/Orders.h"
#include "server/player/TaskCounter.h"

namespace {

using RewardEventRules::kMedalExpOfLevel, RewardEventRules::kMedalMaster, RewardEventRules::kMedalStudent;

const TaskCounter kMedalTasks("ActivityMedalTask");
// Keys of the two lists in the event's data. Both get their tasks from the same table, and
// getMedalListOf tells which list a task belongs to.
constexpr const char *kDailyMedalTasks = "showDailyTasks", *kWeeklyMedalTasks = "showWeekTasks";

const Value& getMedalRow(const RunningActivity& medal) {
  return DataReader::requireRecordById("ActivityMedal", medal.getSetting("activityMedal"));
}
int64_t getMedalLevel(const RunningActivity& medal) { return medal.get("medalInfo.level").asInt(); }
// Levels are numbered from 1, so the number of rows is also the highest level.
int64_t getTopMedalLevel(const RunningActivity& medal) { return std::ssize(getMedalRow(medal)["Level"].items()); }
const char* getMedalListOf(const Value& task) { return task["IsWeekly"].isOn() ? kWeeklyMedalTasks : kDailyMedalTasks; }
int64_t getMedalExpOf(const Value& task) {
  return RewardEventRules::countIn(task["Reward"], RewardEventRules::kMedalExpItem);
}

// Turns level and rest into one total, adds to it and splits it again. If a level took 100, level
// 3 with 70 would be 370, and 50 more would make 420, which is level 4 with 20.
void addMedalExp(RunningActivity& medal, int64_t exp) {
  Value info = medal.get("medalInfo");
  const int64_t before = info["level"].asInt() * kMedalExpOfLevel + info["currentExp"].asInt();
  // Experience beyond the top level is lost, so a medal at the top has a `currentExp` of 0.
  const int64_t total = std::min(before + exp, getTopMedalLevel(medal) * kMedalExpOfLevel);
  info.set("level", total / kMedalExpOfLevel).set("currentExp", total % kMedalExpOfLevel);
  // Counts what was really added after the limit, which can be less than `exp`.
  info.set("dailyExp", info["dailyExp"].asInt() + total - before);
  // Measured from `beforeLevel`, which beginMedalDay sets, so it gives the levels gained since the
  // day began.
  info.set("dailyLevel", info["level"].asInt() - info["beforeLevel"].asInt());
  medal.set("medalInfo", info);
}

// ---- Tasks

std::vector<std::string> listMedalTasks(std::string_view list) {
  std::vector<std::string> ids;
  for (const auto& [id, task] : DataReader::getDataTable("ActivityMedalTask").entries())
    if (getMedalListOf(task) == list) ids.push_back(id);
  return ids;
}

// The counter works directly on the located list and not through the medal's own `set`, so the
// medal is touched afterwards.
void openMedalTask(RunningActivity& medal, const char* list, const std::string& taskId) {
  kMedalTasks.open(medal.player, medal.locate(list), taskId, medal.player);
  medal.touch();
}

// Adds the experience of tasks that are done but not claimed. Call it before the list gets new tasks.
void creditDoneMedalTasks(RunningActivity& medal, const char* list) {
  // The tasks keep their status, so a second call on the same list would add their experience
  // again.
  const Value tasks = medal.get(list);
  for (const auto& [id, task] : tasks.entries())
    if (task["taskStatus"] == TaskCounter::kDone)
      addMedalExp(medal, getMedalExpOf(DataReader::getRecordById("ActivityMedalTask", id)));
}

// Shuffles all daily tasks of the table, opens the first ones and erases the others, so nothing of
// the day before stays. With 10 tasks and a `DailyTasks` of 4, places 0 to 3 are opened and 4 to 9
// erased.
void dealDailyMedalTasks(RunningActivity& medal) {
  std::vector<std::string> ids = listMedalTasks(kDailyMedalTasks);
  Lots::shuffle(ids);
  const auto dealt = static_cast<size_t>(getMedalRow(medal)["DailyTasks"].asInt());
  for (size_t place = 0; place < ids.size(); ++place) {
    if (place < dealt)
      openMedalTask(medal, kDailyMedalTasks, ids[place]);
    else
      medal.erase({kDailyMedalTasks, ids[place]});
  }
}

void beginMedalDay(RunningActivity& medal) {
  // Weeks count from the start of the run and not by the calendar. With a `weekDays` of 7, day 7
  // gives 6 / 7 + 1 = 1 and day 8 gives 7 / 7 + 1 = 2.
  const int64_t week = (medal.getDay() - 1) / medal.getRow()["TimeFactor"]["weekDays"].asInt() + 1;
  const bool isNewWeek = medal.get("week") != week;
  // Comes before the daily values are reset, so this experience belongs to the day that ended. The
  // weekly list is credited only when it is about to be replaced.
  creditDoneMedalTasks(medal, kDailyMedalTasks);
  if (isNewWeek) creditDoneMedalTasks(medal, kWeeklyMedalTasks);

  // Read only now, because the credits above rewrite `medalInfo`, and an older copy would undo
  // them.
  Value info = medal.get("medalInfo");
  medal.set("medalInfo", info.set("beforeLevel", getMedalLevel(medal)).set("dailyLevel", 0).set("dailyExp", 0));
  medal.set("taskRefTimes", 0);
  dealDailyMedalTasks(medal);
  if (!isNewWeek) return;
  medal.set("week", week);
  // Weekly tasks aren't drawn by lot: all of them are opened again.
  for (const std::string& id : listMedalTasks(kWeeklyMedalTasks)) openMedalTask(medal, kWeeklyMedalTasks, id);
}

void beginMedal(RunningActivity& medal) {
  // Has to be there before beginMedalDay reads the level. No `week` is stored yet, so the first
  // day counts as a new week and opens the weekly tasks too.
  medal.set("medalInfo", Value::map({{"level", 0}, {"currentExp", 0}}));
  medal.set("isFirstBuy", true);
  beginMedalDay(medal);
}

// One deed can count for several tasks and in each running medal. Only open tasks move on, so
// those that are done, taken or not dealt today are left alone.
void countForMedal(const Deeds::Deed& deed) {
  const std::span<const std::string> taskIds = kMedalTasks.findTasks(deed);
  if (taskIds.empty()) return;
  for (RunningActivity& medal : Activities::findByType(deed.player, "MEDAL")) {
    const Value before = deed.player["activities"][medal.getId()];
    for (const std::string& taskId : taskIds)
      for (const char* list : {kDailyMedalTasks, kWeeklyMedalTasks})
        if (before[list][taskId]["taskStatus"] == TaskCounter::kOpen) {
          kMedalTasks.count(deed.player, medal.locate(list), taskId, deed);
          medal.touch();
        }
  }
}

Value claimMedalTask(Call& call, RunningActivity& medal) {
  const Value& task = call.record("ActivityMedalTask", "taskId");
  // The list follows from the task's own row, so the request has to name only the task.
  TaskCounter::take(call.player, medal.locate(getMedalListOf(task)), task["Id"].asText());
  addMedalExp(medal, getMedalExpOf(task));
  return Value::map({{"exp", getMedalExpOf(task)}});
}

// Charges the price of the next purchase, and counts it under `counter`. `priceList` names a constant with the price of
// each purchase. Refuses the request if there are no more.
void chargeNextMedalPrice(RunningActivity& medal, const char* counter, const char* priceList) {
  // The number of earlier purchases is the place in the price list, so the first purchase pays
  // entry 0.
  const Value& price = DataReader::getConfigValue(priceList)[medal.get(counter).asInt()];
  Parameters::require(!price.isNothing(), GS_NONE_LEFT);
  RewardEvents::chargeDiamonds(medal.player, price.asInt());
  medal.add(counter, 1);
}

// Trades an open daily task for one that isn't in today's list. Done and taken tasks can't be
// swapped.
Value swapMedalTask(Call& call, RunningActivity& medal) {
  const std::string taskId = call.text("taskId");
  const Value dealt = medal.get(kDailyMedalTasks);
  call.require(dealt[taskId]["taskStatus"] == TaskCounter::kOpen);
  std::vector<std::string> others = listMedalTasks(kDailyMedalTasks);
  // The task to be swapped is still in `dealt` here, so it can't be drawn as its own replacement.
  std::erase_if(others, [&](const std::string& id) { return dealt.has(id); });
  // Checked before the charge, so the player doesn't pay when there is no other task to get.
  call.require(!others.empty(), GS_NONE_LEFT);
  // beginMedalDay sets `taskRefTimes` back to 0, so the prices start again from the first each
  // day.
  chargeNextMedalPrice(medal, "taskRefTimes", "ActivityMedal_BuyRefresh");
  medal.erase({kDailyMedalTasks, taskId});
  openMedalTask(medal, kDailyMedalTasks, Lots::pick(others));
  return {};
}

// ---- Levels

const char* getMedalClaimsOf(int64_t type) { return type == kMedalStudent ? "medalRewardStu" : "medalRewardMas"; }
const Value& getMedalRewardId(const Value& levelId, int64_t type) {
  return DataReader::requireRecordById("ActivityMedalLevel",
                                       levelId)[type == kMedalStudent ? "StudentReward" : "MasterReward"];
}
// The student rewards are open to every player, and the master rewards only after a purchase.
bool hasMedalOfType(const RunningActivity& medal, int64_t type) {
  return type == kMedalStudent || medal.get("isMasterMedal").isOn();
}

Value claimMedalLevel(Call& call, RunningActivity& medal) {
  const int64_t level = call.integer("level", 1, getTopMedalLevel(medal));
  const int64_t type = call.integer("type", kMedalStudent, kMedalMaster);
  call.require(level <= getMedalLevel(medal), GS_NOT_DONE);
  call.require(hasMedalOfType(medal, type), GS_NOT_OPEN);
  const Value& levelId = getMedalRow(medal)["Level"][level - 1];
  // Claims are kept by the id of the level's row, separately for students and masters, so each
  // level can be claimed once for each type.
  medal.takeOnce({getMedalClaimsOf(type), levelId.text()});
  return RewardEvents::pay(call.player, getMedalRewardId(levelId, type));
}

Value buyMedalLevel(Call& call, RunningActivity& medal) {
  // Checked before the charge, since addMedalExp would add nothing at the top level.
  call.require(getMedalLevel(medal) < getTopMedalLevel(medal), GS_NONE_LEFT);
  // The daily reset leaves this counter alone, so the price moves along the list for the whole
  // run.
  chargeNextMedalPrice(medal, "bugLevelTimes", "ActivityMedal_BuyLevel");
  medal.set("isFirstBuy", false);
  // A full level's worth keeps the progress within the level: level 3 with 70 becomes level 4 with
  // 70, unless level 4 is the top, where the rest is cut off.
  addMedalExp(medal, kMedalExpOfLevel);
  return {};
}

Value listUnclaimedMedalLevels(RunningActivity& medal) {
  // Comes first because the credit can raise the level, and with it the number of rewards that the
  // loop below reaches.
  for (const char* list : {kDailyMedalTasks, kWeeklyMedalTasks}) creditDoneMedalTasks(medal, list);
  Value lists = Value::list();
  for (int64_t level = 1; level <= getMedalLevel(medal); ++level) {
    const Value& levelId = getMedalRow(medal)["Level"][level - 1];
    for (const int type : {kMedalStudent, kMedalMaster})
      if (hasMedalOfType(medal, type) && !medal.get({getMedalClaimsOf(type), levelId.text()}).isOn())
        lists.add(Payout::listOf(getMedalRewardId(levelId, type)));
  }
  return Rewards::merge(lists);
}

// ---- The master medal. The `goodsId` of its orders is the id of the run in which the order was placed.

Value requireMedalOffer(const RunningActivity& medal, std::string_view payId) {
  // What is on offer depends on whether the player has the master medal, which offers he bought
  // and how many levels are left. An offer can therefore vanish between two calls.
  const Value offers =
      RewardEventRules::listMedalOffers(getMedalRow(medal)["PayConfig"], medal.get("isMasterMedal").isOn(),
                                        medal.get("obBuyPayIds"), getTopMedalLevel(medal) - getMedalLevel(medal));
  for (const Value& offer : offers.items())
    if (offer["pay"].text() == payId) return offer;
  throw Refusal{GS_NONE_LEFT};
}

Value orderMasterMedal(Call& call, RunningActivity& medal) {
  // The run's id goes into the order, so that checkMedalOrder and deliverMedalOrder find the same
  // medal again.
  return Orders::place(call.player, {"MEDAL", call.record("Pay", "pay")["Id"].asText(), medal.getId()});
}

void checkMedalOrder(Record& player, const Orders::Order& order) {
  requireMedalOffer(Activities::require(player, order.goodsId), order.payId);
}

Value deliverMedalOrder(Record& player, const Orders::Order& order) {
  RunningActivity medal = Activities::require(player, order.goodsId);
  // The offer must be looked up before the two lines below, since they change what
  // requireMedalOffer finds. An order that is no longer on offer is refused here, before anything
  // is changed.
  addMedalExp(medal, requireMedalOffer(medal, order.payId)["levels"].asInt() * kMedalExpOfLevel);
  medal.set("obBuyPayIds", Value(medal.get("obBuyPayIds")).add(order.payId));
  medal.set("isMasterMedal", true);
  // The list is empty because the purchase changes only the medal itself and brings no items.
  return Value::list();
}

void wearMedal(Record& veteran) {
  std::optional<RunningActivity> medal = Activities::find(veteran, "SeasonMedal");
  if (!medal) return;
  // A fresh medal comes to level 3 this way. Only the first student reward is then marked as
  // claimed, so those of levels 2 and 3 are left to claim.
  addMedalExp(*medal, 3 * kMedalExpOfLevel + 70);
  medal->takeOnce({getMedalClaimsOf(kMedalStudent), getMedalRow(*medal)["Level"][0].text()});
  const Value tasks = medal->get(kDailyMedalTasks);
  // Leaves one daily task ready to claim and one already claimed.
  medal->set({kDailyMedalTasks, tasks.entries()[0].key, "taskStatus"}, TaskCounter::kDone);
  medal->set({kDailyMedalTasks, tasks.entries()[1].key, "taskStatus"}, TaskCounter::kTaken);
}

}  // namespace

extern const Operations kMedalOperations = Operations()
                                               .on(Activities::kBegin, "MEDAL", beginMedal)
                                               .on(Activities::kNewDay, "MEDAL", beginMedalDay)
                                               .on(Activities::kEnd, "MEDAL", listUnclaimedMedalLevels)
                                               .on(Activities::kAct, "MEDAL:101", claimMedalLevel)
                                               .on(Activities::kAct, "MEDAL:102", claimMedalTask)
                                               .on(Activities::kAct, "MEDAL:103", swapMedalTask)
                                               .on(Activities::kAct, "MEDAL:104", buyMedalLevel)
                                               .on(Activities::kAct, "MEDAL:105", orderMasterMedal)
                                               .on(Orders::kCheck, "MEDAL", checkMedalOrder)
                                               .on(Orders::kDeliver, "MEDAL", deliverMedalOrder)
                                               .on(Deeds::kNoted, countForMedal)
                                               .on(Shares::kVeteran, "medal", Shares::kEvents, wearMedal);
