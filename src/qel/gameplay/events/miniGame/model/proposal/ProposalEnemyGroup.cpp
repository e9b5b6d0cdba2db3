#include "qel/gameplay/events/miniGame/model/proposal/ProposalEnemyGroup.h"

#include <algorithm>

#include "foundation/Lots.h"
#include "foundation/Random.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/gameplay/events/miniGame/model/proposal/ProposalConfig.h"

ProposalEnemyGroup::ProposalEnemyGroup(const std::string& groupId)
    : _config(ConfigReader::requireRecordById("MiniProposeBattle", groupId)) {
  if (getEnemyType() != ProposalEnemyAppearType::randomGroup) append(_config["Array"]);
}

void ProposalEnemyGroup::append(const Value& ids) {
  for (const Value& id : ids.items()) _list.push_back(id.asText());
}

void ProposalEnemyGroup::rCreateEnemyQueue(std::string_view type, const Value& queue) {
  if (type.empty()) type = getEnemyType();
  if (type == ProposalEnemyAppearType::random) {
    const Value& ids = queue ? queue : _config["Array"];
    if (_list.empty()) append(ids);
    shuffle(ids.size());
  } else if (type == ProposalEnemyAppearType::randomGroup) {
    _config = ConfigReader::requireRecordById("MiniProposeBattle", Lots::pick(_config["EnemyWave"].items()).asText());
    append(_config["Array"]);
  }
}

// Swaps bubbles at random. The last one keeps its place.
void ProposalEnemyGroup::shuffle(size_t count) {
  for (size_t place = 1; place < count; ++place) {
    const auto other = static_cast<size_t>(Random::shared().random(static_cast<int64_t>(count)));
    if (other < count && std::max(place, other) <= _list.size()) std::swap(_list[place - 1], _list[other - 1]);
  }
}

std::string ProposalEnemyGroup::getEnemyIdByIndex(size_t index) const {
  if (_list.empty()) return {};
  return _list[index >= 1 && index <= _list.size() ? index - 1 : 0];
}

double ProposalEnemyGroup::drawSeconds(const Value& boundsMs) {
  return static_cast<double>(Random::shared().random(boundsMs[0].asInt(), boundsMs[1].asInt())) / 1000;
}
