#include "qel/gameplay/events/activity/play/stage/StageActivitySystem.h"

#include <algorithm>

#include "qel/base/config/ConfigReader.h"
#include "qel/base/text/Strings.h"
#include "qel/base/view/EntryFunction.h"
#include "qel/base/view/ViewEvents.h"
#include "qel/battle/session/ActivityStageBattleSession.h"
#include "qel/battle/view/BattleSceneData.h"
#include "qel/gameplay/events/activity/controller/ActivitySystem.h"
#include "qel/gameplay/events/activity/play/stage/StageActivity.h"
#include "qel/gameplay/events/activity/service/ActivityService.h"
#include "qel/gameplay/player/bag/controller/BagSystem.h"
#include "qel/gameplay/shared/battle/BattleGate.h"
#include "qel/gameplay/shared/battle/BattleReport.h"
#include "qel/gameplay/shared/battle/BattleRoad.h"
#include "qel/gameplay/shared/popups/ContentPopup.h"
#include "qel/rules/ActivityRules.h"
#include "qel/utils/qelAudio.h"
#include "story/StoryAgent.h"
#include "story/StoryDirector.h"
#include "vosk/Injector.h"

namespace {

Value nameLeg(int subCommand, const Value& pointId, const Value& diffId) {
  return Value::map({{"doActivityType", subCommand}, {"point", pointId}, {"diff", diffId}});
}

const Value& getDiffConfig(const Value& info) {
  return ConfigReader::requireRecordById("StageActivityDiff", info["diffId"].text());
}

}  // namespace

void StageActivitySystem::tryEnter(const std::string& activityId, Value data, Callback<void()> callback) {
  data.set("viewName", "stageActivityView").set("activityId", activityId);
  _service->requestRefresh(Value::map({{"activityId", activityId}}), true,
                           whileAlive([this, data, callback](const Response& response) {
                             if (!response.isSuccess()) return goHome();
                             dispatch(SceneEvent(EVT_SWITCH_SCENE, "mainScene", {}, data));
                             callback();
                           }));
}

void StageActivitySystem::goHome() const {
  dispatch(SceneEvent(EVT_SWITCH_SCENE, "mainScene", {}, Value::map({{"viewName", "homeView"}})));
}

StageActivityPoint* StageActivitySystem::getPointById(std::string_view activityId, std::string_view pointId) const {
  const auto* activity = _activitySystem->getActivityById<StageActivity>(activityId);
  return activity && activity->isOpen() ? activity->getMap().getPointById(pointId) : nullptr;
}

void StageActivitySystem::tryEnterEmbattleView(const std::string& activityId, const Value& data) {
  const StageActivityPoint* point = getPointById(activityId, data["pointId"].text());
  const StageActivityDifficult* difficult = point ? point->getDifficultById(data["diffId"].text()) : nullptr;
  if (!difficult || !mayBeginBattle(*this)) return;
  const Value opening = Value(data).set("activityId", activityId).set("curSelectDft", difficult->getIndex());
  _activitySystem->requestDoActivity(
      activityId, nameLeg(105, data["pointId"], data["diffId"]), onSuccess([this, opening](const Value& answer) {
        Value shown = opening;
        shown.set("condition", answer["extraArray"]).set("extraPassData", answer["extraPassData"]);
        dispatch(ViewEvent(EVT_PUSH_VIEW, "stageActEmbattleView", {}, shown.set("pass", answer["pass"])));
      }));
}

void StageActivitySystem::requestSweep(const std::string& activityId, const std::string& pointId,
                                       const std::string& diffId, const Value& extraArray, int64_t num) {
  const auto* activity = _activitySystem->getActivityById<StageActivity>(activityId);
  if (!activity) return;
  const int64_t held = getInjector()->getInstance<BagSystem>()->getItemCount(activity->getTicketId());
  _activitySystem->requestDoActivity(
      activityId, nameLeg(112, pointId, diffId).set("extraArray", extraArray).set("num", std::min(num, held)));
}

void StageActivitySystem::enterBattle(const Value& info) {
  const StageActivityPoint* point = getPointById(info["activityId"].text(), info["pointId"].text());
  if (!point) return doActivityFinish();
  BattleRoad::start(*this, makePlan(info, *point));
}

BattlePlan StageActivitySystem::makePlan(const Value& info, const StageActivityPoint& point) {
  const Value &begun = info["response"]["data"], &diff = getDiffConfig(info);
  const ActInfo actInfo =
      Value::map({{"activityId", info["activityId"]}, {"pointId", info["pointId"]}, {"diffId", info["diffId"]}});
  const bool isByAttribute = info["stageType"] == 2 || info["stageType"] == 3;
  Value pointInfo = actInfo;
  pointInfo.set("combatMean", info[isByAttribute ? "combatAttr" : "combatMean"]);
  pointInfo.set("condition", ActivityStageBattleSession::keepChosen(info["condition"]));
  const Value stageInfo = Value::map({{"animName", "xianshitiaozhan_guankadonghua"},
                                      {"nameStr", point.getName()},
                                      {"factorStr", std::to_string(point.getIndex())}});
  const Value& skip = ConfigReader::requireRecordById("BattleConfig", diff["StageBattleConfig"].text())["IsSkip"];

  BattlePlan plan{
      .session =
          make<ActivityStageBattleSession>(pointInfo, begun["playerData"], begun["logicSeed"], begun["dataSeed"]),
      .place = {.battleConfigId = diff["StageBattleConfig"].asText(),
                .background = diff["Background"].asText(),
                .wayBack = Value::map({{"viewName", "stageActivityView"}, {"activityId", info["activityId"]}}),
                .adjust = [stageInfo](BattleSceneData& scene) { scene.stageInfo = stageInfo; }},
      .canSkip = skip["SkipMode"] != 2 || point.getDifficultById(info["diffId"].text())->isPass(),
      .asksBeforeLeaving = false};
  plan.requestFinish = [this, actInfo](const Value& summary, ResponseCallback answered) {
    Value params = nameLeg(103, actInfo["pointId"], actInfo["diffId"]);
    params.set("resultData", summary).set("isPass", summary["result"] == kBattleSideAWin);
    _activitySystem->requestDoActivity(actInfo["activityId"].text(), params, answered, answered);
  };
  plan.showResult = [this, actInfo](BattleRoad& road, const Value& answer) {
    answer["pass"].isOn() ? showWinView(road, answer, actInfo) : showLoseView(actInfo, road.getSession());
  };
  plan.onRefused = [this, actInfo](BattleRoad& road, const Response& answer) {
    showRefusal(actInfo, answer.resCode, road.getSession());
  };
  plan.onLeft = [this, actInfo, session = plan.session] { showLoseView(actInfo, *session); };
  return plan;
}

void StageActivitySystem::showWinView(const BattleRoad& road, const Value& data, const ActInfo& actInfo) {
  BattleReport report = BattleReport::of(road);
  report.onClose = whileAlive([this, id = actInfo["activityId"].asText()] { tryEnter(id); });
  auto showPopup = [this, shown = toPopupData(report).set("data", data).set("actInfo", actInfo)](auto&&...) {
    dispatch(ViewEvent(EVT_SHOW_POPUP, "StageActivityWinView", {.maskOpacity = 156}, shown));
  };
  const Value& stories =
      ConfigReader::requireRecordById("StageActivityPoint", actInfo["pointId"].text())["StoryLink"]["win"];
  if (stories.empty()) return showPopup();
  story::StoryAgent& agent = _storyDirector->getStoryAgent();
  if (!agent.isSaved(stories[0].text())) qelAudio::play("Mus_Story_1");
  agent.trigger(stories, whileAlive(showPopup));
}

void StageActivitySystem::showLoseView(const ActInfo& info, DualPlayerBattleSession& session) {
  const auto goBack = whileAlive([this, id = info["activityId"].asText()] { tryEnter(id); });
  dispatch(PopupEvent("NewStageLoseView", Value::map({{"bossModelId", getDiffConfig(info)["PointHead"]},
                                                      {"responseData", describeDefeat(session)},
                                                      {"closeCallback", toFunction(goBack)}})));
}

void StageActivitySystem::showRefusal(const ActInfo& info, int resCode, DualPlayerBattleSession& session) {
  if (resCode == ActivityRules::kOver) return doActivityFinish();
  if (resCode >= GS_BATTLE_VERIFY_ERROR1 && resCode <= GS_BATTLE_VERIFY_ERROR3)
    return tryEnter(info["activityId"].asText());
  showLoseView(info, session);
}

void StageActivitySystem::doActivityFinish() {
  const Value alert = Value::map(
      {{"title", Strings::get("BattleAFKUI1")}, {"content", Strings::get("StageAct_End")}, {"sureBtn", Value::map()}});
  dispatch(PopupEvent("alertView", alert, whileAlive([this](const Value&) { goHome(); })));
}

StageActivitySystem::HeritageFlags StageActivitySystem::getHeritageFlags(const Value& heroConfig) {
  HeritageFlags flags;
  const auto all = ConfigReader::getConfigValue("HeritageSkill_AllTag").items();
  for (const Value& flag : heroConfig["Flags"].items())
    if (std::ranges::count(all, flag) > 0) flags.list.push_back(flag.asText());
  flags.set.insert(flags.list.begin(), flags.list.end());
  return flags;
}
