#include "foundation/Json.h"
#include "qel/base/text/Strings.h"
#include "qel/battle/core/records/BattleRecords.h"
#include "qel/gameplay/contests/arena/ArenaEvents.h"
#include "qel/gameplay/contests/arena/controller/ArenaSystem.h"
#include "qel/gameplay/contests/arena/service/ArenaService.h"
#include "qel/gameplay/events/activity/controller/ActivitySystem.h"
#include "qel/gameplay/player/develop/controller/DevelopSystem.h"
#include "qel/gameplay/shared/battle/BattleGate.h"
#include "qel/gameplay/shared/battle/BattleReplay.h"
#include "qel/gameplay/shared/battle/BattleReport.h"
#include "qel/gameplay/shared/popups/ContentPopup.h"
#include "qel/utils/Guide.h"
#include "qel/utils/ShortNumber.h"
#include "qel/utils/toast/ToastEvent.h"

namespace {

constexpr int kArenaRivalMoved = 10714;

bool hasChallengerWon(const Value& course) { return course["result"].asInt() == kBattleSideAWin; }

BattleReport::Rival describeArenaSide(const ArenaFightRecord::Side& side) {
  return {side.player["nickname"].asText(), Strings::get("Arena_Combat", {{"combat", FormatNumberToKMB(side.combat)}}),
          Value::map({{"id", side.player["headImg"]}, {"level", side.player["level"]}})};
}

BattleReport describeArenaMatch(const ArenaFightRecord& match) {
  return {.hasWon = match.attacker.hasWon,
          .own = describeArenaSide(match.attacker),
          .rival = describeArenaSide(match.defender)};
}

std::string describeStanding(const Value& courses, size_t played) {
  const auto wins = std::ranges::count_if(courses.items().first(played), hasChallengerWon);
  return Strings::get("Arena_Standing", {{"own", wins}, {"rival", static_cast<int64_t>(played) - wins}});
}

}  // namespace

void ArenaSystem::requestChallenge(int64_t rank) {
  const auto reloadIfMoved = [this](int code) {
    if (code != kArenaRivalMoved) return;
    requestArenaData({}, [this] {
      dispatch(Event(EVT_ARENA_CHALLANGEREFRESH, Value::map({{"keepOppoPos", true}, {"needReload", true}})));
    });
  };
  _service->requestChallenge(Value::map({{"rival", rank}}), true,
                             whenSynced(
                                 [this](const Value& data) {
                                   showFought(data, ArenaBattleFrom::kArenaChallenge);
                                   saveGuideStep("guide_arena");
                                   trackFirstChallenge();
                                 },
                                 reloadIfMoved));
}

void ArenaSystem::requestArenaRevenge(const std::string& reportId, ArenaBattleFrom from) {
  if (!mayBeginBattle(*this)) return;
  _service->requestArenaRevenge(Value::map({{"reportId", reportId}}), true,
                                whenSynced([this, from](const Value& data) { showFought(data, from); }));
}

void ArenaSystem::requestReport(const std::string& reportId, ArenaBattleFrom from) {
  if (!mayBeginBattle(*this)) return;
  _service->requestReport(Value::map({{"reportId", reportId}}), true, whenSynced([this, from](const Value& data) {
                            enterBattle(parseJson(data["battleData"].text()), from, data["battleReport"]);
                          }));
}

void ArenaSystem::showFought(const Value& data, ArenaBattleFrom from) {
  dispatch(Event(EVT_ARENA_CHALLANGE, Value::map({{"battleReport", data["battleReport"]}})));
  enterBattle(parseJson(data["battleData"].text()), from, data["battleReport"]);
}

Value ArenaSystem::getWayBack(ArenaBattleFrom from) const {
  const auto* bet = from == ArenaBattleFrom::kBattleGuess ? _activitySystem->getActivityByType("Bet_Config") : nullptr;
  if (bet)
    return Value::map({{"viewName", "BattleGuessMainView"}, {"enterReport", true}, {"activityId", bet->getId()}});
  if (from == ArenaBattleFrom::kBattleGuess) return Value::map({{"viewName", "homeView"}});
  const Value viewData =
      Value::map({{"isBackEntrance", true}, {"pushReportView", from == ArenaBattleFrom::kArenaReport}});
  return Value::map({{"viewName", "ArenaView"}, {"viewData", viewData}});
}

bool ArenaSystem::enterBattle(const Value& courses, ArenaBattleFrom from, const Value& report, size_t index) {
  const Value& season = _arena.getSeasonConfig();
  const ReplayPlan plan{
      .courses = courses,
      .place = {SettingBattleTypes::kArena, season["StageBattleConfig"].asText(), season["Background"].asText(),
                getWayBack(from)},
      .onCourseEnd = whileAlive([=, this](BattleReplay& replay) { onBattleFinished(replay, courses, from, report); })};
  for (; index < courses.size(); ++index)
    if (BattleReplay::start(*this, plan, index)) return true;
  return false;
}

void ArenaSystem::onBattleFinished(BattleReplay& replay, const Value& courses, ArenaBattleFrom from,
                                   const Value& report) {
  notifyWaiting(*this, "finish_arena_battle");
  const size_t next = replay.getCourseIndex() + 1;
  if (from == ArenaBattleFrom::kBattleGuess) return replay.goBack();
  if (from == ArenaBattleFrom::kArenaReview) return showResult(courses, report);
  if (from != ArenaBattleFrom::kArenaChallenge || !replay.tookPart()) {
    if (!enterBattle(courses, from, report, next)) replay.goBack();
    return;
  }
  if (replay.isLastCourse()) return showResult(courses, report);

  BattleReport course = describeArenaMatch(ArenaFightRecord::fromValue(report));
  course.hasWon = replay.hasWon();
  course.changes = {{.name = getTripleTeamName(next), .after = describeStanding(courses, next)}};
  course.onClose = whileAlive([=, this] {
    if (!enterBattle(courses, from, report, next)) showResult(courses, report);
  });
  dispatch(PopupEvent("ArenaTripleBattleResultView", toPopupData(course), {}, BattleReport::kMaskOpacity));
}

// Of several courses it is the review, from which each can be watched again.
void ArenaSystem::showResult(const Value& courses, const Value& report) {
  const ArenaFightRecord match = ArenaFightRecord::fromValue(report);
  const ArenaFightRecord::Side& own = match.attacker;
  BattleReport result = describeArenaMatch(match);
  result.changes = {{Strings::get("Arena_Rank"), own.rankRaise > 0 ? std::to_string(own.rank + own.rankRaise) : "",
                     std::to_string(own.rank)},
                    {.name = Strings::get("Arena_Score"), .after = std::to_string(_arena.getCurScore())}};
  for (size_t i = 0; courses.size() > 1 && i < courses.size(); ++i) {
    const bool hasWon = hasChallengerWon(courses[i]);
    result.changes.push_back(
        {getTripleTeamName(i + 1), "", Strings::get(hasWon ? "Arena_Won" : "Arena_Lost"), !hasWon});
    result.choices.push_back(
        {"btn_course" + std::to_string(i + 1), Strings::get("Arena_WatchCourse", {{"number", i + 1}}),
         whileAlive([=, this] { enterBattle(courses, ArenaBattleFrom::kArenaReview, report, i); })});
  }
  result.wayBack = getWayBack(ArenaBattleFrom::kArenaChallenge);
  result.wayBack.edit("viewData").set("showLoseTip", !own.hasWon);
  const char* view = courses.size() > 1 ? "ArenaTripleBattleReviewView"
                     : own.hasWon       ? "ArenaWinResultView"
                                        : "ArenaLoseResultView";
  dispatch(PopupEvent(view, toPopupData(result), {}, BattleReport::kMaskOpacity));
}
