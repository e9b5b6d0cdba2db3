#include "qel/battle/view/BattleSceneMediator.h"

#include "engine/stage/Scheduler.h"
#include "foundation/Random.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/base/view/ViewEvents.h"
#include "qel/battle/core/records/BattleRecorder.h"
#include "qel/battle/core/records/BattleRecords.h"
#include "qel/battle/view/BattleSceneData.h"
#include "qel/battle/view/loading/SoulLoadingWidget.h"
#include "qel/utils/loading/LoadingMediator.h"

namespace {

constexpr double kFrameMs = 1000 / 30.0;
// An hour of battle. Records that come from others may claim any length.
constexpr int kMostFrames = 72000;

}  // namespace

void BattleSceneMediator::enterWithData(const Value& data) {
  BaseViewMediator::enterWithData(data);
  Ref<BattleSceneData> battle(BattleSceneData::of(data));
  if (!battle) return dispatch(SceneEvent(EVT_SWITCH_SCENE, "mainScene")), void();
  const Callback<void()> show = whileAlive([this, battle, data] {
    if (getTopView())
      switchView(makeView(battle->mainView), data);
    else
      pushView(makeView(battle->mainView), data);
  });
  if (battle->skipLoading) return show();
  launchLoading(*battle, battle->customTaskCreator, show);
}

void BattleSceneMediator::onLastViewDismissed(const Value&) { dispatch(SceneEvent(EVT_SWITCH_SCENE, "mainScene")); }

BattleResources BattleSceneMediator::collectResData(const BattleSceneData& battle) const {
  BattleResources resources;
  resources.background = battle.background;
  if (battle.session) {
    for (const BattlePlayer* player : battle.session->getParticipantPlayers())
      for (const WaveData& wave : player->getData().waves) resources.threatenings.insert(wave.danger);
    const Value players = battle.session->getPlayersData();
    for (const Value& player : players.items()) {
      for (const Value& wave : player["waves"].items())
        for (const Value& model : wave["models"].items()) resources.modelIds.insert(model.asText());
      for (const Value& model : player["substitutes"].items()) resources.modelIds.insert(model.asText());
    }
    return resources;
  }
  // A replay has no session that knows its fighters. Their models stand in the records, where they enter.
  BattleRecorder records;
  records.restoreRecords(battle.battleRecords);
  for (int frame = 0; frame <= std::min(records.getTotalFrames(), kMostFrames); ++frame)
    for (const IRecordsProvider::Event& event : records.allRecordsAtFrame(frame)) {
      if (event.name == NewUnitRecord::kEvent || event.name == TransfigureRecord::kEvent)
        resources.modelIds.insert(event.data["model"].asText());
      if (event.name == WaveComingRecord::kEvent) resources.threatenings.insert(event.data["danger"].asInt32());
    }
  return resources;
}

Ref<LoadingWidget> BattleSceneMediator::createLoadingWidget(const BattleSceneData& battle) const {
  if (!battle.loadingList.empty()) {
    Ref<SoulLoadingWidget> souls = getInjector()->instantiate<SoulLoadingWidget>(battle);
    if (souls->canShowSouls()) return souls;
  }
  const Value& table = ConfigReader::getDataTable("Loading");
  const int64_t tip = Random::shared().random(static_cast<int64_t>(table.size())) - 1;
  return getInjector()->instantiate<LoadingWidget>(table.entries()[tip].value);
}

void BattleSceneMediator::launchLoading(const BattleSceneData& battle, const LoadingTask::CustomTaskCreator& customTask,
                                        Callback<void()> completed) {
  auto plan = make<LoadingPlan>();
  plan->widget = createLoadingWidget(battle);
  plan->entries = {{1, nullptr, [resources = collectResData(battle), customTask] {
                      return LoadingTask::buildBattlePreloadTask(resources, customTask);
                    }}};
  if (auto* souls = dynamic_cast<SoulLoadingWidget*>(plan->widget.get()))
    plan->entries.push_back({0, nullptr, [souls] { return souls->buildWaitTask(); }});
  plan->onCompleted = completed;
  plan->onFailed = [completed](const std::string&) { completed(); };
  const Value data = Value::map({{"plan", plan}});
  if (_delayCount <= 0) return pushView(makeView(_loadingViewName), data);
  delayCallByTime(_delayCount * kFrameMs, whileAlive([this, data] { pushView(makeView(_loadingViewName), data); }));
}
