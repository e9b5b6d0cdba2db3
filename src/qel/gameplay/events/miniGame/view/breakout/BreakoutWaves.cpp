#include "qel/gameplay/events/miniGame/view/breakout/BreakoutWaves.h"

#include <algorithm>
#include <utility>

#include "foundation/Lots.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/gameplay/events/miniGame/view/breakout/BreakoutActor.h"

void BreakoutWaves::createBoss() {
  _boss = makeActor(_bossId, kBreakoutRoad::kCenter);
  _boss->setFactory(this);
  _boss->switchState("stand", BreakoutActor::kForever);
}

void BreakoutWaves::start() {
  _boss->switchState("run", BreakoutActor::kForever);
  _mainNode->schedule([weak = WeakRef<BreakoutWaves>(this)](float seconds) {
    if (const Ref<BreakoutWaves> self = weak.lock(); self && !self->_isPaused) self->update(seconds);
  });
}

void BreakoutWaves::update(float seconds) {
  if (_isStopped || (_sinceGroupMs += seconds * 1000) < _waitMs) return;
  sendGroup();
  _sinceGroupMs = 0;
}

void BreakoutWaves::enterShowTime() {
  _boss->stopMoving();
  _boss->setIsShowTime(true);
}

void BreakoutWaves::createEnemy(const std::string& id, kBreakoutRoad road) {
  _enemyList.emplace_back(makeActor(id, road))->setFactory(this);
}

void BreakoutWaves::removeEnemy(BreakoutEnemy* enemy) {
  std::erase_if(_enemyList, [enemy](const Ref<BreakoutEnemy>& listed) { return listed.get() == enemy; });
}

const Value& BreakoutWaves::getGroups() const {
  return ConfigReader::requireDataByNameIdAndKey("MiniBreakArmy", _armyList[_armyIndex]["army"], "EnemyList");
}

const Value& BreakoutWaves::getGroup() const { return getGroups()[_groupIndex]; }

void BreakoutWaves::sendEnemies(const Value& group, std::array<int64_t, 3> weights) {
  constexpr size_t kLanes[] = {0, 1, 2};
  for (int64_t sent = 0; sent < group["amount"].asInt() && std::ranges::max(weights) > 0; ++sent) {
    const size_t lane = Lots::pickByWeight(kLanes, [&weights](size_t index) { return weights[index]; });
    weights[lane] = 0;
    createEnemy(Lots::pick(group["id"].items()).asText(), static_cast<kBreakoutRoad>(lane + 1));
  }
}

bool BreakoutWaves::advance() {
  const bool isArmyOver = _groupIndex + 1 >= getGroups().size();
  _waitMs = chooseWait((isArmyOver ? _armyList[_armyIndex] : getGroup())["delay"]);
  _groupIndex = isArmyOver ? 0 : _groupIndex + 1;
  if (isArmyOver) _armyIndex = (_armyIndex + 1) % _armyList.size();
  return isArmyOver && _armyIndex == 0;
}

void BreakoutWaves::onDispose() {
  std::vector<Ref<BreakoutEnemy>> actors = std::exchange(_enemyList, {});
  if (_boss) actors.push_back(std::exchange(_boss, nullptr));
  for (const Ref<BreakoutEnemy>& actor : actors) {
    actor->setFactory(nullptr);
    actor->dispose();
  }
  DisposableObject::onDispose();
}
