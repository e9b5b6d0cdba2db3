#include "qel/gameplay/challenges/tower/view/climb/TowerEnemyMediator.h"

#include <algorithm>

#include "engine/widgets/Layouts.h"
#include "engine/widgets/Widgets.h"
#include "foundation/Floor.h"
#include "qel/assets/Shorthand.h"
#include "qel/assets/roles/RoleFactory.h"
#include "qel/assets/widgets/ButtonWidgets.h"
#include "qel/base/text/Strings.h"
#include "qel/base/view/ViewEvents.h"
#include "qel/gameplay/challenges/tower/TowerEvents.h"
#include "qel/gameplay/challenges/tower/controller/TowerSystem.h"
#include "qel/gameplay/challenges/tower/view/TowerViewConfig.h"
#include "qel/gameplay/challenges/tower/view/climb/TowerParts.h"
#include "qel/gameplay/heroes/hero/controller/HeroLookups.h"
#include "qel/utils/ShortNumber.h"

void TowerEnemyMediator::enterWithData(const Value& data) {
  QelPopupViewMediator::enterWithData(data);
  const TowerModel& model = *_towerSystem->getTowerModel();
  bindFrame(Strings::get("Tower_Enemy_Title", {{"floor", model.getFloorIndex(model.getCurFloorId())}}));
  bindWidget<ThreeLevelViceButton>(
      "main.btn_fill", {.text = Strings::get("Team_Fill"), .onClick = [this] { _towerSystem->requestAutoSetTeam(); }});
  mapEventListener(EVT_TOWER_EMBATTLE_SUCC, &TowerEnemyMediator::showTeam);
  mapEventListener(EVT_TOWER_ONEKEYEMBATTLE_SUCC, &TowerEnemyMediator::showTeam);
  const Callback<void()> show = whileAlive([this] {
    showEnemies();
    showTeam();
  });
  // On a new day, the game knows no enemies until it has requested the tower.
  model.getEnemies().empty() ? _towerSystem->requestTowerInfo(show) : show();
}

void TowerEnemyMediator::showEnemies() {
  constexpr float kStep = 232;
  const std::vector<TowerEnemy> enemies = _towerSystem->getTowerModel()->getEnemies();
  for (int difficulty = 1; difficulty <= std::min<int>(TowerRules::kDifficulties, std::ssize(enemies)); ++difficulty) {
    const Ref<Node> card = ui::copyOf(child("clone_enemy"), "enemy" + std::to_string(difficulty));
    card->setPosition(kStep * static_cast<float>(difficulty - 1), 0);
    child("main.enemies")->addChild(card);
    fillCard(card.get(), enemies[static_cast<size_t>(difficulty - 1)], difficulty);
    ui::onTap(
        *this, card.get(), [this, difficulty] { onClickEnemy(difficulty); }, "Se_Click_Common_1");
  }
}

void TowerEnemyMediator::fillCard(Node* card, const TowerEnemy& enemy, int difficulty) {
  const TowerViewConfig::DifficultyLook& look = TowerViewConfig::kDifficultyImg[static_cast<size_t>(difficulty - 1)];
  card->child<Image>("bg")->setPicture(look.bg);
  card->child<Image>("ribbon")->setPicture(look.diffImg);
  card->setText("txt_difficulty", Strings::get(look.diffStr));
  card->child<Image>("window.lead")
      ->setPicture(RoleFactory::createRolePicPath(enemy.modelId, RolePicType::kMiniPortrait));
  card->setText("txt_name", enemy.nickname);
  card->setText("txt_combat", FormatNumberToKMB(enemy.combat));
  card->setText("txt_score", Value(tolerantFloor(_towerSystem->getTotalBaseScore(difficulty))).asText());
  card->setText("txt_stars", Strings::get("Tower_Enemy_Factor", {{"num", TowerSystem::getTowerStarMulti(difficulty)}}));
  card->child("health")->setVisible(
      TowerViewConfig::getTowerStageConfig(_towerSystem->getCurStage()->getStageType()).showLeftHp);
  card->child<Bar>("health.bar")->setPercent(static_cast<float>(enemy.health * 100));
}

std::vector<int> TowerEnemyMediator::listPositions() const {
  constexpr size_t kMostHeroes = 6;
  const Value lineUp = _towerSystem->getLineUp();
  std::vector<int> positions;
  for (const bool isHeld : {true, false})
    for (int position = 1; position <= _towerSystem->getBattleField(); ++position)
      if (lineUp.has(std::to_string(position)) == isHeld && positions.size() < kMostHeroes)
        positions.push_back(position);
  return positions;
}

void TowerEnemyMediator::showTeam() {
  constexpr float kStep = 98;
  const Value lineUp = _towerSystem->getLineUp();
  const Ref<Node> model = Layouts::load("asset/ui/tower/hero");
  Node* strip = child("main.team");
  strip->removeAllChildren();
  for (const int position : listPositions()) {
    const Ref<Node> cell = ui::copyOf(model.get(), "pos" + std::to_string(position));
    cell->setPosition(kStep * static_cast<float>(strip->getChildren().size()), 0);
    strip->addChild(cell);
    if (const Hero* hero = _heroLookups->getHeroById(lineUp[std::to_string(position)].text()))
      showTowerHero(cell.get(), *hero, _towerSystem->getTowerModel()->getHealth(hero->getId()));
    ui::onTap(
        *this, cell.get(),
        [this, position] {
          dispatch(PopupEvent("TowerHeroView", Value::map({{"position", position}})));
        },
        "Se_Click_Common_2");
  }
}

void TowerEnemyMediator::onClickEnemy(int difficulty) {
  if (_towerSystem->getLivingLineUp().empty()) return ui::toast(*this, "Tower_Enemy_Nobody");
  dispatch(ViewEvent(EVT_PUSH_VIEW, "TowerTeamView", {},
                     Value::map({{"battleField", _towerSystem->getBattleField()}, {"difficulty", difficulty}})));
  close();
}
