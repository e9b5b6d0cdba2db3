/*
 * Shows the players' souls on the loading view and supplies a task that holds loading back while
 * they are visible. The constructor hands the data of each player to the soul widget, `setupView`
 * shows the souls, and `buildWaitTask` ends by a close or by a timer.
 */
#include "qel/battle/view/loading/SoulLoadingWidget.h"

#include "engine/stage/Scheduler.h"
#include "foundation/dunmar/CustomTask.h"
#include "qel/battle/core/records/BattleRecords.h"
#include "qel/battle/view/BattleSceneData.h"
#include "qel/battle/view/souls/BattleGuessSoulWidget.h"

namespace {

constexpr double kStayMs = 4000;

// In a replay, the records of the first frame describe the players.
Value getPlayersOf(const BattleSceneData& battle) {
  // A running session knows its players. Without one, they are collected from the first keyframe
  // of the timelines.
  if (battle.session) return battle.session->getPlayersData();
  Value players = Value::list();
  for (const Value::Entry& line : battle.battleRecords["timelines"].entries())
    for (const Value& event : line.value["keyframes"][0]["evts"].items())
      if (event["e"].text() == NewPlayerRecord::kEvent) players.add(event["d"]);
  return players;
}

}  // namespace

SoulLoadingWidget::SoulLoadingWidget(const BattleSceneData& battle) : LoadingWidget({}) {
  auto place = make<Node>();
  getView()->addChild(place, 20);
  place->setPosition(getView()->getWidth() / 2, getView()->getHeight() / 2);
  _souls = make<BattleGuessSoulWidget>(place.get(), battle.soulLoadingType);
  const Value players = getPlayersOf(battle);
  // If no main player is named, the player on side A counts as the owner. A wave without a figure
  // uses its first model instead.
  for (const Value& player : players.items()) {
    const Value& wave = player["waves"][0];
    const std::string id = player["id"].asText();
    const bool isOwner =
        battle.mainPlayerId.empty() ? player["side"].asInt() == kBattleSideA : battle.mainPlayerId == id;
    _souls->setSoulForPlayer(id, Value::map({{"soulInfo", player["prof"]["soulInfos"]},
                                             {"owner", isOwner},
                                             {"sceneType", battle.mainView == "zyvPlayer" ? "ZYV" : ""},
                                             {"figure", wave.has("figure") ? wave["figure"] : wave["models"][0]}}));
  }
}

SoulLoadingWidget::~SoulLoadingWidget() = default;

bool SoulLoadingWidget::canShowSouls() const { return _souls->canShowSouls(); }

void SoulLoadingWidget::setupView() {
  LoadingWidget::setupView();
  if (canShowSouls()) _souls->showSoulsOfCurrentWaves();
}

Ref<dunmar::Task> SoulLoadingWidget::buildWaitTask() {
  // Souls that were closed before the task is built need no waiting.
  if (!_souls->canShowSouls() || _souls->isDisposed()) return nullptr;
  return make<dunmar::CustomTask>([souls = _souls](dunmar::CustomTask* task) {
    souls->onClosed = [done = Ref<dunmar::Task>(task)] { done->finish(); };
    delayCallByTime(kStayMs, [souls, done = Ref<dunmar::Task>(task)] {
      // The callback is cleared before disposing, so that the task is finished by the line below
      // and not through `onClosed`.
      souls->onClosed = {};
      souls->dispose();
      done->finish();
    });
    // The task stays open until one of the two callbacks finishes it.
    return dunmar::TaskResult::pending();
  });
}
