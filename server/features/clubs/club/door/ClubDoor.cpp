#include "server/features/clubs/club/door/ClubDoor.h"

#include <algorithm>

#include "database/DataReader.h"
#include "server/core/Call.h"
#include "server/features/clubs/club/Clubs.h"
#include "server/features/clubs/club/town/TownClubs.h"
#include "server/player/Conditions.h"
#include "server/player/Players.h"
#include "server/world/Townsfolk.h"

namespace {

constexpr size_t kRememberedSeekers = 30;

// Returns the record of a player who looks for a club: {applications, invitations}, each club id to time.
Ref<Record> findSeeker(GameServer& server, const std::string& rid) {
  return server.getStore().findOrMake("clubSeeker", rid);
}

bool isStillValid(const GameServer& server, const Value& since) {
  return since && server.now() < since.asInt() + DataReader::getConfigValue("Club_Apply_Days").asInt() * 86400;
}

void dropLapsed(Record& owner, std::string_view key) {
  const Value all = owner[key];
  for (const auto& [id, since] : all.entries())
    if (!isStillValid(owner.getServer(), since)) owner.erase({key, id});
}

int64_t countOpenApplications(GameServer& server, const std::string& rid) {
  const Value all = (*findSeeker(server, rid))["applications"];
  return std::ranges::count_if(all.entries(), [&](const Value::Entry& entry) {
    const Ref<Record> club = Clubs::find(server, entry.key);
    return club && ClubDoor::hasApplied(*club, rid);
  });
}

}  // namespace

std::vector<ClubDoor::Application> ClubDoor::getApplicants(const Record& club) {
  std::vector<Application> applicants;
  const Value all = club["applications"];
  for (const auto& [rid, since] : all.entries())
    if (isStillValid(club.getServer(), since)) applicants.push_back({rid, since.asInt()});
  std::ranges::reverse(applicants);
  std::ranges::stable_sort(applicants, std::greater(), &Application::time);
  return applicants;
}

bool ClubDoor::hasApplied(const Record& club, const std::string& rid) {
  return isStillValid(club.getServer(), club.get({"applications", rid}));
}

void ClubDoor::apply(Record& club, const std::string& rid, int64_t time) {
  GameServer& server = club.getServer();
  const Ref<Record> seeker = findSeeker(server, rid);
  dropLapsed(club, "applications");
  dropLapsed(*seeker, "applications");
  Parameters::require(countOpenApplications(server, rid) < DataReader::getConfigValue("Club_Apply_Most").asInt(),
                      GS_CLUB_APPLIED_TOO_OFTEN);
  Parameters::require(
      std::cmp_less(club["applications"].size(), DataReader::getConfigValue("Club_Applicants_Most").asInt()),
      GS_CLUB_TOO_MANY_APPLICANTS);
  club.set({"applications", rid}, time);
  seeker->set({"applications", club.getId()}, time);
}

void ClubDoor::withdraw(Record& club, const std::string& rid) {
  club.erase({"applications", rid});
  findSeeker(club.getServer(), rid)->erase({"applications", club.getId()});
}

std::vector<Ref<Record>> ClubDoor::getInvitingClubs(GameServer& server, const std::string& rid) {
  std::vector<Ref<Record>> clubs;
  const Value all = (*findSeeker(server, rid))["invitations"];
  for (const auto& [clubId, since] : all.entries())
    if (Ref<Record> club = Clubs::find(server, clubId); club && isStillValid(server, since)) clubs.push_back(club);
  return clubs;
}

bool ClubDoor::isInvited(const Record& club, const std::string& rid) {
  return isStillValid(club.getServer(), findSeeker(club.getServer(), rid)->get({"invitations", club.getId()}));
}

void ClubDoor::invite(const Record& club, const std::string& rid) {
  const Ref<Record> seeker = findSeeker(club.getServer(), rid);
  dropLapsed(*seeker, "invitations");
  seeker->set({"invitations", club.getId()}, club.getServer().now());
}

void ClubDoor::dropInvitation(const Record& club, const std::string& rid) {
  findSeeker(club.getServer(), rid)->erase({"invitations", club.getId()});
}

std::vector<Ref<Record>> ClubDoor::dropAllOf(GameServer& server, const std::string& rid) {
  std::vector<Ref<Record>> clubs;
  const Ref<Record> seeker = findSeeker(server, rid);
  const Value applications = (*seeker)["applications"];
  for (const auto& [clubId, since] : applications.entries())
    if (const Ref<Record> club = Clubs::find(server, clubId)) clubs.push_back(club);
  for (const Ref<Record>& club : clubs) club->erase({"applications", rid});
  seeker->erase("applications");
  seeker->erase("invitations");
  return clubs;
}

std::vector<std::string> ClubDoor::getPlayersWithoutClub(GameServer& server) {
  std::vector<std::string> rids = TownClubs::getFreeTownsfolk(server);
  const Value seen = server.getStore().findOrMake("town", "clubSeekers")->get("rids");
  for (const auto& [rid, time] : seen.entries())
    if (!server.isOnline(rid) && Clubs::findClubIdOf(server, rid).empty()) rids.push_back(rid);
  for (const std::string& rid : server.getOnlinePlayers()) {
    const Ref<Record> player = server.findPlayer(rid);
    if (Players::getClubId(*player).empty() && Conditions::isUnlocked(*player, "Club_System")) rids.push_back(rid);
  }
  return rids;
}

void ClubDoor::rememberSeeker(Record& player) {
  GameServer& server = player.getServer();
  if (Townsfolk::isOne(player.getId()) || !Players::getClubId(player).empty()) return;
  if (!Conditions::isUnlocked(player, "Club_System")) return;
  const Ref<Record> town = server.getStore().findOrMake("town", "clubSeekers");
  Value rids = (*town)["rids"];
  rids.erase(player.getId());
  rids.set(player.getId(), server.now());
  if (rids.size() > kRememberedSeekers) rids.erase(std::string(rids.entries().front().key));
  town->set("rids", rids);
  TownClubs::inviteSeeker(player);
}
