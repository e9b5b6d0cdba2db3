#pragma once

#include <optional>
#include <string>
#include <string_view>

// The kinds of battles for which the game remembers whether the heroes fight by themselves.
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

// The settings that are kept on this device. Those of `BattleSetting` belong to the player, the others to the device.
class SettingModel {
 public:
  // Sets the player who is logged in. Without one, `getBattleSetting` returns the defaults and `setBattleSetting` does
  // nothing.
  void setRid(std::string_view rid) { _rid = rid; }
  const std::string& getRid() const { return _rid; }

  bool isMusicOff() const;
  void setMusicOff(bool isOff);
  bool isSoundEffectOff() const;
  void setSoundEffectOff(bool isOff);
  bool isTouchEffectOff() const;
  void setTouchEffectOff(bool isOff);
  // The music of the chosen home background, or "" for the default.
  std::string getBGMusicId() const;
  void setBGMusicId(std::string_view id);
  // When life bars are shown in battles: 1 for hurt or targeted fighters only, 2 always, 3 always and with numbers.
  int getBattleLifeIndex() const;
  void setBattleLifeIndex(int index);

  // The speed is the same for all kinds of battles. Whether the heroes fight by themselves is kept for each kind.
  BattleSetting getBattleSetting(SettingBattleTypes type) const;
  void setBattleSetting(SettingBattleTypes type, std::optional<std::string> speed, std::optional<bool> isAuto);

  // These aren't saved. They last until the game is closed or restarts, as it does when the player logs out.
  HomeFoldStatus getHomeFoldStatus() const { return _homeFoldStatus; }
  void setHomeFoldStatus(HomeFoldStatus status) { _homeFoldStatus = status; }
  bool getHomeStageTipsOpen() const { return _homeStageTipsOpen; }
  void setHomeStageTipsOpen(bool isOpen) { _homeStageTipsOpen = isOpen; }

 private:
  std::string _rid;
  HomeFoldStatus _homeFoldStatus = HomeFoldStatus::kOpen;
  bool _homeStageTipsOpen = true;
};
