/*
 * Merges two kinds of server data into one club, the club's own and the player's part of it, and
 * joins the donation progress with the config table when the points are asked for.
 */
#include "qel/gameplay/clubs/club/model/Club.h"

#include "qel/base/config/ConfigReader.h"

void Club::synchronize(const Value& data) {
  if (!data.has("clubId")) return;
  // Clears the old club before the new id is set, or fields missing from the new data would keep
  // the old club's values. An empty id, after quitting, comes through here too.
  if (!_info.getClubId().empty() && data["clubId"] != _info.getClubId()) leave();
  _info.setClubId(data["clubId"].asText());
  _info.sync(data);
  if (data.has("hasNewApply")) _info.setHasNewApply(data["hasNewApply"].isOn());
  if (data.has("welcomeIndex")) _info.setWelcome(data["welcomeIndex"].asInt32(), data["welcomeText"].asText());
  if (data.has("points")) _points = data["points"];
  std::vector<ClubCard> invitations;
  for (const Value& row : data["invitations"].items()) invitations.emplace_back(row);
  _info.setInvitations(std::move(invitations));
}

void Club::synchronizePlayer(const Value& playerClub) {
  _info.sync(playerClub);
  _donationsLeft = playerClub["donationsLeft"].asInt32(_donationsLeft);
  const Value& practice = playerClub["practice"];
  _practice.setDailyGiveTimes(practice["gives"].asInt32(_practice.getDailyGiveTimes()));
  if (practice.has("marks")) _practice.setStarPlayer(practice["marks"]);
}

// The donations and boosts of the day stay as they are, since they count what the player did, not
// the club.
void Club::leave() {
  _info.forgetClub();
  _points = {};
  _practice.setSpots({});
  _practice.setStarPlayer({});
}

std::vector<ClubTechPoint> Club::getTechPoints() const {
  std::vector<ClubTechPoint> points;
  for (const auto& [id, row] : ConfigReader::getDataTable("ClubTechnologyPoint").entries())
    points.emplace_back(row, _points[id]);
  return points;
}
