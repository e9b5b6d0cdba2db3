#pragma once

// How the player last fought at a stage point, on this device.
namespace StageSettings {

inline constexpr const char* kSpeed = "normal_stage_setting_speed";
inline constexpr const char* kAuto = "normal_stage_setting_auto";
inline constexpr const char* kLifeBars = "setting_battleLifeIndex";

}  // namespace StageSettings
