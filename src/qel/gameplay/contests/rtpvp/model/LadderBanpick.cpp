#include "qel/gameplay/contests/rtpvp/model/LadderBanpick.h"

#include <algorithm>

#include "foundation/Lots.h"
#include "qel/base/config/ConfigReader.h"

LadderBanpick::LadderBanpick(const Value& heroes, std::string turn) : _turn(std::move(turn)) {
  for (const Value& id : heroes.items())
    if (ConfigReader::getRecordById("RTPKHeroBase", id.text())) _pool.push_back(id.asText());
}

void LadderBanpick::pickHero(const std::string& rid, const std::string& heroId) {
  if (std::ranges::count(_pool, heroId) > 0 && findPicker(heroId).empty()) _picks[rid].push_back(heroId);
}

void LadderBanpick::setPicks(const Value& picks) {
  _picks.clear();
  for (const auto& [rid, heroIds] : picks.entries())
    for (const Value& heroId : heroIds.items()) pickHero(rid, heroId.asText());
}

LadderBanpick::Heroes LadderBanpick::getPicksOf(const std::string& rid) const {
  const auto found = _picks.find(rid);
  return found == _picks.end() ? Heroes() : found->second;
}

std::string LadderBanpick::findPicker(const std::string& heroId) const {
  for (const auto& [rid, heroes] : _picks)
    if (std::ranges::count(heroes, heroId) > 0) return rid;
  return "";
}

std::string LadderBanpick::rollHero() const {
  Heroes free = _pool;
  std::erase_if(free, [this](const std::string& id) { return !findPicker(id).empty(); });
  return free.empty() ? "" : Lots::pick(free);
}
