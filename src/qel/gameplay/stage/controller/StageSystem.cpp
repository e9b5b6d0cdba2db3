/*
 * Runs a main-line battle from entry to result. requestEnter has BattleRoad ask the server and
 * then calls makePlan, which packs the point's config, a seeded session and callbacks into a
 * BattlePlan; these later lead to adjustBattle, the finish request and showResult. makeBattle and
 * startSampleBattle use the same plan without asking to enter. The won points that syncDiff
 * collects in _passedPoints decide the entry's status text, the "STAGE" condition and whether a
 * guide may be attached.
 */
#include "qel/gameplay/stage/controller/StageSystem.h"

#include <algorithm>

#include "foundation/Format.h"
#include "foundation/Random.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/base/systems/SystemKeeper.h"
#include "qel/base/text/Strings.h"
#include "qel/base/view/ViewEvents.h"
#include "qel/battle/session/StageBattleSession.h"
#include "qel/battle/view/BattleSceneData.h"
#include "qel/battle/view/guide/StageGuide.h"
#include "qel/battle/view/loading/LoadingTask.h"
#include "qel/gameplay/develop/controller/DevelopSystem.h"
#include "qel/gameplay/shared/battle/BattleResultMediator.h"
#include "qel/gameplay/shared/battle/BattleRoad.h"
#include "qel/gameplay/stage/service/StageService.h"
#include "qel/rules/HeroTeam.h"
#include "vosk/GameContext.h"

void StageSystem::userInject() {
  Actor::userInject();
  // Lets other features ask by the name "STAGE" whether a point has been won.
  _systemKeeper->registerCondition("STAGE",
                                   whileAlive([this](const Value& pointId) { return isPassed(pointId.asText()); }));
}

// {point: 1} for each one that was won.
void StageSystem::syncDiff(std::string_view part, const Value& data) {
  if (part != "player.stages") return;
  // Points are added and not taken out: an entry that is off is skipped, and a point won earlier
  // stays won.
  for (const auto& [point, isPassed] : data.entries())
    if (isPassed.isOn()) _passedPoints.insert(point);
}

bool StageSystem::tryEnter(const Value& data, const Callback<void(Value)>& gotoView) {
  // A caller that brings its own way of opening the view gets the data; otherwise the list is
  // pushed as a view.
  if (gotoView)
    gotoView(data);
  else
    dispatch(ViewEvent(EVT_PUSH_VIEW, "stageView", {}, data));
  return true;
}

void StageSystem::describeEntry(std::string_view entryId, EntryState& state) {
  if (entryId != "stage") return;
  const std::vector<Value> points = getPoints();
  const auto next =
      std::ranges::find_if(points, [this](const Value& point) { return !isPassed(point["Id"].asText()); });
  // Once all points are won, the status is left as the caller set it.
  if (next != points.end()) state.status = Strings::get((*next)["Name"].text());
}

std::vector<Value> StageSystem::getPoints() const {
  std::vector<Value> points;
  for (const auto& [id, point] : ConfigReader::getDataTable("StagePoint").entries())
    if (!point["StageArmy"].empty()) points.push_back(point);
  // Ids are compared as text, so "P10" would come before "P2". Numbers in them need equal width to
  // sort by value.
  std::sort(points.begin(), points.end(),
            [](const Value& a, const Value& b) { return a["Id"].text() < b["Id"].text(); });
  return points;
}

void StageSystem::requestEnter(const Value& params, const std::vector<std::string>& loadingList, bool blockUI,
                               Callback<void()> entered) {
  // The first callback sends the request, the second turns the reply into a plan. Both run on
  // copies of the arguments, since the reply can arrive after this call has returned.
  BattleRoad::enter(
      *this, [=, this](ResponseCallback answered) { _service->requestEnter(params, blockUI, std::move(answered)); },
      [=, this](const Value& data) {
        entered();
        return makePlan(params["pointId"].asText(), data["battleData"], {.loadingList = loadingList});
      });
}

void StageSystem::requestEnter(const std::string& pointId) {
  // The map's id is the first three characters: "abcde" would send "abc" as `mapId`.
  requestEnter(Value::map({{"mapId", pointId.substr(0, 3)}, {"pointId", pointId}}), {}, true);
}

Ref<BattleSceneData> StageSystem::makeBattle(const std::string& pointId, const Value& battleData, const Start& start) {
  return make<BattleRoad>(*this, makePlan(pointId, battleData, start))->buildScene();
}

BattlePlan StageSystem::makePlan(const std::string& pointId, const Value& battleData, const Start& start) {
  // The point must exist in "StagePoint", as its battle config and background are read from the
  // record.
  const Value& point = ConfigReader::requireRecordById("StagePoint", pointId);
  BattlePlan plan{.session = make<StageBattleSession>(pointId, battleData["playerData"],
                                                      static_cast<uint64_t>(battleData["logicSeed"].asInt()),
                                                      static_cast<uint64_t>(battleData["dataSeed"].asInt())),
                  .place = {.kind = SettingBattleTypes::kNormalStage,
                            .battleConfigId = point["StageBattleConfig"].asText(),
                            .background = point["Background"].asText(),
                            .wayBack = Value::map({{"viewName", "stageView"}}),
                            .adjust = [=, this](BattleSceneData& battle) { adjustBattle(battle, pointId, start); }},
                  .asksBeforeLeaving = false};
  // An unsettled battle gets neither a finish request nor a result popup from here, so it must
  // leave the plan before both are set.
  if (!start.isSettled) return plan;
  // `result` is lifted out of the summary and sent beside it. The UI isn't blocked while the
  // server answers.
  plan.requestFinish = [=, this](const Value& summary, ResponseCallback answered) {
    _service->requestFinish(Value::map({{"pointId", pointId}, {"result", summary["result"]}, {"summary", summary}}),
                            false, std::move(answered));
  };
  plan.showResult = [this](BattleRoad& road, const Value& answer) { showResult(road, answer); };
  return plan;
}

void StageSystem::adjustBattle(BattleSceneData& battle, const std::string& pointId, const Start& start) const {
  // The extra hero soul loading entry is asked for in settled battles with "Hero_Soul" unlocked.
  battle.loadingList = LoadingTask::getRealBattleLoadingList(start.loadingList, "HeroSoul_LoadingShow",
                                                             start.isSettled && _systemKeeper->isUnlock("Hero_Soul"));
  // An empty speed leaves the one the battle already has.
  if (!start.speed.empty()) battle.setSpeed(start.speed);
  // Settled battles ignore start.isAuto. In the check below, attach comes last because it acts on
  // the battle and must not run for sample battles or points already won.
  if (!start.isSettled) battle.isAuto = start.isAuto;
  // New players are led through their first battles, and play them themselves.
  if (start.isSettled && !isPassed(pointId) && StageGuide::attach(battle, pointId)) battle.isAuto = false;
}

void StageSystem::showResult(BattleRoad& road, const Value& answer) {
  BattleReport report = BattleReport::of(road);
  report.rewards = answer["rewards"];
  report.wayBack = {};
  // The button holds its own Ref to the road, because the popup outlasts this call.
  report.choices = {
      {"btn_again", Strings::get("Stage_Again"), [road = Ref<BattleRoad>(&road)] { road->enterAgain(); }}};
  showPopup(*this, std::move(report));
  _developSystem->popupPlayerLevelup();
}

// Builds data in the shape of the server's `battleData`. Both seeds are fixed at 1, so repeated
// sample battles start from the same input.
Value StageSystem::makeSampleTeam() {
  Value player = makePlayerBattleData("you", "You", {{"H001", 4}, {"H003", 5}, {"H006", 1}, {"H007", 0}, {"H008", 0}});
  // Three of the five heroes get a soul. The entries name the hero by model, so "H006" becomes
  // "Model_H006".
  Value souls = Value::list();
  for (const auto& [place, hero, soul] :
       {std::tuple{1, "H006", "Soul_I052"}, {4, "H001", "Soul_I002"}, {5, "H003", "Soul_I015"}})
    souls.add(
        Value::map({{"pos", place}, {"hero", StringFormat("Model_{}", hero)}, {"souls", Value::map({{soul, 1}})}}));
  Value profile = player["prof"];
  profile.set("soulInfos", souls);
  player.set("prof", profile);
  return Value::map({{"playerData", player}, {"logicSeed", 1}, {"dataSeed", 1}});
}

// Start is settled by default, so a caller that wants no finish request must pass isSettled =
// false, as StageResultMediator does.
void StageSystem::startSampleBattle(const std::string& pointId, const Start& start) {
  BattleRoad::start(*this, makePlan(pointId, makeSampleTeam(), start));
}
