#include "server/features/clubs/club/town/TownClubs.h"

#include <algorithm>

#include "database/DataReader.h"
#include "foundation/Lots.h"
#include "server/core/GameServer.h"
#include "server/features/clubs/club/ClubAnswers.h"
#include "server/features/clubs/club/ClubPoints.h"
#include "server/features/clubs/club/Clubs.h"
#include "server/features/clubs/club/door/ClubDoor.h"
#include "server/player/Players.h"
#include "server/world/Calendar.h"
#include "server/world/Count.h"
#include "server/world/Townsfolk.h"

namespace {

constexpr int64_t kSecondsADay = 86400, kMostDaysBooked = 14, kAnswerSeconds = 3;
constexpr size_t kAnswersToRecruitLine = 3;
constexpr int64_t kInviteSeconds = 60;
constexpr int kApplyOperation = 42006, kAnswerInvitationOperation = 42008, kAcceptOperation = 42013,
              kInviteOperation = 42019, kPositionOperation = 42020;

const Value& readTownClubs() {
  return DataReader::requireDataByNameIdAndKey("DataFile", "server/townClubs", "Content");
}

// The strongest of the townsfolk leads their club, with two deputies and three elites.
ClubPosition getPositionOfSeat(size_t seat) {
  if (seat == 0) return ClubPosition::kProprieter;
  return seat <= 2 ? ClubPosition::kDeputyProprieter : seat <= 5 ? ClubPosition::kElite : ClubPosition::kMember;
}

// Sets the time of the last `count` lines in the club's log.
void backdateHappenings(Record& club, size_t count, int64_t time) {
  const Value log = club["log"];
  Value dated = Value::list();
  for (Value happening : log.items())
    dated.add(dated.size() + count < log.size() ? happening : happening.set("time", time));
  club.set("log", dated);
}

void furnishTownClub(Record& club, const Value& plan) {
  Clubs::rename(club, club["name"].asText());
  for (const char* key : {"icon", "slogan", "threshold", "manifesto", "welcomeIndex", "recommended"})
    club.set(key, plan[key]);
  const int level = plan["level"].asInt32();
  for (const auto& [id, point] : DataReader::getDataTable("ClubTechnologyPoint").entries())
    ClubPoints::set(club, id, {.level = id == ClubRules::kLevelPoint ? level : 1 + level / 3});
  const int64_t lastWeek = Calendar::now(club.getServer(), "Week").run - 1;
  Value members = club["members"];
  size_t seat = 0;
  for (const std::string& rid : Clubs::getMembers(club)) {
    Random random = Townsfolk::getRandom(rid, "clubPast");
    const int64_t weekly = 10 * random.random(4, 20);
    members.edit(rid).set("position", getPositionOfSeat(seat++)).set("week", lastWeek).set("weekCon", weekly);
    members.edit(rid).set("contribution", weekly + 10 * level * random.random(2, 12));
  }
  club.set("members", members);
  const std::string founder = Clubs::getPresident(club);
  Clubs::noteHappening(club, "Founded", founder);
  backdateHappenings(club, 1, club.get({"members", founder, "joinTime"}).asInt());
}

// Returns the point to which townsfolk donate: the recommended one, or else the first that can still rise.
std::string choosePoint(const Record& club) {
  std::vector<std::string> ids = DataReader::getKeysOfTable("ClubTechnologyPoint");
  if (club["recommended"]) ids.insert(ids.begin(), club["recommended"].asText());
  const auto open = std::ranges::find_if(ids, [&](const std::string& id) { return !ClubPoints::isAtTop(club, id); });
  return open == ids.end() ? ids.front() : *open;
}

int64_t bookDonations(Record& club, int64_t day, int64_t time) {
  int64_t exp = 0;
  for (const std::string& rid : TownClubs::getTownsfolk(club)) {
    Random random = Townsfolk::getRandom(rid, "donation", day);
    if (random.random(5) == 1 || club.get({"members", rid, "joinTime"}).asInt() > time) continue;
    const int64_t given = 10 * random.random(2);
    Clubs::contribute(club, rid, given, time);
    exp += given;
  }
  if (exp > 0) ClubPoints::raise(club, choosePoint(club), exp);
  return exp;
}

// Draws townsfolk without a club who meet this club's limits and haven't applied to it yet.
std::vector<std::string> drawApplicants(const Record& club, size_t count) {
  std::vector<std::string> free = TownClubs::getFreeTownsfolk(club.getServer()), drawn;
  const Value rule = club["threshold"];
  while (!free.empty() && drawn.size() < count) {
    const auto one = free.begin() + Random::shared().random(static_cast<int64_t>(free.size())) - 1;
    const int64_t combat = rule["combat"].isOn() ? Players::describe(club.getServer(), *one)["combat"].asInt() : 0;
    if (!ClubDoor::hasApplied(club, *one) && ClubRules::meetsLimits(rule, Townsfolk::find(*one)->level, combat))
      drawn.push_back(*one);
    free.erase(one);
  }
  return drawn;
}

void sendApplicants(const Record& club, size_t count) {
  int64_t seconds = 0;
  for (const std::string& rid : drawApplicants(club, count))
    Townsfolk::askLater(club.getServer(), rid, seconds += kAnswerSeconds, kApplyOperation,
                        Value::map({{"clubId", club.getId()}}));
}

bool isLedByTownsfolk(const Record& club) { return Townsfolk::isOne(Clubs::getPresident(club)); }

// People who have contributed more than one of the elites become elites themselves, while there is a seat.
void promotePeople(const Record& club) {
  const auto getTotal = [&](const std::string& rid) { return Clubs::getContribution(club, rid).total; };
  int64_t least = INT64_MAX;
  std::vector<std::string> people;
  for (const std::string& rid : Clubs::getMembers(club)) {
    const ClubPosition position = Clubs::getPosition(club, rid);
    if (position == ClubPosition::kElite) least = std::min(least, getTotal(rid));
    if (position == ClubPosition::kMember && !Townsfolk::isOne(rid)) people.push_back(rid);
  }
  for (const std::string& rid : people)
    if (getTotal(rid) > least)
      Townsfolk::askLater(club.getServer(), Clubs::getPresident(club), kAnswerSeconds, kPositionOperation,
                          Value::map({{"rid", rid}, {"position", ClubPosition::kElite}}));
}

}  // namespace

void TownClubs::open(GameServer& server) {
  const Ref<Record> town = server.getStore().findOrMake("town", "clubsOpened");
  if (town->getData().has("time")) return;
  town->set("time", server.now());
  for (const Ref<Record>& club : Townsfolk::getClubs(server))
    furnishTownClub(*club, readTownClubs()["clubs"][club->getId()]);
}

void TownClubs::fillBoard(Board& board) {
  GameServer& server = board.getServer();
  if (!board.needsFilling()) return;
  open(server);
  for (const Ref<Record>& club : Townsfolk::getClubs(server))
    if (!(*club)["members"].empty()) Clubs::recountCombat(*club);
}

void TownClubs::seatVeteran(Record& veteran) {
  GameServer& server = veteran.getServer();
  const Value& plan = readTownClubs()["veteran"];
  const Ref<Record> club = Clubs::find(server, plan["clubId"].asText());
  if (!club || Clubs::isFull(*club) || Clubs::of(veteran) || !Townsfolk::isOne(Clubs::getPresident(*club))) return;
  catchUp(*club);
  Clubs::admit(*club, veteran);
  Clubs::setPosition(*club, veteran.getId(), ClubPosition::kProprieter);
  const int64_t joinedAt = server.now() - plan["days"].asInt() * kSecondsADay;
  club->set({"members", veteran.getId(), "joinTime"}, joinedAt);
  veteran.set("playerClub.lastJoinTime", joinedAt);
  backdateHappenings(*club, 2, joinedAt);
  Clubs::contribute(*club, veteran.getId(), plan["contribution"].asInt(), joinedAt);
  ClubPoints::set(*club, ClubRules::kLevelPoint, {Clubs::getLevel(*club), plan["exp"].asInt()});

  const std::vector<std::string> free = getFreeTownsfolk(server);
  for (size_t i = 0; i < plan["applicants"].asNumber() && 2 * i < free.size(); ++i)
    ClubDoor::apply(*club, free[2 * i], server.now() - static_cast<int64_t>(i + 1) * 1700);
}

void TownClubs::catchUp(Record& club) {
  GameServer& server = club.getServer();
  const int64_t today = Calendar::now(server, "Day").run;
  const Value booked = club["townDay"];
  if (booked == today) return;
  club.set("townDay", today);
  const int levelBefore = Clubs::getLevel(club);
  const int64_t first = std::max(booked.asInt(today - 1) + 1, today - kMostDaysBooked + 1);
  for (int64_t day = first; day < today; ++day) bookDonations(club, day, server.now() - (today - day) * kSecondsADay);
  Count(club, "ClubDonated").use(bookDonations(club, today, server.now()));
  if (Clubs::getLevel(club) != levelBefore) ClubAnswers::tellOthers(club, {}, ClubPush::kRedPoint);
  if (isLedByTownsfolk(club))
    promotePeople(club);
  else if (booked)
    sendApplicants(club, 1);
}

void TownClubs::inviteSeeker(const Record& player) {
  GameServer& server = player.getServer();
  if (!ClubDoor::getInvitingClubs(server, player.getId()).empty()) return;
  open(server);
  std::vector<Ref<Record>> clubs = Townsfolk::getClubs(server);
  std::erase_if(clubs, [&](const Ref<Record>& club) {
    const Value rule = (*club)["threshold"];
    return !isLedByTownsfolk(*club) || Clubs::isFull(*club) || rule["type"] == ClubAuditType::kClose ||
           !ClubRules::meetsLimits(rule, player["level"].asInt(), player["combat"].asInt());
  });
  if (!clubs.empty())
    Townsfolk::askLater(server, Clubs::getPresident(*Lots::pick(clubs)), kInviteSeconds, kInviteOperation,
                        Value::map({{"rids", Value::list({player.getId()})}}));
}

void TownClubs::answerApplication(const Record& club, const std::string& rid) {
  if (const std::string president = Clubs::getPresident(club); Townsfolk::isOne(president))
    Townsfolk::askLater(club.getServer(), president, kAnswerSeconds, kAcceptOperation, Value::map({{"rid", rid}}));
}

void TownClubs::answerInvitation(const Record& club, const std::string& rid) {
  if (Townsfolk::isOne(rid))
    Townsfolk::askLater(club.getServer(), rid, kAnswerSeconds, kAnswerInvitationOperation,
                        Value::map({{"clubId", club.getId()}, {"agree", true}}));
}

void TownClubs::answerRecruitLine(const Record& club) { sendApplicants(club, kAnswersToRecruitLine); }

std::vector<std::string> TownClubs::getTownsfolk(const Record& club) {
  std::vector<std::string> rids = Clubs::getMembers(club);
  std::erase_if(rids, [](const std::string& rid) { return !Townsfolk::isOne(rid); });
  return rids;
}

// Returns the townsfolk who are in no club. Most are still in the club in which they began, and its record tells that
// at less cost than their own.
std::vector<std::string> TownClubs::getFreeTownsfolk(GameServer& server) {
  Value seats;
  for (const Ref<Record>& club : Townsfolk::getClubs(server)) seats.set(club->getId(), (*club)["members"]);
  std::vector<std::string> rids;
  for (const Townsfolk::Townsman& townsman : Townsfolk::getAll())
    if (!seats[townsman.clubId].has(townsman.rid) && Clubs::findClubIdOf(server, townsman.rid).empty())
      rids.push_back(townsman.rid);
  return rids;
}
