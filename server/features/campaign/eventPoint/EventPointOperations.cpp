// Surprises on the maps and on other screens, the companion's question, and the luck bag. Their state is in
// "globalEggs": {eventPoints: point id to {status, skills, eggEvent}, eggStatus, luckBag: how many bags the player has
// had}.
#include <algorithm>

#include "database/DataReader.h"
#include "qel/rules/stage/EventPointRules.h"
#include "server/core/Operations.h"
#include "server/features/campaign/stage/Campaign.h"
#include "server/features/heroes/hero/Heroes.h"
#include "server/player/Conditions.h"
#include "server/player/Deeds.h"
#include "server/player/Payout.h"
#include "server/world/Count.h"

namespace {

// The refusal for a flowerpot that is triggered again before the event's `duration` has passed
// since planting.
constexpr int kNotRipe = 50707;

bool listsEventPoint(const Value& place, const Value& pointId) {
  return std::ranges::count(place["EventPoint"].items(), pointId) > 0;
}

// True if the event point lies on a map or a screen that is open to the player.
bool canReachEventPoint(const Record& player, const Value& pointId) {
  // Only these three stage types are searched, so a point that is listed solely on a map of
  // another type is out of reach unless a screen lists it too.
  for (const StageType type : {StageType::kMain, StageType::kElite, StageType::kHard})
    for (const Value& mapId : StageRules::getMapIds(type).items())
      if (const Campaign::MapPlace& map = *StageRules::findMap(mapId.text());
          listsEventPoint(Campaign::recordOf(map), pointId) && Campaign::isOpen(player, map))
        return true;
  return std::ranges::any_of(DataReader::getDataTable("SystemEggs").entries(), [&](const Value::Entry& screen) {
    // A screen with an empty `Unlock` is open to everyone, so `isUnlocked` is asked only when
    // there is a feature to ask about.
    const std::string_view featureId = screen.value["Unlock"].text();
    return listsEventPoint(screen.value, pointId) && (featureId.empty() || Conditions::isUnlocked(player, featureId));
  });
}

Value answerEventPoint(const Value& rewards, const Value& skills = Value::list()) {
  return Value::map({{"rewards", rewards}, {"skills", skills}});
}

// The first of the two calls that a flowerpot takes. It charges the seed and stores the time of
// planting, but leaves `status` alone, because a set `status` would make `triggerEventPoint`
// refuse the later call that brings the reward.
Value plantSeed(Record& player, const RecordPath& state, const Value& event) {
  Payout::charge(player, Payout::one(event["seed"], event["amount"].asInt(1)));
  player.set(state / "eggEvent",
             Value::map({{"flowerSeed", event["seed"]}, {"lastUpdateTime", player.getServer().now()}}));
  return answerEventPoint(Value::list());
}

Value finishEventPoint(Call& call, const RecordPath& state, const Value& event) {
  // The last answer that the player chose in the event's story, or "" if it has no story.
  const std::string_view answer = call["param"].text();
  call.require(EventPointRules::isFinishedBy(event, answer));
  // An event with `optionRewards` pays by the chosen answer, any other has a single `reward`. If
  // neither yields anything, the event still finishes, with an empty list of rewards.
  const Value& reward = event["optionRewards"] ? event["optionRewards"][answer] : event["reward"];
  const Value skills = event["skill"] ? Value::list({event["skill"]}) : Value::list();
  call.player.set(state / "status", 1);
  if (!skills.empty()) call.player.set(state / "skills", skills);
  return answerEventPoint(reward ? Payout::giveOrRefuse(call.player, reward) : Value::list(), skills);
}

// Answers the companion's question. `param` is the number of the player's answer, from 1.
Value answerCompanion(Call& call) {
  const Value& egg = DataReader::getConfigValue("Egg_Sorvelu");
  const RecordPath finished{"globalEggs", "eggStatus", EggTypes::kTirrik, "finished"};
  Conditions::requireUnlocked(call.player, egg["unlock"].text());
  // The question closes at `closeLevel` itself: if that is 30, a player of level 29 may still
  // answer and one of level 30 may not.
  call.require(call.player["level"].asInt() < egg["closeLevel"].asInt(), GS_NOT_OPEN);
  call.require(!Heroes::owns(call.player, EggTypes::kMissedHero), GS_NOT_OPEN);
  call.require(!call.player.get(finished).isOn(), GS_TAKEN_ALREADY);
  // Answers are numbered from 1 and the list from 0, so a `param` of "2" reads `answers[1]`. A
  // number without an answer is refused before `finished` is set, so the question stays open.
  const Value& answer = egg["answers"][Value(call.text("param")).asInt32() - 1];
  call.require(!answer.isNothing());
  call.player.set(finished, 1);
  return answerEventPoint(Payout::giveOrRefuse(call.player, answer["reward"]));
}

Value triggerEventPoint(Call& call) {
  // The companion's question shares this operation and is told apart by its id alone. It has to
  // branch off here, since the lookup and the checks on reach and show time below are for records
  // of "StageEventPoint".
  if (call["eventPointId"].text() == EggTypes::kTirrik) return answerCompanion(call);
  const Value& record = call.record("StageEventPoint", "eventPointId");
  const Value& event = record["Event"];
  const RecordPath state{"globalEggs", "eventPoints", record["Id"].text()};
  call.require(canReachEventPoint(call.player, record["Id"]), GS_NOT_OPEN);
  call.require(!EventPointRules::isTimeLimited(record) || EventPointRules::isInShowTime(record, call.server.now()),
               GS_WRONG_TIME);
  call.require(!call.player.get(state / "status").isOn(), GS_TAKEN_ALREADY);
  if (event["type"].text() == EventPointType::kFlowerpot) {
    // Without a time of planting the pot is empty, so this call plants. Later calls finish the
    // event once it is ripe: planted at 1000 with a duration of 600, that is from 1600 on, 1600
    // included.
    const Value plantedAt = call.player.get(state / "eggEvent" / "lastUpdateTime");
    if (!plantedAt) return plantSeed(call.player, state, event);
    call.require(call.server.now() >= plantedAt.asInt() + event["duration"].asInt(), kNotRipe);
  }
  return finishEventPoint(call, state, event);
}

// Uses up "LuckBagWins" and gives a bag with the win that takes the last of them. A deed can stand
// for several wins, as after a sweep. With 5 left, a deed of 3 leaves 2 and gives nothing; a
// further deed of 4 uses those 2 and gives one bag, and its other 2 wins are not carried over.
// Wins before the feature is unlocked don't count.
void countWinForLuckBag(const Deeds::Deed& win) {
  if (!Conditions::isUnlocked(win.player, "LuckBag")) return;
  Count wins(win.player, "LuckBagWins");
  const int64_t missing = wins.getLeft();
  if (missing == 0) return;
  wins.use(std::min(win.amount, missing));
  if (missing > win.amount) return;
  Payout::give(win.player, Payout::one("IM_LuckBag"));
  win.player.add("globalEggs.luckBag", 1);
}

}  // namespace

extern const Operations kEventPointOperations =
    Operations().on(10421, triggerEventPoint).on(Deeds::kNoted, "stageWon", countWinForLuckBag);
