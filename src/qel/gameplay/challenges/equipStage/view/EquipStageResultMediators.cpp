#include "qel/gameplay/challenges/equipStage/view/EquipStageResultMediators.h"

#include "engine/anim/Clip.h"
#include "engine/nodes/Image.h"
#include "engine/nodes/Node.h"
#include "foundation/Format.h"
#include "qel/assets/Shorthand.h"
#include "qel/assets/icons/IconFactory.h"
#include "qel/assets/icons/IconWidget.h"
#include "qel/assets/style/LayoutFunctions.h"
#include "qel/assets/style/Motion.h"
#include "qel/assets/style/TextEffects.h"
#include "qel/assets/tips/ItemTips.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/base/scene/BaseSceneMediator.h"
#include "qel/base/text/Strings.h"
#include "qel/base/view/TapAnywhere.h"
#include "qel/base/view/ViewEvents.h"
#include "qel/gameplay/shared/entries/ChallengeHub.h"
#include "qel/rules/RewardType.h"
#include "qel/utils/qelAudio.h"

namespace {

Value getWayBackToForge(const Value& stageId) {
  return ChallengeHub::getWayBack("EquipStageMainView", Value::map({{"tabType", stageId}}));
}

// Splits rewards of several pieces of equipment, so that each piece is shown by itself.
Value spreadEquipment(const Value& rewards) {
  Value shown = Value::list();
  for (const Value& reward : rewards.items())
    for (int64_t left = reward["type"] == RewardType::kEquip ? reward["amount"].asInt(1) : 1; left > 0; --left)
      shown.add(reward);
  return shown;
}

void stopAtEnd(Clip* clip) {
  clip->addEndCallback([clip] { clip->stop(); });
}

}  // namespace

void EquipStageBattleWinMediator::enterWithData(const Value& data) {
  QelPopupViewMediator::enterWithData(data);
  letTapAnywhere(*this);
  _tabType = data["tabType"];
  const Value& point = ConfigReader::requireRecordById("StageEquipPoint", data["pointId"].text());
  setText("main.name.txt_stage",
          Strings::get(ConfigReader::getDataByNameIdAndKey("StageEquip", _tabType.text(), "Name").text()));
  setText("main.name.txt_point", Strings::get(point["PointName"].text()));
  GameStyle::setEquipStageLabelEffect(child("main.name.txt_point"), point["PointColor"].asInt32());
  GameStyle::autoArrangeWidgetsHorizontally(child("main.name"), 10);
  GameStyle::autoCenteredHorizontally(child("main.name"));
  GameStyle::createTipsBreathingAnim(child("main.txt_continue"));
  qelAudio::stopAll(AudioType::kMusic);
  qelAudio::play("Mus_Battle_Win");
  playResult(spreadEquipment(data["rewards"]));
}

void EquipStageBattleWinMediator::playResult(const Value& rewards) {
  _result = ui::addClip(child("main"), "result_bxtiaozhanjiesu");
  stopAtEnd(_result->getNestedClip("bg"));
  _result->putInSlot("bg.picture", make<Image>("asset/ui/bg/bg_equip_stage_battle_win.png"));
  _result->putInSlot("stage", Ref<Node>(child("main.name")));
  for (size_t number = 1; number <= rewards.size(); ++number)
    _result->addFrameCallback(2 + 3 * static_cast<int>(number), [=, this] { showReward(number, rewards[number - 1]); });
  _result->addEndCallback([this] {
    _result->stop();
    _isOver = true;
  });
}

void EquipStageBattleWinMediator::showReward(size_t number, const Value& reward) {
  const Ref<Clip> flip = Clip::create("icon_bxtiaozhanjiesu");
  if (!_result->putInSlot(StringFormat("icon{}", number), flip)) return;
  stopAtEnd(flip.get());
  for (const char* side : {"front", "back"}) {
    const Ref<IconWidget> icon = IconFactory::createRewardIcon(reward);
    icon->setScale(0.85f);
    IconFactory::bindTouchHander(icon.get(), this, reward, {.needDelay = true});
    icon->setSwallowTouches(true);
    flip->putInSlot(side, icon);
  }
}

void EquipStageBattleWinMediator::onTouchMaskLayer() {
  if (_isOver) return close();
  _result->setSpeed(5);
}

// The back key closes the popup too. The battle beneath is over, so its scene is left in any case.
void EquipStageBattleWinMediator::close(const Value& data) {
  if (isClosing()) return;
  qelAudio::stopAll();
  if (getCurrentSceneMediator()->getViewName() == "battleScene")
    dispatch(SceneEvent(EVT_SWITCH_SCENE, "mainScene", {}, getWayBackToForge(_tabType)));
  QelPopupViewMediator::close(data);
}

BattleReport EquipStageBattleLoseMediator::makeContent(const Value& data) {
  return {.note = Strings::get("StageEquip_Lost"), .wayBack = getWayBackToForge(data["tabType"])};
}
