#include "qel/gameplay/contests/peakBattle/view/PeakBattleResultMediator.h"

#include "engine/anim/Clip.h"
#include "engine/nodes/Actions.h"
#include "engine/widgets/Widgets.h"
#include "qel/assets/Shorthand.h"
#include "qel/assets/icons/IconFactory.h"
#include "qel/assets/tips/ItemTips.h"
#include "qel/base/scene/BaseSceneMediator.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/contests/peakBattle/controller/PeakBattleSystem.h"
#include "qel/gameplay/contests/peakBattle/view/PeakBattleParts.h"
#include "qel/utils/qelAudio.h"

void PeakBattleResultMediator::enterWithData(const Value& data) {
  QelPopupViewMediator::enterWithData(data);
  child("main.Panel_touch")->addTouchEventListener(whileAlive([this](Node*, TouchEventType type) {
    if (type == TouchEventType::kEnded) close();
  }));
  const Value& tier = _system->getPeakBattleModel().getTierConfig();
  const int64_t change = data["changeScore"].asInt();
  createRewardsInfo(data["reward"], child("main.info.rewards"));
  _system->refreshWinIcon(child("main.failPanel.winNode"));
  setText("main.info.txt_tier", PeakBattleParts::nameTier(tier));
  setText("main.info.txt_change", std::to_string(change));
  setText("main.score.txt", (change < 0 ? "" : "+") + std::to_string(change));
  child<Text>("main.score.txt")->setTextColor(Color::hex(change < 0 ? 0xff8c8c : 0x8cff8c));
  PeakBattleParts::showScoreBar(child("main.loading"), tier, data["finalScore"].asInt());
  showScoreLines(data);
  playEntrance(data["isWin"].isOn());
}

void PeakBattleResultMediator::showScoreLines(const Value& data) {
  const std::string streak = std::to_string(_system->getPeakBattleModel().getWinStreakNum());
  const std::pair<const char*, std::string> kLines[] = {{"winScore", Strings::get("TopBattle_Text_37")},
                                                        {"winningStreak", streak + Strings::get("TopBattle_Text_40")},
                                                        {"weakBeatWinScore", Strings::get("TopBattle_Text_38")},
                                                        {"loseScore", Strings::get("TopBattle_Text_50")},
                                                        {"weakBeatLoseScore", Strings::get("TopBattle_Text_39")}};
  int shown = 0;
  for (const auto& [key, label] : kLines) {
    if (data[key].asInt() <= 0) continue;
    Node* slot = child("main.info")->child("line" + std::to_string(++shown));
    if (!slot) return;
    const Ref<Node> line = ui::copyOf(child("clone_line"));
    line->setPosition(0, 0);
    line->setText("txt_label", label);
    const bool isLoss = std::string_view(key) == "loseScore";
    line->setText("txt_value", (isLoss ? "-" : "+") + data[key].asText());
    if (isLoss) line->child<Text>("txt_value")->setTextColor(Color::hex(0xff8c8c));
    slot->addChild(line);
  }
}

void PeakBattleResultMediator::createRewardsInfo(const Value& rewards, Node* parent) {
  constexpr float kStep = 85;
  for (size_t i = 0; i < rewards.size(); ++i) {
    const Ref<IconWidget> icon = IconFactory::createRewardIcon(rewards[i], {.isWidget = true});
    if (!icon) continue;
    IconFactory::bindTouchHander(icon.get(), this, rewards[i], {.needDelay = true, .swallowTouches = true});
    icon->setPosition(kStep * static_cast<float>(i), 0);
    icon->setScale(0.2f);
    icon->setVisible(false);
    icon->runAction(act::sequence({act::delay(0.02f * static_cast<float>(i)), act::show(), act::scaleTo(0.1f, 0.7f)}));
    parent->addChild(icon);
  }
}

void PeakBattleResultMediator::playEntrance(bool hasWon) {
  qelAudio::play(hasWon ? "Mus_Battle_Win" : "Mus_Battle_Lose");
  Node* main = child("main");
  Clip* clip =
      PeakBattleParts::playToEnd(main, hasWon ? "success_dianfengtiaozhanjiesuan" : "fail_dianfengtiaozhanjiesuan");
  for (const char* part : {"loading", "failPanel", "score", "info"})
    clip->putInSlot(part, Ref<Node>(main->child(part)));
  clip->putInSlot("dunk", PeakBattleParts::createCup(_system->getPeakBattleModel().getTierConfig(), 0.66f));
}

void PeakBattleResultMediator::close(const Value& data) {
  if (isClosing()) return;
  QelPopupViewMediator::close(data);
  if (getCurrentSceneMediator()->getViewName() == "battleScene") onViewClose();
}

void PeakBattleResultMediator::onViewClose() {
  Value wayBack;
  if (PeakBattleSystem::inBattleTime()) wayBack.set("viewName", "PeakBattleMainView").set("isBackEntrance", true);
  dispatch(SceneEvent(EVT_SWITCH_SCENE, "mainScene", {}, wayBack));
}
