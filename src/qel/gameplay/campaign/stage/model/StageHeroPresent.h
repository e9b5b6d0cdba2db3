#pragma once

#include <string>

#include "foundation/Value.h"

// A hero who joins the player for passing a point: a row of "StageHeroPresent".
class StageHeroPresent : public Object {
 public:
  explicit StageHeroPresent(Value config) : _config(std::move(config)) {}

  std::string getId() const { return _config["Id"].asText(); }
  const Value& getConfig() const { return _config; }
  std::string getPointId() const { return _config["Point"].asText(); }

  bool isReceived() const { return _isReceived; }
  void setReceived(bool isReceived) { _isReceived = isReceived; }

  // True if the map has still to tell the player that this hero is on offer.
  bool getIsFirstUnlock() const { return _isFirstUnlock; }
  void setIsFirstUnlock(bool isNews) { _isFirstUnlock = isNews; }
  // True if the map has still to tell the player that this hero can be taken.
  bool getIsFirstFinish() const { return _isFirstFinish; }
  void setIsFirstFinish(bool isNews) { _isFirstFinish = isNews; }

 private:
  Value _config;
  bool _isReceived = false, _isFirstUnlock = false, _isFirstFinish = false;
};
