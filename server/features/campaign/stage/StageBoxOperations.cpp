// What players can take on a map: star boxes, the elements beside the points, and the ring of diamonds.
#include <algorithm>

#include "qel/rules/Rewards.h"
#include "server/core/Operations.h"
#include "server/features/campaign/hardStage/HardRewards.h"
#include "server/features/campaign/stage/Campaign.h"
#include "server/player/Conditions.h"
#include "server/player/Drops.h"
#include "server/player/Payout.h"

namespace {

using Campaign::MapPlace;
using Campaign::PointPlace;

// A call without any reward value, such as a tap that earns nothing, skips the payout and still
// answers with an empty `rewards` list.
Value payBoxes(Call& call, const Value& rewards) {
  return Value::map({{"rewards", rewards ? Payout::giveOrRefuse(call.player, rewards) : Value::list()}});
}

// ---- star boxes

int findStarBoxRefusal(const Record& player, const MapPlace& map, const Value& box) {
  // `starRewards` lists the star counts of the boxes taken so far, so a box is known by its
  // `stars` alone. With 25 stars and the list [10, 20], the box for 10 gives GS_TAKEN_ALREADY and
  // a box for 30 gives GS_NOT_DONE.
  const Value taken = player.get(Campaign::pathOf(map) / "starRewards");
  if (std::ranges::count(taken.items(), box["stars"]) > 0) return GS_TAKEN_ALREADY;
  return Campaign::getStars(player, map) >= box["stars"].asInt() ? GS_SUCCESS : GS_NOT_DONE;
}

// Doesn't check anything itself: without `findStarBoxRefusal` before it, the same box could be
// entered and rewarded twice. The rewards it returns, the box's own and a roll of the map's drops,
// are not paid yet.
Value emptyStarBox(Record& player, const MapPlace& map, const Value& box) {
  const RecordPath taken = Campaign::pathOf(map) / "starRewards";
  player.set(taken, Value(player.get(taken)).add(box["stars"]));
  return Rewards::merge(Value::list({Payout::listOf(box["reward"]), Drops::roll(player, {map.id})}));
}

// The call names the box by its `stars`. If the map has no box with that number, the loop runs out
// and the parameters count as wrong.
Value takeStarBox(Call& call) {
  const MapPlace& map = Campaign::requireMap(call);
  for (const Value& box : Campaign::recordOf(map)["StarReward"].items()) {
    if (box["stars"] != call["stars"]) continue;
    const int refusal = findStarBoxRefusal(call.player, map, box);
    call.require(refusal == GS_SUCCESS, refusal);
    return payBoxes(call, emptyStarBox(call.player, map, box));
  }
  throw Refusal{GS_WRONG_PARAMETERS};
}

// ---- elements

const Value& getElement(const PointPlace& point) { return Campaign::recordOf(point)["Element"]; }
RecordPath pathOfBox(const PointPlace& point) { return Campaign::pathOf(point) / "box"; }
// A run box moves from point to point, so its position is kept with the map, under the id of the
// point where it started.
RecordPath pathOfRunBox(const PointPlace& start) { return Campaign::pathOf(*start.map) / "runBoxes" / start.id; }

// A run box has a reward at each stop, so what it gives at its start is in a field of its own.
const Value& getFirstContent(const Value& element) {
  return element[StageRules::getKind(element) == ElementKind::kRun ? "reward_initial" : "reward"];
}

// `time` tells whether the box was opened at all. `taken` wouldn't do here, because a box of the
// kind "TIMES" is opened long before its last tap. A trap can be sprung before its point is
// passed, but other boxes need the pass.
int findPointBoxRefusal(const Record& player, const PointPlace& point) {
  const Value& element = getElement(point);
  const ElementKind kind = StageRules::getKind(element);
  if (kind == ElementKind::kQuestion || !getFirstContent(element)) return GS_WRONG_PARAMETERS;
  if (player.get(pathOfBox(point) / "time")) return GS_TAKEN_ALREADY;
  return kind == ElementKind::kTrap || Campaign::isPassed(player, point.id) ? GS_SUCCESS : GS_NOT_DONE;
}

// Saves the new count. At the last tap the box is also marked as taken, unless its element has
// `continue` on.
void countTaps(Record& player, const PointPlace& point, int times) {
  const Value& element = getElement(point);
  player.set(pathOfBox(point) / "times", times);
  if (times == StageRules::getLastTimes(element) && !element["continue"].isOn())
    player.set(pathOfBox(point) / "taken", true);
}

// Marks the box as opened and returns its first content without paying it. `findPointBoxRefusal`
// must have allowed this.
Value emptyPointBox(Record& player, const PointPlace& point) {
  const Value& element = getElement(point);
  const ElementKind kind = StageRules::getKind(element);
  // Saved for each kind, since this is the field that refuses a second opening.
  player.set(pathOfBox(point) / "time", player.getServer().now());
  if (kind == ElementKind::kTimes)
    countTaps(player, point, StageRules::getFirstTimes(element));
  else
    player.set(pathOfBox(point) / "taken", true);
  // With its first reward gone, the run box leaves its start, and `catchRunBox` goes on from the
  // stop saved here.
  if (kind == ElementKind::kRun) player.set(pathOfRunBox(point), StageRules::findNextStop(element, point.id));
  return Payout::listOf(getFirstContent(element));
}

// Opens a box of any kind but a question. For a box of the kind "TIMES" this is the first tap, and
// `tapTimesBox` counts the others.
Value takePointBox(Call& call) {
  const PointPlace& point = Campaign::requirePoint(call);
  const int refusal = findPointBoxRefusal(call.player, point);
  call.require(refusal == GS_SUCCESS, refusal);
  return payBoxes(call, emptyPointBox(call.player, point));
}

// Counts a further tap on a box of the kind "TIMES". One tap may send two requests, so a request after the last tap
// isn't refused.
Value tapTimesBox(Call& call) {
  const PointPlace& point = Campaign::requirePoint(call);
  const Value& element = getElement(point);
  call.require(StageRules::getKind(element) == ElementKind::kTimes);
  // Until `takePointBox` has opened the box and saved its first count, the number is too low and
  // the tap is refused.
  const int times = call.player.get(pathOfBox(point) / "times").asInt32();
  call.require(times >= StageRules::getFirstTimes(element), GS_NOT_DONE);
  // The count stays as it is here, so a late request can't earn the last step's reward again.
  if (times >= StageRules::getLastTimes(element)) return payBoxes(call, {});
  countTaps(call.player, point, times + 1);
  // Only the step reached by this very tap pays. If 3 taps were saved, the count is now 4 and the
  // step with `times` 4 is looked up; without such a step the tap brings nothing.
  for (const Value& step : element["content"].items())
    if (step["times"] == times + 1) return payBoxes(call, step["reward"]);
  return payBoxes(call, {});
}

// The call names two points: the one where the player catches the box, and the one where the box
// started, which has the element with all stops.
Value catchRunBox(Call& call) {
  const PointPlace& point = Campaign::requirePoint(call);
  const PointPlace* start = StageRules::findPoint(call.text("originalPointId"));
  call.require(start && StageRules::getKind(getElement(*start)) == ElementKind::kRun);
  const Value& element = getElement(*start);
  // The point where the box waits. It runs on to the next point each time it is caught. As long as nothing is saved,
  // the box waits at its start. If there is a first reward, the player must take that before (`takePointBox`).
  const Value standsAt = call.player.get(pathOfRunBox(*start));
  // Comparing addresses works only as long as both lookups give the same object for the same
  // point.
  call.require(standsAt ? standsAt == point.id : &point == start && !getFirstContent(element), GS_NOT_OPEN);
  call.require(Campaign::isPassed(call.player, point.id), GS_NOT_DONE);
  // The box moves on, but the reward is that of the stop where it was just caught.
  call.player.set(pathOfRunBox(*start), StageRules::findNextStop(element, point.id));
  return payBoxes(call, StageRules::findStop(element, point.id)["reward"]);
}

// ---- all at once

void emptyStarBoxes(Record& player, const MapPlace& map, Value& lists) {
  // Each box is saved as taken before the next is checked. The rewards are only collected in
  // `lists`, for one payout at the end.
  for (const Value& box : Campaign::recordOf(map)["StarReward"].items())
    if (findStarBoxRefusal(player, map, box) == GS_SUCCESS) lists.add(emptyStarBox(player, map, box));
}

// Takes the star boxes and the plain boxes of one map. Traps, run boxes and boxes of the kind
// "TIMES" are left out, so they still need their own requests.
Value emptyMap(Record& player, const MapPlace& map) {
  Value lists = Value::list();
  emptyStarBoxes(player, map, lists);
  for (const PointPlace& point : StageRules::getPoints(map.type))
    if (point.map == &map && StageRules::getKind(getElement(point)) == ElementKind::kBox &&
        findPointBoxRefusal(player, point) == GS_SUCCESS)
      lists.add(emptyPointBox(player, point));
  return lists;
}

// No map comes with the call here, so the unlocking of the hard stage is checked first. Then the
// stage's own rewards and the star boxes of all its maps are collected.
Value emptyHardStage(Record& player) {
  Conditions::requireUnlocked(player, StageRules::getFeatureId(StageType::kHard));
  Value lists = HardRewards::takeAll(player);
  for (const Value& mapId : StageRules::getMapIds(StageType::kHard).items())
    emptyStarBoxes(player, *StageRules::findMap(mapId.text()), lists);
  return lists;
}

// With a `mapId` it empties that map, without one the whole hard stage. If nothing could be taken,
// the call is refused instead of paying an empty list.
Value takeAllOfMap(Call& call) {
  const Value lists = call["mapId"] ? emptyMap(call.player, Campaign::requireMap(call)) : emptyHardStage(call.player);
  call.require(!lists.empty(), GS_NOT_DONE);
  return payBoxes(call, Rewards::merge(lists));
}

// Despite its name, `continueDiamondTime` counts how many diamonds of the ring are taken. With an
// `amount` of 3, the calls at counts 0, 1 and 2 pay, and the one at 3 gives GS_TAKEN_ALREADY.
Value takeMapDiamond(Call& call) {
  const MapPlace& map = Campaign::requireMap(call);
  const Value& ring = Campaign::recordOf(map)["ContinueDiamonds"];
  const RecordPath taken = Campaign::pathOf(map) / "continueDiamondTime";
  call.require(call.player.get(taken).asInt() < ring["amount"].asInt(), GS_TAKEN_ALREADY);
  call.player.add(taken, 1);
  return payBoxes(call, Payout::one("IR_Diamond", ring["each"].asInt(1)));
}

}  // namespace

// The order of requests matters for some boxes: 10407 must open a box of the kind "TIMES" before
// 10408 can count, and a run box with a first reward before 10409 can catch it.
extern const Operations kStageBoxOperations = Operations()
                                                  .on(10406, takeStarBox)
                                                  .on(10407, takePointBox)
                                                  .on(10408, tapTimesBox)
                                                  .on(10409, catchRunBox)
                                                  .on(10410, takeAllOfMap)
                                                  .on(10411, takeMapDiamond);
