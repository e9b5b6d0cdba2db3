/*
 * Fills the popup that follows a stage battle and leads the player on from it. enterWithData keeps
 * the data in _result, sets the texts for victory or defeat and hands the fighters and rewards to
 * their own methods. From there the player goes home through close or repeats the point through
 * fightAgain, which reads _result again.
 */
#include "qel/gameplay/stage/view/StageResultMediator.h"

#include <algorithm>

#include "engine/nodes/Image.h"
#include "engine/nodes/Text.h"
#include "engine/widgets/Widgets.h"
#include "qel/assets/icons/IconGroupWidget.h"
#include "qel/assets/roles/RoleFactory.h"
#include "qel/assets/roles/RoleFigure.h"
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
  // The layout's own look serves for victory; defeat alone replaces it.
  if (!hasWon) title->setLook({.color = Color::hex(0xc2cad8), .outline = TextLook::Outline{Color::hex(0x232e3f), 5}});
  showFighters(data["best"], hasWon);
  const bool hasRewards = !data["rewards"].empty();
  child("main.txt_rewards")->setVisible(hasRewards);
  // The hint appears after a defeat without rewards. A victory without rewards shows neither text.
  child("main.txt_hint")->setVisible(!hasRewards && !hasWon);
  if (hasRewards) showRewards(data["rewards"]);
  bindWidget<TwoLevelViceButton>("main.btn_home",
                                 {.text = Strings::get("Stage_Home"), .onClick = whileAlive([this] { close(); })});
  bindWidget<TwoLevelMainButton>(
      "main.btn_again", {.text = Strings::get("Stage_Again"), .onClick = bind(&StageResultMediator::fightAgain)});
}

void StageResultMediator::showRewards(const Value& rewards) {
  constexpr float kScale = 0.72f;
  auto icons = make<IconGroupWidget>();
  icons->refresh(rewards, {.columns = 5, .seqTime = 0.4f});
  icons->setScale(kScale);
  // The width is taken before scaling, so it is scaled here by hand: icons 500 wide are placed at
  // 500 * 0.72 / 2 = 180.
  icons->setPosition(icons->getWidth() * kScale / 2, 0);
  child("main.rewards")->addChild(icons);
}

// The best one is celebrated; the others stand beside him, measured by his damage.
void StageResultMediator::showFighters(const Value& fighters, bool hasWon) {
  child("main.best.crown")->setVisible(hasWon);
  child("main.best.txt_best")->setVisible(hasWon);
  constexpr float kRowHeight = 54;
  Node* place = child("main.fighters");
  // Rows are laid from the top down. With a height of 162 they stand at 108, 54 and 0.
  float y = place->getHeight();
  for (const Value& fighter : fighters.items()) {
    const Value& hero = ConfigReader::getRecordById("HeroBase", fighter["heroId"].text());
    const std::string_view model = hero["BattleModel"].text();
    // y still equals the height for the first fighter alone, so one large figure is made. This
    // must be tested before y is lowered.
    if (y == place->getHeight())
      if (Ref<RoleFigure> figure = RoleFactory::createRoleBehavioralAnim(model, hasWon ? "win" : "stand"))
        child("main.best.figure")->addChild(figure);
    y -= kRowHeight;
    Ref<Node> row = child("clone_fighter")->clone();
    row->setVisible(true);
    row->setPosition(0, y);
    place->addChild(row);
    if (Ref<Image> head = RoleFactory::createSingleRolePic(model, RolePicType::kHead))
      row->child("head")->addChild(head);
    row->setText("txt_name", Strings::get(hero["Name"].text()));
    row->setText("txt_damage", Strings::get("Stage_Damage", {{"damage", fighter["damage"]}}));
    // Bars are relative to the first fighter, so the list must come sorted with the highest damage
    // first: 800, 400 and 200 give 100, 50 and 25 percent. The floor of 1 avoids dividing by zero
    // when nobody did damage.
    const double most = std::max(1.0, fighters[0]["damage"].asNumber());
    row->child<Bar>("bar")->setPercent(static_cast<float>(100 * fighter["damage"].asNumber() / most));
  }
}

void StageResultMediator::fightAgain() {
  const std::string pointId = _result["pointId"].asText();
  // An unsettled fight is repeated with the sample team and again without a finish request; a
  // settled one asks the server for a new battle.
  if (!_result["isSettled"].isOn()) return _stageSystem->startSampleBattle(pointId, {.isSettled = false});
  _stageSystem->requestEnter(pointId);
}

void StageResultMediator::close(const Value& data) {
  // A second call while the popup is closing must not dispatch the scene switch again.
  if (isClosing()) return;
  QelPopupViewMediator::close(data);
  // The battle beneath is over.
  if (getCurrentSceneMediator()->getViewName() == "battleScene") dispatch(SceneEvent(EVT_SWITCH_SCENE, "mainScene"));
}
