/*
 * Adapts the shared line-up screen to a secret map. Opening it and filling it automatically both
 * lead to showTeam, which builds the whole setup anew from the system's data. The team belongs to
 * the map, while the rules, the number of places and the battle belong to the point, so both ids
 * are kept.
 */
#include "qel/gameplay/challenges/secretStage/view/SecretStageEmbattleMediator.h"

#include "foundation/Mat4.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/challenges/secretStage/controller/SecretStageSystem.h"
#include "qel/rules/attributes/GameEnvType.h"

void SecretStageEmbattleMediator::setupUIViewHierarchy(const Value& data) {
  EmbattleMediator::setupUIViewHierarchy(data);
  // showTeam reads both ids, so they must be set before it runs.
  _mapId = data["secretMapId"].asText();
  _pointId = data["pointId"].asText();
  showTeam();
}

void SecretStageEmbattleMediator::showTeam() {
  EmbattleSetup setup{.title = SecretStageSystem::getMapName(_mapId),
                      .heroes = describeOwnHeroes(GameEnvType::kSecretStage),
                      .env = std::string(GameEnvType::kSecretStage),
                      .showFightBtn = _secretStageSystem->isPointOpen(_pointId),
                      .showScreenBtn = true};
  const SecretStageSystem::Matrix matrix = SecretStageSystem::getBattleMatrix(_pointId);
  setup.lineUp.addTeam({.battleField = matrix.maxWaveNum, .maxStoolNum = matrix.substitutes},
                       _secretStageSystem->getTeam(_mapId));
  for (const Value& condition : ConfigReader::getDataByNameIdAndKey("StageStarPoint", _pointId, "Condition").items())
    setup.rules.push_back(Strings::get(condition["desc"].text()));
  arrange(std::move(setup));
}

// The setup has a single team, hence the index 0. The request takes over done and calls it once
// the team is saved.
void SecretStageEmbattleMediator::save(SaveReason, Callback<void()> done) {
  _secretStageSystem->requestTeamUp(_mapId, getLineUp().getTeamData(0), done);
}

void SecretStageEmbattleMediator::fight() { _secretStageSystem->requestEnterBattle(_pointId); }

void SecretStageEmbattleMediator::fill() {
  _secretStageSystem->requestAutoTeamUp(_mapId, bind(&SecretStageEmbattleMediator::showTeam));
}
