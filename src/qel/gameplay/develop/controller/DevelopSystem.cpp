/*
 * Feeds incoming data to the player and his bag, and remembers the state before a level-up until a
 * popup tells of it. A diff passes through `backupLevelupData` first, while `syncPlayer` alone
 * records no level-up. `showRewards` puts the reward popup before the level-up popup.
 */
#include "qel/gameplay/develop/controller/DevelopSystem.h"

#include "qel/base/systems/SystemKeeper.h"
#include "qel/base/view/ViewEvents.h"
#include "qel/gameplay/bag/controller/BagSystem.h"
#include "qel/gameplay/develop/model/Player.h"

DevelopSystem::DevelopSystem() : _player(make<Player>()) {}
DevelopSystem::~DevelopSystem() = default;

BagSystem* DevelopSystem::getBagSystem() const { return _bagSystem.get(); }

void DevelopSystem::userInject() {
  // The level is read at each call, so the number stays current; the captured reference keeps the
  // player alive for it.
  _systemKeeper->registerNumber("LEVEL", [player = _player]() -> int64_t { return player->getLevel(); });
  _systemKeeper->registerNumber("VIP", [player = _player]() -> int64_t { return player->getVipLevel(); });
}

void DevelopSystem::syncDiff(std::string_view, const Value& data) {
  // Has to come before `syncPlayer`, which overwrites the old level and power.
  backupLevelupData(data["player"]["level"]);
  syncPlayer(data);
}

void DevelopSystem::syncPlayer(const Value& data) {
  const Value& player = data["player"];
  _player->synchronizeInfoDiff(player);
  _player->getBag()->synchronize(player["bag"]);
  _player->getBag()->synTimeRecords(player["timeRecords"]);
}

void DevelopSystem::backupLevelupData(const Value& newLevel) {
  // A second rise before the popup belongs to the first; and the login is none.
  const int level = _player->getLevel();
  // With rises from 4 to 5 and then to 6, the backup stays at 4, and the popup covers both.
  if (_levelupBackup || level == 0 || newLevel.asInt() <= level) return;
  _levelupBackup = {level, _bagSystem->getPower(), _bagSystem->getRecoveryPowerLimit(level)};
}

void DevelopSystem::popupPlayerLevelup(PopupDelegate delegate) {
  if (!_levelupBackup) return;
  const Value backup = Value::map({{"level", _levelupBackup->level},
                                   {"power", _levelupBackup->power},
                                   {"recoveryPowerLimit", _levelupBackup->recoveryPowerLimit}});
  // The values are already copied into `backup`, so clearing here means the same level-up isn't
  // shown twice.
  _levelupBackup.reset();
  dispatch(PopupEvent("PlayerLevelupView", Value::map({{"levelupBackup", backup}}), std::move(delegate)));
}

void DevelopSystem::showRewards(const Value& rewards) {
  if (rewards.empty()) return popupPlayerLevelup();
  dispatch(PopupEvent("getRewardView", Value::map({{"rewards", rewards}}),
                      whileAlive([this](const Value&) { popupPlayerLevelup(); })));
}
