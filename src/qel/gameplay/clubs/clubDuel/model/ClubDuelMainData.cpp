/*
 * Reads a match and its clubs from the server's data into `_sides`, which keeps the order of that
 * data. Lookups by club id go through `find`.
 */
#include "qel/gameplay/clubs/clubDuel/model/ClubDuelMainData.h"

#include <algorithm>

ClubDuelMainData::ClubDuelMainData(const Value& data)
    : _roundId(data["roundId"].asText()), _startTime(data["startTime"].asInt()), _endTime(data["endTime"].asInt()) {
  for (const Value& club : data["clubs"].items())
    _sides.push_back({club["clubId"].asText(), ClubDuelClubInfo(club["info"]), ClubDuelStar(club["star"]),
                      club["score"].asInt(), club["points"].asInt()});
}

std::vector<std::string> ClubDuelMainData::getClubIds() const {
  std::vector<std::string> ids;
  for (const Side& side : _sides) ids.push_back(side.clubId);
  return ids;
}

const ClubDuelMainData::Side& ClubDuelMainData::find(std::string_view clubId) const {
  // Static, because `find` and some getters return references that must outlive the call. An
  // unknown id thus yields empty texts and zeros.
  static const Side none;
  const auto found = std::ranges::find(_sides, clubId, &Side::clubId);
  return found == _sides.end() ? none : *found;
}
