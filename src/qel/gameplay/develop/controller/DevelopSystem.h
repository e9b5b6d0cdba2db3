#pragma once

#include <optional>

#include "vosk/Actor.h"
#include "vosk/PopupDelegate.h"

class BagSystem;
class Player;
class SystemKeeper;

// How it was before the player rose to another level, for the popup that tells it.
struct LevelupBackup {
  int level = 0;
  int64_t power = 0, recoveryPowerLimit = 0;
};

// Owns the player, and knows the Systems that develop what he has.
class DevelopSystem : public Actor {
 public:
  DevelopSystem();
  ~DevelopSystem() override;

  Player* getPlayer() const { return _player.get(); }
  BagSystem* getBagSystem() const;

  // All of the player's data, or what changed: {`player`}.
  void syncPlayer(const Value& data);
  void syncDiff(std::string_view part, const Value& data) override;

  // Nothing when no level-up waits to be shown. Showing it uses it up.
  const std::optional<LevelupBackup>& getLevelupBackup() const { return _levelupBackup; }
  void popupPlayerLevelup(PopupDelegate delegate = {});
  // "You received", and then the level-up if they brought one.
  void showRewards(const Value& rewards);

 protected:
  void userInject() override;

 private:
  void backupLevelupData(const Value& newLevel);

  Inject<BagSystem> _bagSystem{this};
  Inject<SystemKeeper> _systemKeeper{this};
  Ref<Player> _player;
  std::optional<LevelupBackup> _levelupBackup;
};
