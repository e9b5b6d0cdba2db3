#pragma once

#include "engine/Geometry.h"
#include "qel/rules/wof/WOFCell.h"

// Lengths in points, times in seconds. The regions that are requested are measured in cells.
namespace WOFConfig {

inline constexpr float ArmyLineStep = 50, CameraMoveTime = 0.3f, GiveUpGridSliderScale = 0.7f, LineViewBlinkTime = 2,
                       TextureOffset = 2, ViewScale = 0.5f;
// A touch is a tap as long as the square of the distance that the finger has moved isn't larger than this.
inline constexpr float ClickDistance = 10;
inline constexpr Vec2 GridTipOff{0, 120}, GridUnlockOff{0, 30}, GiveUpGridSliderOff{0, -20}, ArmyViewTimerOff{0, 140},
    LineViewTargetPosOff{0, 90};
inline constexpr Size CameraAreaPlus{600, 300};

inline constexpr int requestRegionDistance = 20;
inline constexpr WOFSize requestRegionInit{5, 3};

}  // namespace WOFConfig

// The backgrounds of heroes by the colour of their quality, 1 to 6.
inline constexpr const char* WOFFighterQualityBg[] = {"bg_DDT_15.png", "bg_DDT_13.png", "bg_DDT_14.png",
                                                      "bg_DDT_11.png", "bg_DDT_12.png", "bg_DDT_16.png"};
