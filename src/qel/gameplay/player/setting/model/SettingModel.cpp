#include "qel/gameplay/player/setting/model/SettingModel.h"

#include "engine/files/UserDefaults.h"

namespace {

constexpr const char* kMusicOff = "MusicOffKey";
constexpr const char* kEffectOff = "EffectOffKey";
constexpr const char* kTouchEffectOff = "setting_Toucheffect";
constexpr const char* kMusicId = "setting_musicId";
constexpr const char* kBattleLife = "setting_battleLifeIndex";
constexpr const char* kSpeed = "normal_stage_setting_speed";

// Returns the name under which the automatic play is kept. Some names end in "speed" by mistake, but players' devices
// have settings under them.
const char* autoKey(SettingBattleTypes type) {
  switch (type) {
    case SettingBattleTypes::kArena: return "arena_challenge_setting_auto";
    case SettingBattleTypes::kClubArena: return "clubArena_challenge_setting_auto";
    case SettingBattleTypes::kClubBoss: return "clubBoss_challenge_setting_auto";
    case SettingBattleTypes::kEquipStage: return "equip_stage_setting_speed";
    case SettingBattleTypes::kZYV: return "ZYV_battle_setting_auto";
    case SettingBattleTypes::kMyth: return "myth_pve_battle_setting_auto";
    case SettingBattleTypes::kNormalStage: return "normal_stage_setting_auto";
    case SettingBattleTypes::kPeakBattle: return "peak_battle_stage_setting_speed";
    case SettingBattleTypes::kPractice: return "practice_battle_setting_auto";
    case SettingBattleTypes::kSecretStage: return "secret_stage_setting_speed";
    case SettingBattleTypes::kSpStage: return "sp_stage_setting_auto";
    case SettingBattleTypes::kTeamBattle: return "tb_battle_setting_auto";
    case SettingBattleTypes::kTower: return "tower_battle_setting_auto";
    case SettingBattleTypes::kWOFPVE: return "wof_pve_battle_setting_auto";
  }
  return "";
}

}  // namespace

bool SettingModel::isMusicOff() const { return UserDefaults::getFlag(kMusicOff); }
void SettingModel::setMusicOff(bool isOff) { UserDefaults::setFlag(kMusicOff, isOff); }
bool SettingModel::isSoundEffectOff() const { return UserDefaults::getFlag(kEffectOff); }
void SettingModel::setSoundEffectOff(bool isOff) { UserDefaults::setFlag(kEffectOff, isOff); }
bool SettingModel::isTouchEffectOff() const { return UserDefaults::getFlag(kTouchEffectOff); }
void SettingModel::setTouchEffectOff(bool isOff) { UserDefaults::setFlag(kTouchEffectOff, isOff); }
std::string SettingModel::getBGMusicId() const { return UserDefaults::getText(kMusicId); }
void SettingModel::setBGMusicId(std::string_view id) { UserDefaults::setText(kMusicId, id); }
int SettingModel::getBattleLifeIndex() const { return static_cast<int>(UserDefaults::getInt(kBattleLife, 2)); }
void SettingModel::setBattleLifeIndex(int index) { UserDefaults::setInt(kBattleLife, index); }

BattleSetting SettingModel::getBattleSetting(SettingBattleTypes type) const {
  if (_rid.empty()) return {};
  return {UserDefaults::getText(_rid + kSpeed, "S1"), UserDefaults::getFlag(_rid + autoKey(type))};
}

void SettingModel::setBattleSetting(SettingBattleTypes type, std::optional<std::string> speed,
                                    std::optional<bool> isAuto) {
  if (_rid.empty()) return;
  if (speed) UserDefaults::setText(_rid + kSpeed, *speed);
  if (isAuto) UserDefaults::setFlag(_rid + autoKey(type), *isAuto);
}
