#pragma once

#include <string>
#include <string_view>

#include "foundation/Value.h"
#include "qel/base/config/ConfigReader.h"

enum class BreakoutEnterType { kStage = 1, kActivity };
// The lanes, from the top.
enum class kBreakoutRoad { kUp = 1, kCenter, kDown };
enum class kRoleStatus { kNormal = 1, kHurt, kAttack };

// What the hero says on each occasion.
namespace BreakBubbleType {
inline constexpr std::string_view kAttackEnemy = "heroHit", kAttackInvalid = "gapHit", kBossCatch = "bossCatch",
                                  kFinalAttack = "final", kRoleHurt = "heroFly", kRoleNear = "heroNear",
                                  kRoleSpeedUp = "speedUp";
}

// The lane runner's level: a row of "MiniBreakPoint". A speed is the milliseconds for a window's width at 24 frames a
// second, so smaller is faster.
class Breakout {
 public:
  static constexpr float kBossSpeed = 3200;

  void clearData() { _point = {}; }
  // A stage point's "PointGameConfig".
  void setGamePoint(const Value& config) {
    _point = ConfigReader::requireRecordById("MiniBreakPoint", config["point"]);
  }
  const Value& getPointData() const { return _point; }

  // From 1.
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
