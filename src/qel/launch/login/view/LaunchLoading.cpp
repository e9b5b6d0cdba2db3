#include "qel/launch/login/view/LaunchLoading.h"

#include "foundation/Split.h"
#include "foundation/dunmar/TaskBuilder.h"
#include "host/App.h"
#include "host/Sdk.h"
#include "qel/assets/style/PictureNames.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/base/config/GameConfigs.h"
#include "qel/base/server/GameServerAgent.h"
#include "qel/base/systems/SystemKeeper.h"
#include "qel/base/text/Strings.h"
#include "qel/base/view/ViewEvents.h"
#include "qel/launch/login/controller/LoginSteps.h"
#include "qel/launch/login/controller/LoginSystem.h"
#include "qel/rules/heroes/TeamRecord.h"
#include "qel/rules/heroes/TeamRules.h"
#include "qel/utils/loading/LoadingMediator.h"
#include "qel/utils/loading/LoadingTask.h"
#include "qel/utils/loading/LoadingWidget.h"
#include "vosk/GameContext.h"

namespace {

constexpr double kBudgetMs = 30;
constexpr const char* kFirstPoint = "M01P01";

// Returns a task that carries out the steps one after another, in each frame as many as the time budget allows.
Ref<dunmar::Task> buildSteps(const std::vector<Callback<void()>>& steps) {
  Ref<dunmar::ParallelTask> root = dunmar::TaskBuilder::buildParalelTask([&](dunmar::TaskBuilder& b) {
    b.SEQUENCE(kBudgetMs);
    for (const auto& step : steps) b.DO_ACTION(step);
    b.END();
  });
  root->setTimeLimitation(kBudgetMs);
  return root;
}

// Tells the store who plays, and on which server.
void reportRole(Injector& injector, const Value& player) {
  const auto sdk = injector.getInstance<Sdk>();
  if (!sdk) return;
  const auto login = injector.getInstance<LoginSystem>();
  const std::string rid = login->getRoleId(), sec = split(rid, "_", 2).back();
  const std::string serverName = login->getSecNameById(sec), name = player["nickname"].asText();
  Value report = Value::map({{"reportType", "enterServer"},
                             {"serverId", sec},
                             {"severCode", sec},
                             {"serverName", serverName},
                             {"roleName", name},
                             {"roleId", rid},
                             {"grade", player["level"].asText()},
                             {"roleMoney", player["bag"]["items"]["IR_Diamond"]["count"].asText()},
                             {"vipLevel", player["vipLevel"].asText()},
                             {"clubName", player["playerClub"]["name"].asText()},
                             {"roleCTime", std::to_string(player["createTime"].asInt() / 1000)},
                             {"roleLevelMTime", player["levelUpTime"].asText()}});
  const Value role = Value::map({{"roleId", rid}, {"roleName", name}, {"serverId", sec}, {"serverName", serverName}});
  sdk->reportLogin(report);
  if (player["isNew"].isOn()) {
    sdk->reportCreate(report.set("reportType", "createPlayer").set("type", "10002").set("roleLevelMTime", "-1"));
    sdk->createRole(role);
    sdk->trackEvent(TrackEvent_Type::kCompleteRegistration, Value::map({{"username", name}}));
    sdk->adTrackEvent("kRoleCreate", Value::map());
  }
  sdk->notifyZone(role);
}

Ref<dunmar::Task> buildPlayerTask(const Ref<Injector>& injector, const Value& data) {
  return buildSteps(getLoginSteps(injector, data, [=] { reportRole(*injector, data["player"]); }));
}

// True for new players, who begin with the first fight of the campaign.
bool isFirstFightDue(Injector& injector) {
  return !GameConfigs::isOn("closeGuide") &&
         !injector.getInstance<SystemKeeper>()->isConditionReached(Value::map({{"STAGE", kFirstPoint}}));
}

// Returns the task that loads the common pictures, the figures of the main team and, for new players, what the first
// fight needs.
Ref<dunmar::Task> buildPreloadTask(Injector& injector, const Value& player) {
  Ref<dunmar::ParallelTask> root = dunmar::TaskBuilder::buildParalelTask([&](dunmar::TaskBuilder& b) {
    for (const std::string& picture : GameStyle::getCommonPictures()) b.ADD_IMAGE_ASYNC(picture);
    if (isFirstFightDue(injector)) {
      constexpr double kWeight = 3;
      const Value& ground = ConfigReader::getDataByNameIdAndKey("StagePoint", kFirstPoint, "Background");
      b.ADD_TASK(kWeight, LoadingTask::buildBattlePreloadTask(
                              {.background = ground.asText(), .modelIds = {"Model_H001", "Model_H003"}}));
    }
    const Value mainTeam = TeamRecord::fromValue(player["teamBook"][TeamType::kMain]).getWave(0);
    for (const auto& [position, heroId] : mainTeam.entries()) {
      const Value& ownModel = player["develop"]["heroes"][heroId.text()]["modelId"];
      const Value& model =
          ownModel.text().empty() ? ConfigReader::getDataByNameIdAndKey("HeroBase", heroId, "BattleModel") : ownModel;
      const LoadingTask::Weighted hero = LoadingTask::buildHeroPreloadTask(model.text());
      b.ADD_TASK(hero.weight, hero.task);
    }
  });
  root->setTimeLimitation(kBudgetMs);
  return root;
}

}  // namespace

void launchLoading(Injectable& screen, const Value& data) {
  const Ref<Injector> injector(screen.getInjector());
  const Ref<GameContext> context = injector->getInstance<GameContext>();
  auto plan = make<LoadingPlan>();
  plan->widget = injector->instantiate<LoadingWidget>(injector->getInstance<LoginSystem>()->randomLoadingView());
  plan->entries = {
      {0.7, buildSteps(context->getLoadingSteps("gameplay")), {}},
      {0.1, buildSteps(context->getLoadingSteps("battle")), {}},
      {0.1, nullptr, [=] { return buildPlayerTask(injector, data); }},
      {0.1, nullptr, [=] { return buildPreloadTask(*injector, data["player"]); }},
  };
  plan->isCache = true;
  plan->onCompleted = [=] {
    // If the connection was lost meanwhile, an alert already leads the player back to the login.
    if (GameServerAgent::getInstance()->isClosed()) return;
    Value entry = Value::map({{"isShowEnter", true}});
    if (isFirstFightDue(*injector)) entry.set("viewName", "GuideEnterView");
    context->dispatch(SceneEvent(EVT_SWITCH_SCENE, "mainScene", {}, entry));
  };
  // With only some of the features loaded the game can't go on, so it restarts.
  plan->onFailed = [=](const std::string&) {
    context->dispatch(
        PopupEvent("alertView",
                   Value::map({{"title", Strings::get("Loading_FailedTitle")},
                               {"content", Strings::get("Loading_Failed")},
                               {"sureBtn", Value::map({{"btnText", Strings::get("Connection_ToLogin")}})}}),
                   [](const Value&) { app::reboot(); }));
  };
  screen.dispatch(ViewEvent(EVT_SWITCH_VIEW, "loadingView", {}, Value::map({{"plan", plan}})));
}
