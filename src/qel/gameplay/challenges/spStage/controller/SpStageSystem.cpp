/*
 * Runs the stages of the "StageSp" table: their progress, battles, boxes, best reports and ranks.
 * The stages are built once in userInject, so nothing can be looked up before it, and syncDiff
 * then feeds them the player's data. What happens after an answer finds its stage again by id. A
 * battle goes from the enter request through a plan to the finish request, and its result may mark
 * a point that has newly opened.
 */
#include "qel/gameplay/challenges/spStage/controller/SpStageSystem.h"

#include <algorithm>

#include "foundation/Format.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/base/systems/SystemKeeper.h"
#include "qel/base/text/Strings.h"
#include "qel/battle/session/challenge/ScaledBattleSessions.h"
#include "qel/gameplay/challenges/spStage/service/SpStageService.h"
#include "qel/gameplay/heroes/hero/controller/HeroLookups.h"
#include "qel/gameplay/heroes/hero/controller/HeroRedPoints.h"
#include "qel/gameplay/player/develop/controller/DevelopSystem.h"
#include "qel/gameplay/player/develop/model/Player.h"
#include "qel/gameplay/player/setting/model/SettingModel.h"
#include "qel/gameplay/shared/battle/BattleReport.h"
#include "qel/gameplay/shared/battle/BattleRoad.h"
#include "qel/gameplay/shared/boards/RankListMediator.h"
#include "qel/gameplay/shared/boards/RankListWidget.h"
#include "qel/gameplay/shared/boards/RankRow.h"
#include "qel/gameplay/shared/entries/ChallengeHub.h"
#include "qel/gameplay/shared/popups/ContentPopup.h"
#include "qel/gameplay/social/rank/service/RankService.h"
#include "qel/rules/challenge/SpStageRules.h"
#include "vosk/Injector.h"

void SpStageSystem::userInject() {
  for (const auto& [id, stage] : ConfigReader::getDataTable("StageSp").entries()) _stages.emplace_back(stage);
  // The order matters to callers too: showRanks adds its boards in it, so firstStage is an index
  // into the sorted list.
  std::ranges::sort(_stages, {}, &SpStagePoint::getIndex);
  ChallengeHub::link(*this, "SpStageView");
  getInjector()->getInstance<HeroRedPoints>()->registerRedPointPart(
      HeroRedPointPart::kExpStage,
      whileAlive([this](std::string_view) { return hasRedPointByFirstPassExpStageInStreng(); }));
}

// An unknown id gets the first stage, so the table must have at least one. The reference leads
// into _stages itself, and changes made through it stay.
SpStagePoint& SpStageSystem::getStage(std::string_view stageId) {
  const auto found = std::ranges::find(_stages, stageId, &SpStagePoint::getId);
  return found == _stages.end() ? _stages.front() : *found;
}

bool SpStageSystem::isPointOpen(const SpStagePoint& stage, std::string_view pointId) const {
  return SpStageRules::isPointOpen(stage.getConfig(), stage.getPointInfo(), _developSystem->getPlayer()->getLevel(),
                                   pointId);
}

// Goes through all points and doesn't stop at a closed one, so the last open point counts even
// behind a gap. An empty string means that none is open.
std::string SpStageSystem::findLastOpenPoint(const SpStagePoint& stage) const {
  std::string last;
  for (const Value& id : stage.getConfig()["Points"].items())
    if (isPointOpen(stage, id.text())) last = id.asText();
  return last;
}

// The received rewards are known by the position of their box, counted from 1, so position goes
// along with the list. Its increment stands in the first test, where it runs for every box that is
// looked at. If box 3 needs 30 and the progress is 35, it can be taken as long as 3 isn't among
// the received.
bool SpStageSystem::hasBoxToTake(const SpStagePoint& stage) const {
  int64_t position = 0;
  return std::ranges::any_of(stage.getConfig()["Boxes"].items(), [&](const Value& box) {
    return !stage.getReceivedRewards().contains(++position) && box["count"].asInt() <= stage.getTotalProgressCount();
  });
}

// Leaves out the heroes that can't be shown and keeps the order of the rest.
std::vector<std::string> SpStageSystem::filterHeroList(const Value& heroIds) const {
  std::vector<std::string> shown;
  for (const Value& id : heroIds.items())
    if (_heroLookups->canShowHero(id.text())) shown.push_back(id.asText());
  return shown;
}

// True when the "Exp" stage has a try left and its last open point isn't passed yet. The empty id
// is ruled out before the point's info is read.
bool SpStageSystem::hasRedPointByFirstPassExpStageInStreng() {
  const SpStagePoint& stage = getStage("Exp");
  const std::string last = findLastOpenPoint(stage);
  return _systemKeeper->isUnlock("StageSp_System") && stage.getChallengeTime() > 0 && !last.empty() &&
         !stage.getPointInfoById(last)["passed"].isOn();
}

void SpStageSystem::requestEnterBattle(const std::string& stageId, const std::string& pointId) {
  const Value params = Value::map({{"stageId", stageId}, {"pointId", pointId}});
  const auto makePlan = [=, this](const Value& battle) {
    const Value& point = ConfigReader::requireRecordById("StageSpPoint", pointId);
    BattlePlan plan{
        .session = make<ResourceBattleSession>(battle),
        .place = {SettingBattleTypes::kSpStage, point["StageBattleConfig"].asText(), point["Background"].asText(),
                  ChallengeHub::getWayBack("SpStageView", Value::map({{"stageId", stageId}}))},
        .canSkip = getStage(stageId).getPointInfoById(pointId)["passed"].isOn()};
    plan.requestFinish = [=, this](const Value& summary, ResponseCallback answered) {
      // The result is added to a copy, as params also serves the enter request.
      _service->requestFinish(Value(params).set("resultData", summary), answered);
    };
    // The id in before is found as the plan is made, and the same search runs again when the
    // result is shown. If they differ, say because a win at the third point has opened the fourth,
    // the stage is told of the new one. This comes before the popup, so the mark is set by the
    // time it opens.
    plan.showResult = [=, this, before = findLastOpenPoint(getStage(stageId))](BattleRoad& road, const Value& answer) {
      SpStagePoint& stage = getStage(stageId);
      if (const std::string last = findLastOpenPoint(stage); last != before) stage.setUnlockNewPointId(last);
      showResult(road, answer);
    };
    return plan;
  };
  BattleRoad::enter(
      *this, [=, this](ResponseCallback answered) { _service->requestEnter(params, answered); }, makePlan);
}

// The share is a fraction: 0.456 goes to the meter as it is and reads "45%", since the cast drops
// the rest. A battle that isn't won gets a title about the time, and the rewards are shown either
// way.
void SpStageSystem::showResult(const BattleRoad& road, const Value& answer) {
  const auto share = static_cast<float>(answer["share"].asNumber());
  BattleReport report = BattleReport::of(road);
  if (!road.hasWon()) report.title = Strings::get("StageSp_TimeUp");
  report.note.clear();
  report.meter = {Strings::get("StageSp_Taken"), StringFormat("{}%", static_cast<int>(share * 100)), 0, share};
  report.rewards = answer["rewards"];
  showPopup(*this, std::move(report));
}

void SpStageSystem::requestBox(const std::string& stageId, size_t index) {
  _service->requestBox(Value::map({{"stageId", stageId}, {"index", index}}),
                       onSuccess([this](const Value& data) { _developSystem->showRewards(data["rewards"]); }));
}

// The callback runs after the reports have gone to their stage, so it can read them at once.
void SpStageSystem::requestBestReports(const std::string& stageId, Callback<void()> callback) {
  _service->requestBestReports(Value::map({{"stageId", stageId}}), onSuccess([=, this](const Value& reports) {
                                 for (const auto& [pointId, report] : reports.entries())
                                   getStage(stageId).synchronizeBestReport(pointId, report);
                                 callback();
                               }));
}

void SpStageSystem::showRanks(size_t firstStage) {
  // The time is divided as a whole number, so 12999 becomes 12 seconds. It goes to the end of the
  // row's values, as it is the last column.
  const auto addTime = [](RankRow& row) {
    row.values.push_back(Strings::get("StageSp_Seconds", {{"seconds", row.data["useTime"].asInt() / 1000}}));
  };
  RankBoards ranks{.title = Strings::get("StageSp_Ranks"), .firstBoard = firstStage};
  for (const SpStagePoint& stage : _stages) {
    // The rank type is copied into the function, because the board asks for its pages after the
    // loop has ended.
    const auto requestPage = [=, this, type = stage.getConfig()["RankType"]](int64_t first, int64_t last,
                                                                             RankBoard::Deliver deliver) {
      _rankService->requestRankData(Value::map({{"rankType", type}, {"start", first}, {"end", last}}),
                                    onSuccess([=](const Value& data) {
                                      RankPage page = RankPage::fromServer(data);
                                      std::ranges::for_each(page.rows, addTime);
                                      // The player's own row gets a time only if they have a rank.
                                      // The times must be in place before the page is delivered.
                                      if (page.own.rank > 0) addTime(page.own);
                                      deliver(page);
                                    }));
    };
    ranks.boards.push_back({.name = Strings::get(stage.getConfig()["Name"].text()),
                            .columns = {Strings::get("StageSp_Damage"), Strings::get("StageSp_Time")},
                            .requestPage = requestPage});
  }
  showPopup(*this, std::move(ranks));
}

// Returns whether the screen was opened; a locked feature stops here.
bool SpStageSystem::tryEnter(const Value& data, const Callback<void(Value)>& gotoView) {
  if (!ChallengeHub::checkUnlocked(*this, "StageSp_System")) return false;
  ChallengeHub::open(*this, "SpStageView", data, gotoView);
  return true;
}

// Only boxes raise this red point; tries that are left don't.
bool SpStageSystem::hasRedPoint() {
  return std::ranges::any_of(_stages, [this](const SpStagePoint& stage) { return hasBoxToTake(stage); });
}

// Adds up the tries of all stages: 2, 0 and 1 left are shown as 3.
void SpStageSystem::describeEntry(std::string_view, EntryState& state) {
  int64_t left = 0;
  for (const SpStagePoint& stage : _stages) left += stage.getChallengeTime();
  state.status = Strings::get("Challenge_TimesLeft", {{"left", left}});
}

// Each stage takes the part under its own id. The config alone decides which stages there are, so
// an id that isn't among them is passed over.
void SpStageSystem::syncDiff(std::string_view, const Value& data) {
  for (SpStagePoint& stage : _stages) stage.synchronize(data[stage.getId()]);
}
