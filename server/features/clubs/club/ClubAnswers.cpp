#include "server/features/clubs/club/ClubAnswers.h"

#include <algorithm>

#include "database/DataReader.h"
#include "server/core/GameServer.h"
#include "server/features/clubs/club/Clubs.h"
#include "server/features/clubs/club/door/ClubDoor.h"
#include "server/features/social/friend/Friends.h"
#include "server/player/PlayerCard.h"
#include "server/player/Players.h"
#include "server/world/Count.h"

namespace {

constexpr size_t kShownHeroes = 6;

// Returns the player's heroes with the highest levels.
Value describeBestHeroes(const Record& player) {
  const Value all = player["develop"]["heroes"];
  std::vector<Value::Entry> heroes(all.entries().begin(), all.entries().end());
  std::ranges::stable_sort(heroes, std::greater(),
                           [](const Value::Entry& hero) { return hero.value["level"].asInt(); });
  heroes.resize(std::min(heroes.size(), kShownHeroes));
  Value list = Value::list();
  for (const auto& [id, hero] : heroes) list.add(PlayerCard::describeHero(id, hero));
  return list;
}

}  // namespace

Value ClubAnswers::describeBriefly(Record& club, const std::string& rid) {
  const ClubPosition position = Clubs::getPosition(club, rid);
  return Value::map({
      {"clubId", club.getId()},
      {"clubName", club["name"]},
      {"level", club["level"]},
      {"headImg", club["icon"]},
      {"announce", club["slogan"].asText()},
      {"manifesto", club["manifesto"].asText()},
      {"presidentName", Clubs::getNickname(club.getServer(), Clubs::getPresident(club))},
      {"position", position},
      {"playerCount", club["members"].size()},
      {"normalCount", Clubs::countAt(club, ClubPosition::kMember)},
      {"eliteCount", Clubs::countAt(club, ClubPosition::kElite)},
      {"dProprieterCount", Clubs::countAt(club, ClubPosition::kDeputyProprieter)},
      {"threshold", club["threshold"]},
      {"hasNewApply", ClubRules::may(position, ClubRight::kRecruit) && !ClubDoor::getApplicants(club).empty()},
      {"lastRecruitTime", club["lastRecruitTime"].asInt()},
      {"welcomeIndex", club["welcomeIndex"].asInt(1)},
      {"welcomeText", club["welcomeText"].asText()},
      {"sendMailCount", Count(club, "ClubMail").getUsed()},
      {"todayKickCount", Count(club, "ClubKick").getUsed()},
  });
}

Value ClubAnswers::describe(Record& club, const Record& member) {
  Value answer = describeBriefly(club, member.getId());
  const Value history = describeHistory(member);
  for (const auto& [key, value] : history.entries()) answer.set(key, value);
  answer.set("rank", Clubs::getBoard(club.getServer()).getPlace(club.getId()));
  answer.set("points", club["points"]);
  Value& donation = answer.edit("clubDonation");
  donation.set("todayDonation", Count(club, "ClubDonated").getUsed());
  if (const Value point = club["recommended"])
    donation.set("curRecommendedPoint", point)
        .set("curRecommendedFunc", DataReader::getDataByNameIdAndKey("ClubTechnologyPoint", point, "Tech"));
  return answer;
}

Value ClubAnswers::describeHistory(const Record& player) {
  Value answer = Value::map({{"clubId", Players::getClubId(player)}, {"invitations", Value::list()}});
  for (const char* key : {"lastQuitTime", "lastJoinTime", "joinedClubCount"})
    answer.set(key, player["playerClub"][key].asInt());
  for (const Ref<Record>& club : ClubDoor::getInvitingClubs(player.getServer(), player.getId()))
    answer.edit("invitations").add(describeCard(*club, player.getId()));
  return answer;
}

Value ClubAnswers::describeCard(Record& club, const std::string& onlooker) {
  GameServer& server = club.getServer();
  Board board = Clubs::getBoard(server);
  Value card = board.describe(board.find(club.getId()).value_or(Board::Row{.id = club.getId()}));
  const std::string rid = Clubs::getPresident(club);
  const Value president = describePlayer(server, rid);
  card.set("id", club.getId()).set("clubName", club["name"]).set("headImg", club["icon"]);
  card.set("clubLevel", club["level"]).set("announce", club["slogan"].asText()).set("threshold", club["threshold"]);
  card.set("playerCount", club["members"].size()).set("playerMax", DataReader::getConfigValue("Club_MemberNumber"));
  card.set("president", rid).set("presidentName", president["nickname"]).set("presidentImg", president["headImg"]);
  card.set("presidentLevel", president["level"]).set("presidentCombat", president["combat"]);
  card.set("online", president["online"]).set("lastOfflineTime", president["lastOnlineTime"]);
  return card.set("isApply", ClubDoor::hasApplied(club, onlooker) ? 1 : 0);
}

Value ClubAnswers::describePage(const Record& onlooker, int64_t first, int64_t last) {
  GameServer& server = onlooker.getServer();
  Board board = Clubs::getBoard(server);
  Value page = Value::map({{"lb", Value::list()}, {"total", board.getTotal()}});
  for (const Board::Row& row : board.getRows(first, last))
    page.edit("lb").add(describeCard(*Clubs::find(server, row.id), onlooker.getId()));
  if (const Ref<Record> own = Clubs::of(onlooker)) page.set("pr", describeCard(*own, onlooker.getId()));
  return page;
}

Value ClubAnswers::describePlayer(GameServer& server, const std::string& rid) {
  Value row = Friends::describe(server, rid);
  return row.set("lastOnlineTime", Value(row["lastOfflineTime"]));
}

Value ClubAnswers::describeMember(const Record& club, const std::string& rid) {
  const Ref<Record> player = club.getServer().findPlayer(rid);
  const Clubs::Contribution given = Clubs::getContribution(club, rid);
  Value row = describePlayer(club.getServer(), rid);
  row.set("position", Clubs::getPosition(club, rid)).set("joinTime", club.get({"members", rid, "joinTime"}));
  row.set("contribution", given.total).set("weekCon", given.thisWeek).set("lastWeekCon", given.lastWeek);
  return row.set("slogan", (*player)["slogan"].asText()).set("heroes", describeBestHeroes(*player));
}

void ClubAnswers::tell(Record& club, const std::string& rid, int pushId, Value fields) {
  GameServer& server = club.getServer();
  const PushKind kind = fields ? PushKind::kNews : PushKind::kLatest;
  if (server.hears(rid)) server.push(rid, pushId, fields.set("club", describeBriefly(club, rid)), kind);
}

void ClubAnswers::tellOthers(Record& club, const std::string& causer, int pushId, const Value& fields) {
  for (const std::string& rid : Clubs::getMembers(club))
    if (rid != causer) tell(club, rid, pushId, fields);
}
