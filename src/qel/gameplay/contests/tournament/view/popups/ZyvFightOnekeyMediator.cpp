#include "qel/gameplay/contests/tournament/view/popups/ZyvFightOnekeyMediator.h"

#include "engine/nodes/Actions.h"
#include "engine/widgets/ScrollViews.h"
#include "qel/assets/Shorthand.h"
#include "qel/assets/rows/RewardRow.h"
#include "qel/assets/widgets/ButtonWidgets.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/contests/tournament/view/parts/ZyvParts.h"
#include "qel/utils/qelAudio.h"

void ZyvFightOnekeyMediator::enterWithData(const Value& data) {
  constexpr float kWaitGrowth = 0.5f;
  bindFrame(Strings::get("Unlock_StgReward_OneKeyGet"), [this] { closeWith("Se_Click_Close_2"); });
  bindWidget<TwoLevelMainButton>(
      "main.btn_sure", {.text = Strings::get("ZyvFight_Fine"), .onClick = [this] { closeWith("Se_Click_Common_1"); }});
  _rewards = data["serverData"];
  act::List steps;
  for (int round = 1; round <= ZyvFight::kLastRound; ++round) {
    if (!_rewards.has(std::to_string(round))) continue;
    steps.push_back(act::delay(kWaitGrowth * static_cast<float>(_waitingRounds.size())));
    steps.push_back(act::call(bind(&ZyvFightOnekeyMediator::addNextRow)));
    _waitingRounds.push_back(round);
  }
  if (!steps.empty()) child("main")->runAction(act::sequence(steps));
}

void ZyvFightOnekeyMediator::onTouchMaskLayer() {
  if (_waitingRounds.empty()) return close();
  child("main")->stopAllActions();
  while (!_waitingRounds.empty()) addNextRow();
}

void ZyvFightOnekeyMediator::addNextRow() {
  const int round = _waitingRounds.front();
  _waitingRounds.pop_front();
  const Ref<Node> row = ui::copyOf(child("clone_row"));
  row->setText("txt_round", round > ZyvFight::kFristMatchMaxRound ? ZyvFightSystem::getFinalRoundText(round)
                                                                  : Strings::get("ZyvFight_Text72", {{"num", round}}));
  fillRewardRow(*this, row->child("rewards"), _rewards[std::to_string(round)], TextAlign::kLeft);
  row->child("rewards")->setOpacity(0);
  row->child("rewards")->runAction(act::fadeIn(0.2f));
  child<ListView>("main.list")->pushItem(row);
  child<ListView>("main.list")->jumpToItem(child<ListView>("main.list")->getItems().size() - 1);
}

void ZyvFightOnekeyMediator::closeWith(std::string_view sound) {
  qelAudio::play(sound);
  close();
}
