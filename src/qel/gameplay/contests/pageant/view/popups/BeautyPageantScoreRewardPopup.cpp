/*
 * Shows a row for each score step of a round, with the player's score, the reward and a claim
 * button. The rows are built on entering and again whenever the base class hears that the season's
 * data were synchronized.
 */
#include "qel/gameplay/contests/pageant/view/popups/BeautyPageantScoreRewardPopup.h"

#include "qel/assets/rows/GoalListWidget.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/contests/pageant/model/BeautyPageantRound.h"
#include "qel/gameplay/player/develop/controller/DevelopSystem.h"

void BeautyPageantScoreRewardPopup::enterWithData(const Value& data) {
  PageantPopup::enterWithData(data);
  bindFrame(Strings::get("Flower101_Title_Score"));
  _roundId = data["roundId"].asText();
  // Must be bound before refreshView(), which fills it.
  _steps = bindWidget<GoalListWidget>("main.steps");
  refreshView();
}

void BeautyPageantScoreRewardPopup::refreshView() {
  const BeautyPageantRound* round = _season ? _season->getContestRound(_roundId) : nullptr;
  if (!round) return;
  std::vector<GoalRow> rows;
  for (const Value& step : round->getConfig()["Steps"].items()) {
    // Steps are numbered from 1 in config order: the third has two rows before it and gets 3. The
    // same number checks whether it was taken and claims it.
    const int64_t number = std::ssize(rows) + 1;
    const GoalRow row{.title = Strings::get("Flower101_UI_Step", {{"score", step["score"]}}),
                      .current = round->getScore(),
                      .target = step["score"].asInt(),
                      .rewards = ConfigReader::getRecordById("Reward", step["reward"].asText())["Content"],
                      .isDone = round->isStepTaken(number)};
    rows.push_back(withTaskButton(row, whileAlive([this, number] { claim(number); })));
  }
  _steps->refresh(std::move(rows));
}

// Only shows the rewards. The rows change with the next synchronization.
void BeautyPageantScoreRewardPopup::claim(int64_t step) {
  _system->requestScoreReward(_roundId, step,
                              whileAlive([this](const Value& data) { _developSystem->showRewards(data["rewards"]); }));
}
