/*
 * Holds one rank's player and figure, and merges partial data into them.
 */
#include "qel/gameplay/contests/pageant/model/BeautyPageantGuard.h"

#include "foundation/Format.h"
#include "qel/base/config/ConfigReader.h"

// The rank picks the first figure: rank 1 reads hero "H002". A non-empty id given to setModelId
// replaces it later.
BeautyPageantGuard::BeautyPageantGuard(int rank)
    : _rank(rank),
      _modelId(ConfigReader::getRecordById("HeroBase", StringFormat("H00{}", rank + 1))["BattleModel"].asText()) {}

void BeautyPageantGuard::synchronize(const Value& data) {
  if (data["rid"]) _rid = data["rid"].asText();
  if (data["nickname"]) _nickname = data["nickname"].asText();
  if (data["serverId"]) _serverId = data["serverId"].asText();
  if (data["serverName"]) _serverName = data["serverName"].asText();
  setWorshipCount(data["worshipCount"]);
}
