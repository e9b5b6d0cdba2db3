#pragma once

#include <string>
#include <string_view>

#include "foundation/Value.h"
#include "qel/base/config/ConfigReader.h"

enum class BreakoutEnterType { kStage = 1, kActivity };
// The lanes, from the top down.
enum class kBreakoutRoad { kUp = 1, kCenter, kDown };
enum class kRoleStatus { kNormal = 1, kHurt, kAttack };

// The occasions on which the hero says something.
namespace BreakBubbleType {
inline constexpr std::string_view kAttackEnemy = "heroHit", kAttackInvalid = "gapHit", kBossCatch = "bossCatch",
                                  kFinalAttack = "final", kRoleHurt = "heroFly", kRoleNear = "heroNear",
                                  kRoleSpeedUp = "speedUp";
}

// The level of the lane runner: a row of "MiniBreakPoint". A speed is the time in milliseconds that it takes to cross
// the window's width, at 24 frames a second. So a smaller value is faster.
class Breakout {
 public:
  static constexpr float kBossSpeed = 3200;

  void clearData() { _point = {}; }
  // Takes the column "PointGameConfig" of a stage point.
  void setGamePoint(const Value& config) {
    _point = ConfigReader::requireRecordById("MiniBreakPoint", config["point"]);
  }
  const Value& getPointData() const { return _point; }

  // Returns the speed of the ground at a speed level. These levels count from 1, the slowest.
  float getSpeedByLevel(int level) const {
    return static_cast<float>(_point["SpeedConfig"]["speedLevel"][level - 1].asNumber());
  }

  const Value& getArmyFirst() const { return _point["ArmyFirst"]; }
  const Value& getArmyLoop() const { return _point["ArmyLoop"]; }
  double getStartDelay() const { return _point["StartDelay"].asNumber(); }
  std::string getBossId() const { return _point["BossId"].asText(); }

 private:
  Value _point;
};
