#pragma once

#include <string>

#include "foundation/Ref.h"
#include "foundation/Value.h"
#include "qel/base/config/ConfigReader.h"

// A level of the plane war: a row of "MiniPlanePoint". All times are milliseconds.
class MiniPlanePoint : public Object {
 public:
  explicit MiniPlanePoint(const std::string& id)
      : _id(id), _pointConfig(ConfigReader::requireRecordById("MiniPlanePoint", id)) {}

  const std::string& getId() const { return _id; }
  const Value& getWave() const { return _pointConfig["Wave"]; }
  int64_t getFirstSleepTime() const { return _pointConfig["FirstTime"].asInt(); }
  // Returns how the player's plane shoots: {`interval`, `path`}.
  const Value& getPlayerBulletAction() const { return _pointConfig["PlayerAmmo"]; }
  int getEnergy() const { return _pointConfig["Energy"].asInt32(); }
  int getEnergyNeed() const { return _pointConfig["EnergyNeed"].asInt32(); }
  int getDoubleTime() const { return _pointConfig["DoubleTime"].asInt32(); }

 private:
  std::string _id;
  Value _pointConfig;
};
