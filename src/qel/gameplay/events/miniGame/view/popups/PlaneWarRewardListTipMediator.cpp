#include "qel/gameplay/events/miniGame/view/popups/PlaneWarRewardListTipMediator.h"

#include <algorithm>

#include "qel/assets/widgets/GoalRow.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/events/miniGame/controller/MiniGameSystem.h"
#include "qel/gameplay/player/develop/controller/DevelopSystem.h"
#include "qel/rules/miniGame/MiniGameRules.h"

void PlaneWarRewardListTipMediator::enterWithData(const Value& data) {
  QelPopupViewMediator::enterWithData(data);
  bindFrame(Strings::get("MiniGame_Rewards"));
  _goals = bindWidget<GoalListWidget>("main.goals", {.emptyText = Strings::get("Arcade_Closed"), .sortsByState = true});
  _activity = Ref<MiniGameActivity>(
      _miniGameSystem->getActivityByGameType(data.has("type") ? data["type"].text() : MiniGameType::kPlaneWar));
  if (!_activity) return _goals->refresh({});
  _activity->whenClosed(whileAlive([this] { close(); }));
  showGoals();
}

void PlaneWarRewardListTipMediator::showGoals() {
  std::vector<GoalRow> goals;
  for (const auto& [key, rewardId] : _activity->getScoreRewards().entries()) {
    const int64_t score = Value(key).asInt();
    goals.push_back(withTaskButton({.title = Strings::get("MiniGame_ReachScore", {{"score", score}}),
                                    .current = std::min(score, _activity->getHightScore()),
                                    .target = score,
                                    .rewards = ConfigReader::getDataByNameIdAndKey("Reward", rewardId, "Content"),
                                    .isDone = _activity->isScoreRewardTaken(key)},
                                   [this, score] { claim(score); }));
  }
  _goals->refresh(std::move(goals));
}

void PlaneWarRewardListTipMediator::claim(int64_t score) {
  _miniGameSystem->requestActivityScoreReward(_activity->getId(), score, whileAlive([this](const Value& rewards) {
                                                showGoals();
                                                _developSystem->showRewards(rewards);
                                              }));
}
