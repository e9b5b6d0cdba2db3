#pragma once

#include <optional>
#include <string>
#include <string_view>

// The battle kinds that remember whether they play by themselves.
enum class SettingBattleTypes {
  kArena,
  kClubArena,
  kClubBoss,
  kEquipStage,
  kZYV,
  kMyth,
  kNormalStage,
  kPeakBattle,
  kPractice,
  kSecretStage,
  kSpStage,
  kTeamBattle,
  kTower,
  kWOFPVE,
};

enum class HomeFoldStatus { kOpen = 1, kClose = 2 };

struct BattleSetting {
  std::string speed = "S1";  // "S1" to "S5"
  bool isAuto = false;
};

// The settings that stay on this device. Battle settings belong to the player, the others to the device.
class SettingModel {
 public:
  // The player who is logged in; without one, battle settings read as their defaults and aren't kept.
  void setRid(std::string_view rid) { _rid = rid; }
  const std::string& getRid() const { return _rid; }

  bool isMusicOff() const;
  void setMusicOff(bool isOff);
  bool isSoundEffectOff() const;
  void setSoundEffectOff(bool isOff);
  bool isTouchEffectOff() const;
  void setTouchEffectOff(bool isOff);
  // Of the chosen home background; "" for the default.
  std::string getBGMusicId() const;
  void setBGMusicId(std::string_view id);
  // Life bars in battles: 1 only when hurt or aimed at, 2 always, 3 with the number.
  int getBattleLifeIndex() const;
  void setBattleLifeIndex(int index);

  // One speed for all kinds, the automatic play for each.
  BattleSetting getBattleSetting(SettingBattleTypes type) const;
  void setBattleSetting(SettingBattleTypes type, std::optional<std::string> speed, std::optional<bool> isAuto);

  // Until the game ends.
  HomeFoldStatus getHomeFoldStatus() const { return _homeFoldStatus; }
  void setHomeFoldStatus(HomeFoldStatus status) { _homeFoldStatus = status; }
  bool getHomeStageTipsOpen() const { return _homeStageTipsOpen; }
  void setHomeStageTipsOpen(bool isOpen) { _homeStageTipsOpen = isOpen; }

 private:
  std::string _rid;
  HomeFoldStatus _homeFoldStatus = HomeFoldStatus::kOpen;
  bool _homeStageTipsOpen = true;
};
