#include "qel/gameplay/challenges/tower/view/climb/TowerTeamMediator.h"

#include "engine/nodes/Image.h"
#include "engine/widgets/Layouts.h"
#include "qel/assets/Shorthand.h"
#include "qel/assets/widgets/TopInfoWidget.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/challenges/tower/controller/TowerSystem.h"
#include "qel/gameplay/heroes/hero/controller/HeroLookups.h"
#include "qel/gameplay/heroes/hero/team/CombatSystem.h"
#include "qel/gameplay/heroes/hero/team/TeamBook.h"
#include "qel/gameplay/player/develop/controller/DevelopSystem.h"
#include "qel/gameplay/player/develop/controller/EnergySystem.h"
#include "qel/utils/qelAudio.h"

void TowerTeamMediator::enterWithData(const Value& data) {
  EmbattleMediator::enterWithData(data);
  _difficulty = data["difficulty"].asInt32(1);
  _teamBefore = _developSystem->getTeamBook()->getActiveTeamType();
  _developSystem->getTeamBook()->activeTeam(TeamType::kTower);
  const Value lineUp = _towerSystem->getLivingLineUp();
  const Value& battleConfig =
      ConfigReader::getRecordById("BattleConfig", _towerSystem->getCurStage()->getConfig()["StageBattleConfig"].text());
  const double power =
      _developSystem->getEnergySystem()->getBasePower(battleConfig["StageEnergy"], GameEnvType::kTower);
  EmbattleSetup setup{.title = Strings::get("Tower_Text18"),
                      .heroes = describeTeam(lineUp),
                      .env = std::string(GameEnvType::kTower),
                      .teamType = std::string(TeamType::kTower),
                      .initPower = static_cast<int64_t>(power),
                      .rules = {Strings::get("Tower_Team_Rule")},
                      .showSaveBtn = false,
                      .showFightBtn = true,
                      .forceSave = true};
  setup.lineUp.addBoard({.battleField = data["battleField"].asInt32(6), .mayBeEmpty = true, .keepsHeroes = true},
                        lineUp);
  arrange(std::move(setup));
  getTopInfo()->updateView({.title = getSetup().title,
                            .currencyInfo = {"IR_Power", "IR_Diamond", "IR_Gold"},
                            .onBack = [this] { settleChanges(bind(&TowerTeamMediator::leave)); },
                            .hasAnim = true});
  for (const char* name : {"bottom_panel.heroes", "bottom_panel.button_embattle"}) child(name)->setVisible(false);
  child("bottom_panel")->addChild(Layouts::load("asset/ui/tower/team_hint"));
  child<Image>("bg")->setPicture("asset/scene/battles/battle_scene_tower_low.jpg");
}

void TowerTeamMediator::onRemove() {
  EmbattleMediator::onRemove();
  _developSystem->getTeamBook()->activeTeam(_teamBefore.empty() ? TeamType::kMain : _teamBefore);
}

std::vector<EmbattleHero> TowerTeamMediator::describeTeam(const Value& lineUp) const {
  std::vector<EmbattleHero> heroes;
  for (const auto& [position, id] : lineUp.entries())
    if (const Hero* hero = _heroLookups->getHeroById(id.text()))
      heroes.push_back({.id = id.asText(),
                        .icon = hero->getIconInfo(),
                        .combat = hero->getCombatWithoutPos(GameEnvType::kTower),
                        .healthShare = static_cast<float>(_towerSystem->getTowerModel()->getHealth(id.text()))});
  return heroes;
}

// The player leaves without waiting for the server's answer.
void TowerTeamMediator::save(SaveReason, Callback<void()> done) {
  _towerSystem->requestEmBattle(getLineUp().getPositions(0));
  done();
}

void TowerTeamMediator::onClickFight() {
  qelAudio::play("Se_Click_Battle");
  if (!_towerSystem->isCanOneKeyFloorUp()) return fight();
  // The one-key climb can be taken only before the first fight, so the player is asked whether they give it up.
  ui::ask(*this, {"Tower_Text60", Strings::get("Tower_Text61")}, bind(&TowerTeamMediator::fight));
}

void TowerTeamMediator::fight() {
  _towerSystem->requestBeginFight(_towerSystem->getTowerModel()->getCurFloorId(), _difficulty,
                                  getLineUp().getPositions(0));
  dismiss();
}
