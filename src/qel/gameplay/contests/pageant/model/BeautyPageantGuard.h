#pragma once

#include <string>

#include "foundation/Value.h"

// One of the guards of the throne: a rank there, and the player who holds it. If the rank is emptied, the old player's
// data stay, and only `isOccupied` tells.
class BeautyPageantGuard {
 public:
  explicit BeautyPageantGuard(int rank);
  // Takes over the data. Fields that are missing stay as they were.
  void synchronize(const Value& data);

  int getRank() const { return _rank; }
  const std::string& getRid() const { return _rid; }
  const std::string& getNickname() const { return _nickname; }
  const std::string& getServerId() const { return _serverId; }
  const std::string& getServerName() const { return _serverName; }
  const std::string& getModelId() const { return _modelId; }
  int64_t getWorshipCount() const { return _worshipCount; }
  bool isOccupied() const { return _isOccupied; }

  void setOccupied(bool isOccupied) { _isOccupied = isOccupied; }
  void setWorshipCount(const Value& count) { _worshipCount = count.asInt(_worshipCount); }
  void setModelId(std::string_view modelId) {
    if (!modelId.empty()) _modelId = modelId;
  }

 private:
  int _rank;
  std::string _rid, _nickname, _serverId, _serverName, _modelId;
  int64_t _worshipCount = 0;
  bool _isOccupied = false;
};
