/*
 * Merges partial data about the war into the state that the views read, so a push need only carry
 * what has changed.
 */
#include "qel/gameplay/clubs/clubWar/model/ClubWarModel.h"

void ClubWarModel::synchronize(const Value& data) {
  if (data["side"]) _ownSide = data["side"].asText();
  _endTime = data["endTime"].asInt(_endTime);
  // Has to run before the map is read: the assignment sets the side's points to 0, and the map
  // then fills them in.
  for (const auto& [side, club] : data["clubs"].entries())
    _sides[side == ClubWarRules::kBlue] = {club["name"].asText(), club["icon"].asText()};
  if (const Value& map = data["map"]) {
    _map = ClubWarMap::fromValue(map);
    for (const auto& [side, points] : _map.pointsBySide) _sides[side == ClubWarRules::kBlue].points = points;
  }
  if (const Value& own = data["own"]) _own = ClubWarOwn::fromValue(own);
}

const ClubWarFort& ClubWarModel::getFort(std::string_view fortId) const {
  // Stands in for an unknown id, so callers can read `side` or `defenders` unchecked. Static,
  // because a reference to it is returned.
  static const ClubWarFort empty;
  const auto found = _map.forts.find(fortId);
  return found == _map.forts.end() ? empty : found->second;
}

bool ClubWarModel::isInReach(std::string_view fortId) const {
  return isKnown() && ClubWarRules::isInReach(
                          fortId, _ownSide, [this](std::string_view id) { return std::string_view(getFort(id).side); });
}
