#include "qel/gameplay/clubs/clubWar/model/ClubWarModel.h"

void ClubWarModel::synchronize(const Value& data) {
  if (data["side"]) _ownSide = data["side"].asText();
  _endTime = data["endTime"].asInt(_endTime);
  for (const auto& [side, club] : data["clubs"].entries())
    _sides[side == ClubWarRules::kBlue] = {club["name"].asText(), club["icon"].asText()};
  if (const Value& map = data["map"]) {
    for (const auto& [side, points] : map["points"].entries())
      _sides[side == ClubWarRules::kBlue].points = points.asInt();
    _mark = map["mark"].asText();
    _forts.clear();
    for (const auto& [id, fort] : map["forts"].entries())
      _forts[id] = {fort["side"].asText(), static_cast<size_t>(fort["count"].asInt())};
  }
  if (const Value& own = data["own"])
    _own = {own["fortId"].asText(),        own["health"].asNumber(), own["deadUntil"].asInt(),
            own["nextActionTime"].asInt(), own["combat"].asInt(),    own["hasTeam"].isOn()};
}

const ClubWarModel::Fort& ClubWarModel::getFort(std::string_view fortId) const {
  static const Fort empty;
  const auto found = _forts.find(fortId);
  return found == _forts.end() ? empty : found->second;
}

bool ClubWarModel::isInReach(std::string_view fortId) const {
  return isKnown() && ClubWarRules::isInReach(
                          fortId, _ownSide, [this](std::string_view id) { return std::string_view(getFort(id).side); });
}
