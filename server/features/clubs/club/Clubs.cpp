/*
 * Keeps the club records, the claims on club names, the club board and each player's `playerClub`
 * in step with one another. Requests come in through `require`, which brings the club up to date
 * before anyone acts on it. `admit` and `release` change the club's member list and the player's
 * record together, then run the hooks through which other features follow. The board score is the
 * sum of the combat stored with the members, so code that changes either has to end in
 * `updateClubScore`. A club ends when `release` takes out its last member.
 */
#include "server/features/clubs/club/Clubs.h"

#include <algorithm>

#include "database/DataReader.h"
#include "server/core/Call.h"
#include "server/features/clubs/club/ClubPoints.h"
#include "server/features/clubs/club/Succession.h"
#include "server/features/clubs/club/town/TownClubs.h"
#include "server/player/Players.h"
#include "server/world/Calendar.h"
#include "server/world/Townsfolk.h"

namespace {

constexpr size_t kKeptHappenings = 30;

// Returns the record that says which club has the name. Capitals make no difference.
Ref<Record> findClubName(GameServer& server, std::string name) {
  // Only the letters A to Z are folded, so "Oak" and "OAK" share one claim, while capitals of
  // other alphabets stay distinct.
  for (char& letter : name)
    if (letter >= 'A' && letter <= 'Z') letter = static_cast<char>(letter - 'A' + 'a');
  return server.getStore().findOrMake("clubName", name);
}

void updateClubScore(const Record& club) {
  int64_t combat = 0;
  const Value members = club["members"];
  for (const auto& [rid, member] : members.entries()) combat += member["combat"].asInt();
  Clubs::getBoard(club.getServer()).set(club.getId(), {.score = combat});
}

void dissolveClub(Record& club) {
  // The hooks run first because they still need the club's data, and the name has to be read
  // before the record is cleared, or its claim would stay behind.
  Clubs::kDissolved.runAll(club);
  findClubName(club.getServer(), club["name"].asText())->clear();
  Clubs::getBoard(club.getServer()).remove(club.getId());
  club.clear();
}

Clubs::Contribution readContribution(const Value& member, int64_t week) {
  // The stored weekly sums belong to the week in `week` and are shifted on reading. With 50 stored
  // for week 7, week 8 reads 0 for this week and 50 for the last, and week 9 reads 0 for both.
  const int64_t weeksAgo = week - member["week"].asInt(), latest = member["weekCon"].asInt();
  const int64_t total = member["contribution"].asInt();
  if (weeksAgo <= 0) return {total, latest, member["lastWeekCon"].asInt()};
  return {total, 0, weeksAgo == 1 ? latest : 0};
}

}  // namespace

Ref<Record> Clubs::find(GameServer& server, const std::string& clubId) {
  if (clubId.empty()) return {};
  TownClubs::open(server);
  const Ref<Record> club = server.getStore().find("club", clubId);
  // Dissolving clears the record but leaves it in the store, so a record without `members` counts
  // as no club.
  return club && club->getData().has("members") ? club : Ref<Record>();
}

Ref<Record> Clubs::of(const Record& player) { return find(player.getServer(), Players::getClubId(player)); }

Ref<Record> Clubs::require(Record& player) {
  const Ref<Record> club = of(player);
  Parameters::require(!club.empty(), GS_CLUB_NOT_IN_ONE);
  TownClubs::catchUp(*club);
  Succession::noteVisit(*club, player);
  return club;
}

Ref<Record> Clubs::require(Record& player, ClubRight right) {
  // The visit is noted before the right is checked, so a member whom it has just made president
  // already acts with the new position.
  const Ref<Record> club = require(player);
  Parameters::require(ClubRules::may(getPosition(*club, player.getId()), right), GS_CLUB_NO_RIGHT);
  return club;
}

std::string Clubs::findClubIdOf(GameServer& server, const std::string& rid) {
  constexpr std::string_view kKeys[] = {"nickname", "playerClub"};
  // The nickname is read along with the club to tell a player without a club from one without a
  // record. Only in the second case does the townsman's own data decide.
  const Value player = server.getStore().glance("player", rid, kKeys);
  const Townsfolk::Townsman* townsman = Townsfolk::find(rid);
  return player.empty() && townsman ? townsman->clubId : player["playerClub"]["clubId"].asText();
}

std::vector<std::string> Clubs::getMembers(const Record& club) {
  std::vector<std::string> rids;
  const Value members = club["members"];
  for (const auto& [rid, member] : members.entries()) rids.push_back(rid);
  return rids;
}

ClubPosition Clubs::getPosition(const Record& club, const std::string& rid) {
  return static_cast<ClubPosition>(club.get({"members", rid, "position"}).asInt32());
}

std::string Clubs::getPresident(const Record& club) {
  const Value members = club["members"];
  for (const auto& [rid, member] : members.entries())
    if (member["position"] == ClubPosition::kProprieter) return rid;
  return {};
}

int Clubs::countAt(const Record& club, ClubPosition position) {
  const Value members = club["members"];
  return static_cast<int>(std::ranges::count_if(
      members.entries(), [&](const Value::Entry& member) { return member.value["position"] == position; }));
}

bool Clubs::isFull(const Record& club) {
  // A club that has more members than the configured number also counts as full.
  return std::cmp_greater_equal(club["members"].size(), DataReader::getConfigValue("Club_MemberNumber").asInt());
}

Board Clubs::getBoard(GameServer& server) { return Board(server, kBoardType); }

void Clubs::push(const Record& club, int pushId, const Value& fields) {
  for (const std::string& rid : getMembers(club))
    if (club.getServer().hears(rid)) club.getServer().push(rid, pushId, fields);
}

Ref<Record> Clubs::found(Record& president, const std::string& name, const std::string& icon) {
  GameServer& server = president.getServer();
  TownClubs::open(server);
  const int64_t number = server.getStore().findOrMake("counter", "clubs")->add("count", 1);
  const Ref<Record> club = server.getStore().findOrMake("club", "club_" + std::to_string(number));
  // The name comes before `admit`, which copies it into the president's record.
  rename(*club, name);
  club->set("icon", icon);
  club->set("foundTime", server.now());
  club->set("threshold", Value::map({{"type", ClubAuditType::kLimitCondition}, {"level", 0}, {"combat", 0}}));
  ClubPoints::set(*club, ClubRules::kLevelPoint, {});
  admit(*club, president, ClubPosition::kProprieter);
  return club;
}

void Clubs::rename(Record& club, const std::string& name) {
  GameServer& server = club.getServer();
  const Ref<Record> claim = findClubName(server, name);
  // A claim that the club itself holds is no obstacle, so a name can change just its capitals.
  Parameters::require((*claim)["clubId"].isNothing() || (*claim)["clubId"] == club.getId(), GS_CLUB_NAME_TAKEN);
  const std::string before = club["name"].asText();
  // From "Oak" to "OAK" the old and the new claim are the same record, which must not be cleared.
  // For another name the old claim is freed for other clubs.
  if (const Ref<Record> old = findClubName(server, before); old != claim && !old->getData().empty()) old->clear();
  claim->set("clubId", club.getId());
  if (name == before) return;
  club.set("name", name);
  // Townsfolk whose records aren't made yet will read the name from the club.
  for (const std::string& rid : getMembers(club))
    if (const Ref<Record> member = server.getStore().find("player", rid)) member->set("playerClub.name", name);
}

void Clubs::admit(Record& club, Record& player, ClubPosition position) {
  // Both checks come before the first write, so a refusal leaves the club and the player as they
  // were.
  Parameters::require(Players::getClubId(player).empty(), GS_CLUB_IN_ONE_ALREADY);
  Parameters::require(!isFull(club), GS_CLUB_FULL);
  const int64_t now = club.getServer().now();
  club.set({"members", player.getId()}, Value::map({{"position", position}, {"joinTime", now}}));
  // Goes through `setCombat` so that the board counts the new member at once.
  setCombat(club, player.getId(), player["combat"].asInt());
  player.set("playerClub.clubId", club.getId());
  player.set("playerClub.name", club["name"]);
  player.set("playerClub.lastJoinTime", now);
  player.add("playerClub.joinedClubCount", 1);
  noteHappening(club, position == ClubPosition::kProprieter ? "Founded" : "Joined", player.getId());
  kJoined.runAll(player, club);
}

void Clubs::release(Record& club, Record& player) {
  club.erase({"members", player.getId()});
  player.set("playerClub.clubId", "");
  player.set("playerClub.name", "");
  // By now neither record links the player to the club, so the hooks get the club as an argument.
  // They run before a possible dissolution, while its other data can still be read.
  kLeft.runAll(player, club);
  if (club["members"].empty())
    dissolveClub(club);
  else
    updateClubScore(club);
}

void Clubs::setPosition(Record& club, const std::string& rid, ClubPosition position) {
  // The old president is found by position, so the demotion has to come before the new position is
  // written. Otherwise two members would hold it and the search could hit the wrong one.
  if (position == ClubPosition::kProprieter)
    club.set({"members", getPresident(club), "position"}, ClubPosition::kMember);
  club.set({"members", rid, "position"}, position);
  noteHappening(club, "Position", rid, position);
}

void Clubs::setCombat(Record& club, const std::string& rid, int64_t combat) {
  club.update({"members", rid, "combat"}, combat);
  updateClubScore(club);
}

void Clubs::recountCombat(Record& club) {
  // Edits a copy and stores it once, so the score is summed a single time and not once per member.
  Value members = club["members"];
  for (const std::string& rid : getMembers(club))
    members.edit(rid).set("combat", Players::describe(club.getServer(), rid)["combat"].asInt());
  club.set("members", members);
  updateClubScore(club);
}

Clubs::Contribution Clubs::getContribution(const Record& club, const std::string& rid) {
  return readContribution(club.get({"members", rid}), Calendar::now(club.getServer(), "Week").run);
}

void Clubs::contribute(Record& club, const std::string& rid, int64_t amount, int64_t time) {
  Value member = club.get({"members", rid});
  // A contribution dated before the stored week counts towards the stored one. With week 8 stored,
  // one from week 7 is added to week 8, and the newer sums aren't overwritten.
  const int64_t week = std::max<int64_t>(Calendar::at("Week", time).run, member["week"].asInt());
  // Shifts the old sums to the right week before adding. With 50 stored for week 7, a contribution
  // of 20 in week 8 stores 20 as `weekCon` and 50 as `lastWeekCon`.
  const Contribution before = readContribution(member, week);
  member.set("contribution", before.total + amount).set("week", week);
  member.set("weekCon", before.thisWeek + amount).set("lastWeekCon", before.lastWeek);
  club.set({"members", rid}, member);
}

void Clubs::noteHappening(Record& club, std::string_view kind, const std::string& rid, const Value& value) {
  GameServer& server = club.getServer();
  Value happening = Value::map({{"kind", kind}, {"name", getNickname(server, rid)}, {"time", server.now()}});
  if (value) happening.set("value", value);
  Value log = club["log"];
  log.add(happening);
  // Each call adds one entry, so dropping the oldest one is enough to keep the limit.
  if (log.size() > kKeptHappenings) log.eraseAt(0);
  club.set("log", log);
}

std::string Clubs::getNickname(GameServer& server, const std::string& rid) {
  if (const Townsfolk::Townsman* townsman = Townsfolk::find(rid)) return townsman->nickname;
  // Happenings without a player, such as a new club level, pass an empty rid and get an empty
  // name.
  return rid.empty() ? "" : Players::describe(server, rid)["nickname"].asText();
}
