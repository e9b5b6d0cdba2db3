#pragma once

#include <string>

#include "foundation/Ref.h"
#include "foundation/Value.h"
#include "qel/base/config/ConfigReader.h"

// A level of the bubble game: a row of "MiniProposePoint".
class ProposalPoint : public Object {
 public:
  explicit ProposalPoint(const std::string& id) : _config(ConfigReader::requireRecordById("MiniProposePoint", id)) {}

  // Return the groups of bubbles, as ids of "MiniProposeBattle": the usual ones, and those for a full love, the few
  // seconds with more bubbles that the player earns with charm.
  const Value& getWaveArray() const { return _config["WaveArray"]; }
  const Value& getLoveArray() const { return _config["LoveArray"]; }
  // Returns how much charm it takes for each full love.
  int64_t getLoveWaveInterval() const { return _config["LoveWaveInterval"].asInt(); }
  // The following times are seconds.
  double getRemoveTime() const { return _config["RemoveTime"].asNumber(); }
  double getTipRefreshInterval() const { return _config["TipRefreshInterval"].asNumber(); }
  std::string getHeroine() const { return _config["Heroine"].asText(); }

 private:
  Value _config;
};
