#pragma once

#include <string>

#include "foundation/Ref.h"
#include "foundation/Value.h"
#include "qel/base/config/ConfigReader.h"

// A level of the bubble game.
class ProposalPoint : public Object {
 public:
  explicit ProposalPoint(const std::string& id) : _config(ConfigReader::requireRecordById("MiniProposePoint", id)) {}

  // Rows of "MiniProposeBattle".
  const Value& getWaveArray() const { return _config["WaveArray"]; }
  const Value& getLoveArray() const { return _config["LoveArray"]; }
  // In charm.
  int64_t getLoveWaveInterval() const { return _config["LoveWaveInterval"].asInt(); }
  // In seconds.
  double getRemoveTime() const { return _config["RemoveTime"].asNumber(); }
  double getTipRefreshInterval() const { return _config["TipRefreshInterval"].asNumber(); }
  std::string getHeroine() const { return _config["Heroine"].asText(); }

 private:
  Value _config;
};
