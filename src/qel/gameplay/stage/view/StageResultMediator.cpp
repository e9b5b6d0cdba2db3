#include "qel/gameplay/stage/view/StageResultMediator.h"

#include "engine/Image.h"
#include "engine/Text.h"
#include "foundation/Format.h"
#include "qel/assets/icons/IconGroupWidget.h"
#include "qel/assets/roles/RoleFactory.h"
#include "qel/assets/widgets/ButtonWidgets.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/base/scene/BaseSceneMediator.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/stage/controller/StageSystem.h"
#include "qel/utils/qelAudio.h"

void StageResultMediator::enterWithData(const Value& data) {
  QelPopupViewMediator::enterWithData(data);
  _result = data;
  const bool hasWon = data["hasWon"].isOn();
  qelAudio::play(hasWon ? "Mus_Battle_Win" : "Mus_Battle_Lose");
  auto* title = child<Text>("main.txt_title");
  title->setString(Strings::get(hasWon ? "Stage_Victory" : "Stage_Defeat"));
  if (!hasWon) title->setLook({.color = Color::hex(0xc2cad8), .outline = TextLook::Outline{Color::hex(0x232e3f), 5}});
  showBest(data["best"]);
  const bool hasRewards = !data["rewards"].empty();
  child("main.txt_rewards")->setVisible(hasRewards);
  child("main.txt_hint")->setVisible(!hasRewards && !hasWon);
  if (hasRewards) {
    auto icons = make<IconGroupWidget>();
    icons->refresh(data["rewards"], {.columns = 5, .seqTime = 0.4f});
    icons->setScale(0.7f);
    child("main.rewards")->addChild(icons);
  }
  bindWidget<TwoLevelViceButton>("main.btn_home",
                                 {.text = Strings::get("Stage_Home"), .onClick = whileAlive([this] { close(); })});
  bindWidget<TwoLevelMainButton>(
      "main.btn_again", {.text = Strings::get("Stage_Again"), .onClick = bind(&StageResultMediator::fightAgain)});
}

void StageResultMediator::showBest(const Value& fighters) {
  float x = 0;
  for (const Value& fighter : fighters.items()) {
    const Value& hero = ConfigReader::getRecordById("HeroBase", fighter["heroId"].text());
    Ref<Image> picture = RoleFactory::createSingleRolePic(hero["BattleModel"].text(), RolePicType::kHead);
    if (!picture) continue;
    picture->setPosition(x, 30);
    child("main.best")->addChild(picture);
    auto damage = make<Text>(
        Strings::get("Stage_Damage", {{"name", Strings::get(hero["Name"].text())}, {"damage", fighter["damage"]}}), 20);
    damage->setTextColor(Color::hex(0x232e3f));
    damage->setAlign(TextAlign::kCenter);
    damage->setAnchorPoint({0.5f, 1});
    damage->setPosition(x, -28);
    child("main.best")->addChild(damage);
    x += 170;
  }
}

void StageResultMediator::fightAgain() {
  const std::string pointId = _result["pointId"].asText();
  if (!_result["isSettled"].isOn()) return _stageSystem->startSampleBattle(pointId, {.isSettled = false});
  _stageSystem->requestEnter(Value::map({{"mapId", pointId.substr(0, 3)}, {"pointId", pointId}}), {}, true);
}

void StageResultMediator::close(const Value& data) {
  if (isClosing()) return;
  QelPopupViewMediator::close(data);
  // The battle beneath is over.
  if (getCurrentSceneMediator()->getViewName() == "battleScene") dispatch(SceneEvent(EVT_SWITCH_SCENE, "mainScene"));
}
