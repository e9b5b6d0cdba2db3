// Reading leaderboards, worship, and the goals of the school ranking.

#include "database/DataReader.h"
#include "server/features/social/chat/ChatRooms.h"
#include "server/features/social/rank/Ranks.h"
#include "server/features/social/rank/SchoolGoals.h"
#include "server/player/Conditions.h"
#include "server/player/Payout.h"
#include "server/player/Players.h"
#include "server/world/Calendar.h"
#include "server/world/Count.h"

namespace {

constexpr int64_t kMostRowsAPage = 50;
constexpr int kCannotWorshipOneself = 52501;

int readRankType(Call& call) {
  const auto type = static_cast<int>(call.integer("rankType", 0, 100'000));
  call.require(RankType::isKnown(type) || DataReader::getRecordById("Board", std::to_string(type)).isMap());
  // The game shows three lists of clubs, which are one board here.
  return type == RankType::kClubSub || type == RankType::kClubHall ? RankType::kClub : type;
}

// Returns the part of a board that the request names, or "" for the whole board. Refuses parts that may not be read. If
// the parts are runs, the present one and the one before may be read, since a run may end while its board is on show.
std::string readPart(Call& call, int type) {
  const std::string part = call["subId"].asText();
  if (part.empty()) return part;
  const std::string source = DataReader::getRecordById("Board", std::to_string(type))["PartsOf"].asText();
  call.require(!source.empty());
  if (!DataReader::getRecordById("Calendar", source)) return call.record(source, "subId")["Id"].asText();
  const int64_t run = Calendar::now(call.server, source).run;
  call.require(part == std::to_string(run) || part == std::to_string(run - 1));
  return part;
}

bool holdsClubs(int type) { return DataReader::getRecordById("Board", std::to_string(type))["Rows"] == "club"; }

Ref<Record> findWorships(GameServer& server, const std::string& rid) {
  return server.getStore().findOrMake("worshipped", rid);
}
// Returns a record that maps each board's type to the id that was last seen on its first place.
Ref<Record> findFirstPlaces(GameServer& server) { return server.getStore().findOrMake("town", "firstPlaces"); }

void completeClubRow(GameServer& server, Value& row) {
  constexpr std::string_view kMembers[] = {"members"};
  row.set("id", row["clubId"]).set("clubName", row["name"]).set("headImg", row["icon"]);
  row.set("clubLevel", row["level"].asInt(1)).set("isApply", 0).set("online", 0);
  row.set("playerCount", server.getStore().glance("club", row["clubId"].asText(), kMembers)["members"].size());
}

void completeRow(Call& call, int type, Value& row) {
  if (holdsClubs(type)) completeClubRow(call.server, row);
  if (const Value& head = DataReader::getRecordById("PlayerHead", row["headImg"].asText()); head && row.has("rid"))
    row.set("avatar", head["model"]);
  Ranks::kRowFields.run(std::to_string(type), call, row);
}

Value getRankPage(Call& call) {
  const int type = readRankType(call);
  const int64_t first = call.integer("start", 1, 100'000),
                last = call.integer("end", first, first + kMostRowsAPage - 1);
  const std::string subId = readPart(call, type);
  Board board(call.server, type, subId);
  const std::string ownId = holdsClubs(type) ? Players::getClubId(call.player) : call.player.getId();
  Value page = board.describePage(first, last, ownId);
  if (!page.has("pr") && !ownId.empty()) page.set("pr", board.describe({{}, ownId, -1}));
  for (size_t i = 0; i < page["lb"].size(); ++i) completeRow(call, type, page.edit("lb").edit(i));
  if (page.has("pr")) completeRow(call, type, page.edit("pr"));
  if (!subId.empty()) return page;

  SchoolGoals::noteBest(board, type);
  page.set("reachedGoals", SchoolGoals::getReached(call.server));
  if (const auto head = board.findAt(1); head && RankType::isWorshipped(type))
    page.set("worshipped", (*findWorships(call.server, head->id))[std::to_string(type)].asInt());
  if (page["total"].isOn() && std::ranges::count(kTabRankType, type) > 0 &&
      !findFirstPlaces(call.server)->getData().has(std::to_string(type)))
    findFirstPlaces(call.server)->set({std::to_string(type)}, board.findAt(1)->id);
  return page;
}

Value worshipFirst(Call& call) {
  const int type = readRankType(call);
  call.require(RankType::isWorshipped(type));
  const auto head = Board(call.server, type).findAt(1);
  call.require(head.has_value(), GS_NO_SUCH_PLAYER);
  call.require(head->id != call.player.getId(), kCannotWorshipOneself);
  Count(call.player, "RankWorship", std::to_string(type)).use(1, GS_NONE_LEFT_TODAY);
  return Value::map({{"worshipped", findWorships(call.server, head->id)->add({std::to_string(type)}, 1)},
                     {"rewards", Payout::give(call.player, DataReader::getConfigValue("Worship_Reward"))}});
}

kRankRewardReceiveStatus getGoalStatus(Call& call, const std::string& id) {
  if (call.player["rankRewards"].has(id)) return kRankRewardReceiveStatus::received;
  return SchoolGoals::getFinishers(call.server, id).empty() ? kRankRewardReceiveStatus::none
                                                            : kRankRewardReceiveStatus::canReceive;
}

Value getSchoolGoals(Call& call) {
  const int type = readRankType(call);
  Board board(call.server, type);
  SchoolGoals::noteBest(board, type);
  Value goals = Value::list();
  for (const Value& goal : SchoolGoals::getOf(type)) {
    const std::string id = goal["Id"].asText();
    Value players = SchoolGoals::getFinishers(call.server, id);
    for (size_t i = 0; i < players.size(); ++i) {
      const Value who = Players::describe(call.server, players[i]["playerId"].asText());
      players.edit(i).set("name", who["nickname"]).set("headImg", who["headImg"]).set("headFrame", who["headFrame"]);
    }
    goals.add(Value::map({{"id", id}, {"rewardId", id}, {"status", getGoalStatus(call, id)}, {"players", players}}));
  }
  return Value::map({{"goals", goals}});
}

Value collectSchoolGoal(Call& call) {
  const Value& goal = call.record("SchoolRankReward", "id");
  const std::string id = goal["Id"].asText();
  const kRankRewardReceiveStatus status = getGoalStatus(call, id);
  call.require(status != kRankRewardReceiveStatus::received, GS_TAKEN_ALREADY);
  call.require(status == kRankRewardReceiveStatus::canReceive, GS_NOT_DONE);
  call.player.set({"rankRewards", id}, call.server.now());
  return Value::map({{"rewards", Payout::giveOrRefuse(call.player, goal["Reward"])}});
}

// Tells who has the first place on each board. The boards are read as they stand, and none is filled for this.
void tellOfBoards(Call& call, Value& extra) {
  auto tell = [&](int type) {
    const std::string key = std::to_string(type);
    const auto& rows = call.server.getStore().getBoards().open(key + '/').getOrder();
    if (!rows.empty() || Board::kFill.find(key))
      extra.edit("rankWorships").set(key, rows.empty() ? "" : rows.front()->first);
  };
  std::ranges::for_each(kTabRankType, tell);
  std::ranges::for_each(RankType::kWorshipped, tell);
  extra.set("reachedRankGoals", SchoolGoals::getReached(call.server));
}

// Announces new first places in the chat, but only those of boards that somebody has looked at.
void announceFirstPlaces(GameServer& server) {
  const Ref<Record> firstPlaces = findFirstPlaces(server);
  const Value before = firstPlaces->getData();
  for (const auto& [key, id] : before.entries()) {
    Board board(server, Value(key).asInt32());
    const auto head = board.findAt(1);
    if (!head || id == head->id) continue;
    firstPlaces->set({key}, head->id);
    const Value row = board.describe(*head);
    ChatRooms::post(server, {ChannelId::kSystem},
                    {.contentId = "Announce_FirstPlace_" + key,
                     .params = Value::map({{"name", row[row.has("nickname") ? "nickname" : "name"]}})});
  }
}

}  // namespace

extern const Operations kRankOperations =
    Operations()
        .on(42501, getRankPage)
        .onLogin(tellOfBoards)
        .onTick(announceFirstPlaces)
        .on(Calendar::kPhaseEnd, "Day", [](GameServer& server, const CalendarPhase&) { Board::clearOldRuns(server); })
        .lockedBy("Rank_Main")
        .on(42502, worshipFirst)
        .on(42503, getSchoolGoals)
        .on(42504, collectSchoolGoal);
