#include "qel/gameplay/contests/peakBattle/view/PeakBattlePopups.h"

#include <ranges>

#include "engine/anim/Clip.h"
#include "qel/assets/PlayerFacts.h"
#include "qel/assets/rows/GoalListWidget.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/base/systems/Conditionkeeper.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/contests/peakBattle/controller/PeakBattleSystem.h"
#include "qel/gameplay/contests/peakBattle/view/PeakBattleParts.h"
#include "qel/gameplay/player/develop/controller/DevelopSystem.h"
#include "qel/gameplay/player/task/controller/TaskSystem.h"
#include "qel/gameplay/shared/boards/RankRewardWidget.h"
#include "qel/rules/PeakBattleRules.h"
#include "qel/rules/RankType.h"
#include "vosk/Injector.h"

void PeakRankNewSeasonMediator::enterWithData(const Value& data) {
  QelPopupViewMediator::enterWithData(data);
  child("main.cup")->addChild(PeakBattleParts::createCup(_system->getPeakBattleModel().getTierConfig(), 0.85f));
  child("main")->addTouchEventListener(whileAlive([this](Node*, TouchEventType type) {
    if (type == TouchEventType::kEnded) close();
  }));
}

RankBoards PeakBattleRankMediator::makeContent(const Value&) {
  return {.title = Strings::get("TopBattle_Text_26"),
          .boards = {makeBoard("TopBattle_AllServers", RankType::kPeakBattleRankAllServer),
                     makeBoard("TopBattle_ThisServer", RankType::kPeakBattleRank)}};
}

RankBoard PeakBattleRankMediator::makeBoard(std::string_view nameKey, int rankType) {
  const auto readPage = [this] {
    RankPage page = _system->getPeakBattleModel().getRankPage();
    const auto addTier = [](RankRow& row) {
      const Value& score = row.data["value"];
      row.values = {PeakBattleParts::nameTier(PeakBattleRules::findTier(score.asInt())), score.asText()};
    };
    std::ranges::for_each(page.rows, addTier);
    addTier(page.own);
    return page;
  };
  return {.name = Strings::get(nameKey),
          .columns = {Strings::get("TopBattle_Tier"), Strings::get("ClubArena_Score")},
          .requestPage = whileAlive([=, this](int64_t first, int64_t last, RankBoard::Deliver deliver) {
            _system->requestGetRank(rankType, first, last, whileAlive([=] { deliver(readPage()); }));
          })};
}

void PeakBattleTaskMediator::enterWithData(const Value& data) {
  QelPopupViewMediator::enterWithData(data);
  bindFrame(Strings::get("TopBattle_TasksTitle"));
  _tasks = bindWidget<GoalListWidget>("main.tasks", {.sortsByState = true});
  showTasks();
  mapEventListener(EVT_PLAYER_SYNCHRONIZED, &PeakBattleTaskMediator::showTasks);
}

void PeakBattleTaskMediator::showTasks() {
  const auto showRewards = whileAlive(
      [this](const Value& data) { getInjector()->getInstance<DevelopSystem>()->showRewards(data["rewards"]); });
  std::vector<GoalRow> goals;
  for (const Ref<Task>& task : _taskSystem->getTaskListModel()->getTaskListByType(TaskType::kPeakBattle)) {
    const Condition::TaskValue value = task->getTaskValueByIndex(1).value_or(Condition::TaskValue());
    const auto claim = [=, this, id = task->getId()] {
      _taskSystem->requestTaskReward(Value::map({{"taskId", id}}), showRewards);
    };
    // A streak may break after its task is finished, so a finished task shows the full value.
    goals.push_back(withTaskButton({.title = Conditionkeeper::getConditionDesc(task->getCondition()[0]),
                                    .current = task->isFinished() ? value.targetValue : value.currentValue,
                                    .target = value.targetValue,
                                    .rewards = task->getRewards(),
                                    .isDone = task->getStatus() == TaskStatus::kGet},
                                   whileAlive(claim)));
  }
  _tasks->refresh(std::move(goals));
}

void PeakBattleRuleMediator::enterWithData(const Value&) {
  SpStageRuleMediator::enterWithData(Value::map(
      {{"title", Strings::get("TopBattle_Text_26")}, {"ruleList", ConfigReader::getConfigValue("TopBattle_Rules")}}));
  addHeadline(Strings::get("TopBattle_TierRewards"));
  for (const auto& [id, tier] : ConfigReader::getDataTable("TopBattle").entries() | std::views::reverse) addTier(tier);
  addHeadline(Strings::get("TopBattle_PlaceRewards"));
  addRankBands(readRankBands(ConfigReader::getConfigValue("TopBattle_RankReward")));
}

// Adds a row for a tier. It looks like the row of a band of ranks, with a cup in place of the ranks.
void PeakBattleRuleMediator::addTier(const Value& tier) {
  const Ref<Node> row = createRankBandRow(getPanelWidth());
  const std::string note =
      Strings::get("TopBattle_TierFrom", {{"tier", PeakBattleParts::nameTier(tier)}, {"score", tier["MinimumPoints"]}});
  fillRankBandRow(*this, row.get(),
                  {0, 0, ConfigReader::getRecordById("Reward", tier["Reward"].text())["Content"], note},
                  tier["Id"] == _system->getPeakBattleModel().getTopBattleId());
  row->setText("txt_rank", "");
  const Ref<Clip> cup = PeakBattleParts::createCup(tier, 0.25f);
  cup->stopAt(1);
  cup->setPosition(row->child("txt_rank")->getPosition());
  row->addChild(cup);
  addPanel(row);
}
