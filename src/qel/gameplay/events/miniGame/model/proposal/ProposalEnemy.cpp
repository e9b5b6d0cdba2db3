#include "qel/gameplay/events/miniGame/model/proposal/ProposalEnemy.h"

#include <cmath>
#include <utility>

#include "qel/assets/Shorthand.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/gameplay/events/miniGame/model/gamePoint/ProposalPoint.h"
#include "qel/gameplay/events/miniGame/model/proposal/ProposalConfig.h"
#include "qel/gameplay/events/miniGame/model/proposal/ProposalEnemyFactory.h"
#include "qel/gameplay/events/miniGame/view/GameEffects.h"
#include "qel/utils/qelAudio.h"

ProposalEnemy::ProposalEnemy(const std::string& id, ProposalEnemyFactory& owner)
    : _config(ConfigReader::requireRecordById("MiniProposeEnemy", id)),
      _owner(owner),
      _endure(_config["Endure"].asInt32()) {}

void ProposalEnemy::addToParent(Node* panel, Vec2 position) {
  _node = ui::copyOf(panel->getParent()->child(ProposalConfig::ProposalEnemyNode(getId())));
  _node->setTouchEnabled(false);
  _node->setPosition(position);
  panel->child(ProposalConfig::kSpawnArea)->addChild(_node, 10);
  showEndure();
}

void ProposalEnemy::showEndure() {
  if (_config["Endure"].asInt() > 1) _node->setText("txt_taps", std::to_string(_endure));
}

void ProposalEnemy::onClicked() {
  if (--_endure <= 0) return _owner.removeEnemy(*this, true);
  qelAudio::play("Se_Arcade_Hit");
  showEndure();
  GameEffects::bump(_node.get());
}

void ProposalEnemy::update(double seconds) {
  constexpr double kBlinkSeconds = 0.14;
  if (!_isRunning) return;
  const double overtime = (_runTime += seconds) - getLastTime();
  if (overtime > _owner.getPointData().getRemoveTime()) return _owner.removeEnemy(*this, false);
  if (overtime > 0) _node->setVisible(std::fmod(overtime, kBlinkSeconds) > kBlinkSeconds / 2);
}

void ProposalEnemy::remove() {
  _isRunning = false;
  if (_node) std::exchange(_node, nullptr)->removeFromParent();
}
