/*
 * Runs the practice points from their configuration to the result of a battle. `userInject` fills
 * `_points`, and the server's data is then merged into those objects in place, which lets battles
 * hold references to them. A fight begins in `start`, may stop at the hints, and goes straight to
 * `requestBattleBefore` for a lesson or to the team's screen otherwise. `planBattle` then ties the
 * battle to its finishing request and its result popup. Star totals are counted from `_points` at
 * each call.
 */
#include "qel/gameplay/challenges/stagePractice/controller/StagePracticeSystem.h"

#include <algorithm>

#include "foundation/Format.h"
#include "qel/assets/Shorthand.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/base/server/GameServerAgent.h"
#include "qel/base/text/Strings.h"
#include "qel/base/view/ViewEvents.h"
#include "qel/battle/session/challenge/TrainingBattleSession.h"
#include "qel/battle/view/BattleSceneData.h"
#include "qel/gameplay/challenges/stagePractice/service/StagePracticeService.h"
#include "qel/gameplay/player/customdata/controller/CustomDataSystem.h"
#include "qel/gameplay/player/customdata/model/CustomData.h"
#include "qel/gameplay/player/develop/controller/DevelopSystem.h"
#include "qel/gameplay/player/setting/model/SettingModel.h"
#include "qel/gameplay/shared/battle/BattleReport.h"
#include "qel/gameplay/shared/battle/BattleRoad.h"
#include "qel/gameplay/shared/boards/RankListMediator.h"
#include "qel/gameplay/shared/boards/RankListWidget.h"
#include "qel/gameplay/shared/boards/RankRow.h"
#include "qel/gameplay/shared/entries/ChallengeHub.h"
#include "qel/gameplay/shared/popups/ContentPopup.h"
#include "story/script/Vocabulary.h"

namespace {

RankRow toPracticeRow(const StagePracticeRankRecord& record) {
  return {.rank = record.getRank(),
          .name = record.getPlayerName(),
          .detail = Strings::get("StageSp_Level", {{"level", record.getLevel()}}),
          .head = Value::map({{"id", record.getHeadImg()}}),
          .values = {StagePracticeSystem::describeTime(record.getTime())}};
}

}  // namespace

void StagePracticeSystem::userInject() {
  // Each point keeps the id of its map, by which stars and rewards are grouped later. The order
  // here also decides which point `getPoint` falls back to.
  for (const auto& [mapId, map] : ConfigReader::getDataTable("StagePracticeMap").entries())
    for (const Value& id : map["Points"].items()) _points.emplace_back(id.asText(), mapId);
  ChallengeHub::link(*this, "StagePracticeView");
}

// Returns the point with that id, or else the last one in the list that isn't locked. If the first
// two of three points are open, an unknown id gives the second. If all are locked, it gives the
// first, so `_points` must not be empty.
const StagePracticePoint& StagePracticeSystem::getPoint(std::string_view pointId) const {
  const StagePracticePoint* lastOpen = &_points.front();
  for (const StagePracticePoint& point : _points) {
    if (point.getId() == pointId) return point;
    if (!point.isLock()) lastOpen = &point;
  }
  return *lastOpen;
}

// An empty `mapId` counts the points of all maps. A point with three star conditions and two stars
// adds 2 to `won` and 3 to `all`.
StagePracticeSystem::Stars StagePracticeSystem::countStars(std::string_view mapId) const {
  Stars stars;
  for (const StagePracticePoint& point : _points) {
    if (!mapId.empty() && point.getMapId() != mapId) continue;
    stars.won += point.getStar();
    stars.all += std::ssize(point.getStarCondition().items());
  }
  return stars;
}

bool StagePracticeSystem::hasRewardToTake(std::string_view mapId) const {
  // The map's own reward needs every star: 8 of 9 is not enough. The points' rewards are checked
  // apart from it, so a map with missing stars can still have something to take.
  if (const Stars stars = countStars(mapId); stars.won == stars.all && !isMapRewardTaken(mapId)) return true;
  return std::ranges::any_of(
      _points, [=](const StagePracticePoint& point) { return point.getMapId() == mapId && point.hasRedPoint(); });
}

std::string StagePracticeSystem::describeGuidance(const StagePracticePoint& point) {
  std::string words;
  for (const Value& key : point.getGuidance().items()) words += (words.empty() ? "" : "\n") + Strings::get(key.text());
  return words;
}

std::string StagePracticeSystem::describeTime(int64_t milliseconds) {
  // Divides as a double to keep the tenths: 12340 milliseconds become "12.3".
  return Strings::get("Practice_Seconds",
                      {{"seconds", StringFormat("{:.1f}", static_cast<double>(milliseconds) / 1000)}});
}

// Returns true if the point's hints are to be shown before this fight. If they are shown only once, notes that the
// player has seen them.
bool StagePracticeSystem::takeGuidanceTurn(const StagePracticePoint& point) {
  if (!point.hasGuidance()) return false;
  // Only the kind that is shown once needs a note in the player's data. For the others the point
  // itself decides.
  if (point.getPopGuidanceState() != StagePracticeGuidanceState::kOnlyPopOnce) return point.needPopGuidance();
  const std::string key = "PracticeGuidance_" + point.getId();
  if (_customData->getValue(PrefixType::kGlobal, key).isOn()) return false;
  // The note is made before the hints appear, so asking has an effect: a second call for the same
  // point returns false.
  _customData->setValue(PrefixType::kGlobal, key, true, true);
  return true;
}

void StagePracticeSystem::start(const std::string& pointId) {
  const StagePracticePoint& point = getPoint(pointId);
  // Copies the id and the lesson flag, because this may run from the hints' popup after `start`
  // has returned.
  const auto goOn = [this, pointId, isLesson = point.isLesson()] {
    if (isLesson) return requestBattleBefore(pointId);
    dispatch(ViewEvent(EVT_PUSH_VIEW, "StagePracticeEmbattleView", {}, Value::map({{"pointId", pointId}})));
  };
  if (!takeGuidanceTurn(point)) return goOn();
  ui::ask(*this, {.title = "Practice_Hint", .content = describeGuidance(point), .cancel = ""}, goOn);
}

void StagePracticeSystem::requestBattleBefore(const std::string& pointId) {
  BattleRoad::enter(
      *this,
      [=, this](ResponseCallback answered) {
        _service->requestBattleBefore(Value::map({{"pointId", pointId}}), true, answered);
      },
      [=, this](const Value& battle) { return planBattle(getPoint(pointId), battle); });
}

BattlePlan StagePracticeSystem::planBattle(const StagePracticePoint& point, const Value& battle) {
  const Value params = Value::map({{"pointId", point.getId()}});
  // The callbacks below run after this method has returned and hold `point` by reference. That
  // works because the caller passes an element of `_points`; a temporary would be gone by then.
  const Value& config = point.getConfig();
  BattlePlan plan{.session = make<TrainingBattleSession>(battle),
                  .place = {SettingBattleTypes::kPractice, config["StageBattleConfig"].asText(),
                            config["Background"].asText(), ChallengeHub::getWayBack("StagePracticeView", params)},
                  .canSkip = false};
  plan.place.adjust = [&point, params](BattleSceneData& scene) {
    scene.mainView = "practiceBattle";
    scene.viewData = Value(params).set("guidance", describeGuidance(point));
    for (const Value& tip : point.getLoadingList().items()) scene.loadingList.push_back(tip.asText());
    // A lesson starts with automatic play off and without the buttons for it and for speed. It
    // returns before the star conditions are added, so its scene lists none.
    if (point.isLesson()) {
      scene.isAuto = false;
      scene.autoButton = scene.speedButton = {.inVisible = true};
      return;
    }
    for (const auto& [desc, pass] : point.getStarCondDescs())
      scene.conditions.add(Value::map({{"text", desc}, {"done", pass}}));
  };
  plan.requestFinish = [this, params](const Value& summary, ResponseCallback answered) {
    _service->requestBattleAfter(Value(params).set("resultData", summary), true, answered);
  };
  plan.showResult = [this, &point](BattleRoad& road, const Value& answer) { showResult(road, point, answer); };
  return plan;
}

void StagePracticeSystem::showResult(const BattleRoad& road, const StagePracticePoint& point, const Value& answer) {
  BattleReport report = BattleReport::of(road);
  if (road.hasWon()) {
    // Ignores `pass` and takes the stars from the answer, whose `starIds` count from 1. The size
    // before the push gives the id: the first condition looks for 1. With ids 1 and 3, the first
    // and third conditions are marked.
    for (const auto& [desc, pass] : point.getStarCondDescs())
      report.stars.push_back({desc, std::ranges::count(answer["starIds"].items(), Value(report.stars.size() + 1)) > 0});
    report.note = Strings::get(point.hasRedPoint() ? "Practice_RewardWaits" : "Practice_Took",
                               {{"time", describeTime(answer["time"].asInt())}});
  } else if (!point.getLosePrompt().empty()) {
    report.note = Strings::get(point.getLosePrompt());
  }
  showPopup(*this, std::move(report));
}

void StagePracticeSystem::requestEmbattle(const std::string& pointId, const Value& team, Callback<void()> callback) {
  _service->requestEmbattle(Value::map({{"pointId", pointId}, {"team", team}}), true, onSuccess(callback));
}

// Only shows what was received. That a map's reward is taken is recorded in `syncDiff`.
void StagePracticeSystem::showRewards(const Value& answer) { _developSystem->showRewards(answer["rewards"]); }

void StagePracticeSystem::requestPointReward(const std::string& pointId, std::string_view type) {
  _service->getPointReward(Value::map({{"pointId", pointId}, {"type", type}}), true,
                           onSuccess(bind(&StagePracticeSystem::showRewards)));
}

void StagePracticeSystem::requestMapReward(const std::string& mapId) {
  _service->requestGetMapFullStarReward(Value::map({{"mapId", mapId}}), true,
                                        onSuccess(bind(&StagePracticeSystem::showRewards)));
}

void StagePracticeSystem::requestGetMapRank(const std::string& mapId, Callback<void()> callback) {
  _service->requestGetMapRank(Value::map({{"mapId", mapId}}), false, onSuccess([this, callback](const Value& fastest) {
                                // The answer is keyed by point id, and points that it lacks keep
                                // what they had. The callback comes after the loop, so it sees all
                                // the points updated.
                                for (StagePracticePoint& point : _points)
                                  if (fastest.has(point.getId())) point.getPlayerInfo().sync(fastest[point.getId()]);
                                callback();
                              }));
}

void StagePracticeSystem::showRanks(const std::string& pointId) {
  // One list serves the ranks of all points, so the records of the point shown before must go
  // first.
  _rankList.cleanUp();
  const auto requestPage = [this, pointId](int64_t first, int64_t last, RankBoard::Deliver deliver) {
    const Value params = Value::map({{"pointId", pointId}, {"start", first}, {"end", last}});
    _service->requestRank(params, true, onSuccess([=, this](const Value& data) {
                            _rankList.synchronize(data, GameServerAgent::remoteTimestamp());
                            RankPage page;
                            // The last page may be short: for ranks 21 to 40 with 27 records, it
                            // adds 21 to 27. The records are used without a check, so
                            // `synchronize` must have stored this range just before.
                            for (int64_t rank = first; rank <= std::min(last, _rankList.getRecordCount()); ++rank)
                              page.rows.push_back(toPracticeRow(*_rankList.getRecordByRank(rank)));
                            // Without a record of the player, the page's own row stays unset.
                            if (_rankList.getSelfRecord()) page.own = toPracticeRow(*_rankList.getSelfRecord());
                            deliver(page);
                          }));
  };
  showPopup(*this, RankBoards{.title = getPoint(pointId).getName(),
                              .boards = {{.columns = {Strings::get("Practice_Time")},
                                          .requestPage = requestPage,
                                          .pageSize = StagePracticeRankList::getRequestRankCountPerTime(),
                                          .mostRows = StagePracticeRankList::getMaxCount()}}});
}

bool StagePracticeSystem::tryEnter(const Value& data, const Callback<void(Value)>& gotoView) {
  if (!ChallengeHub::checkUnlocked(*this, "StagePractice_System")) return false;
  ChallengeHub::open(*this, "StagePracticeView", data, gotoView);
  return true;
}

bool StagePracticeSystem::hasRedPoint() {
  return std::ranges::any_of(ConfigReader::getDataTable("StagePracticeMap").entries(),
                             [this](const Value::Entry& map) { return hasRewardToTake(map.key); });
}

void StagePracticeSystem::describeEntry(std::string_view, EntryState& state) {
  // Counts without a map's id, so the entry shows the total over all maps.
  const Stars stars = countStars();
  state.status = Strings::get("Practice_Stars", {{"stars", stars.won}, {"all", stars.all}});
}

// The practice starts over only if the server has deleted the whole record of it.
void StagePracticeSystem::syncDel(std::string_view, const Value& data) {
  // A map means that only parts of the record were deleted, and these are ignored here.
  if (data.isMap()) return;
  // Assigns fresh points over the old ones instead of rebuilding the list, so references to its
  // elements stay valid while their progress is dropped.
  for (StagePracticePoint& point : _points) point = StagePracticePoint(point.getId(), point.getMapId());
  _mapRewards = {};
}

void StagePracticeSystem::syncDiff(std::string_view, const Value& data) {
  // The data may hold only what has changed. Points that it lacks are left alone, and map rewards
  // are set one by one, so news of one map doesn't erase the others.
  for (StagePracticePoint& point : _points)
    if (const Value& state = data["points"][point.getId()]) point.sync(state);
  for (const auto& [mapId, state] : data["mapRewards"].entries()) _mapRewards.set(mapId, state);
}
