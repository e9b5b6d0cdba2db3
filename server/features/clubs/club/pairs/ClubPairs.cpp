#include "server/features/clubs/club/pairs/ClubPairs.h"

#include <algorithm>

#include "database/DataReader.h"
#include "server/core/Accounts.h"
#include "server/core/GameServer.h"
#include "server/features/clubs/club/Clubs.h"
#include "server/world/Townsfolk.h"

ClubPairs::ClubPairs(GameServer& server, std::string contest, const CalendarPhase& phase)
    : _server(server),
      _contest(std::move(contest)),
      _phase(phase),
      _draw(server.getStore().findOrMake("clubPairs", _contest)) {}

Ref<Record> ClubPairs::open(const Record& club) {
  if ((*_draw)["run"] != _phase.run) draw();
  const int64_t first = findFirstOfPair(club.getId());
  if (first < 0) return {};
  const Value order = (*_draw)["order"];
  const Ref<Record> pair = _server.getStore().findOrMake(_contest, order[first].asText());
  if (pair->getData().has("sides")) return pair;
  const Value rival = order[first + 1] ? describeSide(order[first + 1].asText()) : describeCopy(first);
  pair->set("sides", Value::list({describeSide(pair->getId()), rival}));
  _draw->set({"made", pair->getId()}, true);
  return pair;
}

Ref<Record> ClubPairs::find(const std::string& clubId) const {
  const int64_t first = (*_draw)["run"] == _phase.run ? findFirstOfPair(clubId) : -1;
  const std::string id = first < 0 ? "" : (*_draw)["order"][first].asText();
  return (*_draw)["made"].has(id) ? _server.getStore().find(_contest, id) : Ref<Record>();
}

std::vector<Ref<Record>> ClubPairs::getAll() const {
  std::vector<Ref<Record>> pairs;
  const Value made = (*_draw)["run"] == _phase.run ? (*_draw)["made"] : Value();
  for (const auto& [id, isMade] : made.entries()) pairs.push_back(_server.getStore().findOrMake(_contest, id));
  return pairs;
}

std::string ClubPairs::findNeighbour(const Record& club) {
  Board board = Clubs::getBoard(club.getServer());
  const int64_t place = board.getPlace(club.getId());
  const auto row = board.findAt(place % 2 == 1 && place < board.getTotal() ? place + 1 : place - 1);
  return row ? row->id : "";
}

Value ClubPairs::describePage(const Record& pair, Board board, int64_t first, int64_t last, const std::string& ownId) {
  const Value sides = pair["sides"];
  const auto complete = [&](Value& row) {
    row.set("clubName", sides[sides[0]["clubId"] == row["clubId"] ? 0 : 1]["name"])
        .set("secId", getHomeServer()["sec"]);
    row.set("avatar", DataReader::getRecordById("PlayerHead", row["headImg"].asText())["model"]);
  };
  Value page = board.describePage(first, last, ownId);
  for (size_t index = 0; index < page["lb"].size(); ++index) complete(page.edit("lb").edit(index));
  if (page["pr"]) complete(page.edit("pr"));
  return page;
}

const Value& ClubPairs::getHomeServer() { return Accounts::getServers()[0]; }

// Draws who meets whom in this run, and clears the pairs of the run before.
void ClubPairs::draw() {
  const Value made = (*_draw)["made"];
  for (const auto& [id, isMade] : made.entries()) _server.getStore().findOrMake(_contest, id)->clear();
  Board board = Clubs::getBoard(_server);
  Value order = Value::list();
  for (const Board::Row& row : board.getRows(1, board.getTotal()))
    if ((*Clubs::find(_server, row.id))["foundTime"].asInt() <= _phase.runStart) order.add(row.id);
  _draw->set("run", _phase.run);
  _draw->set("order", order);
  _draw->set("made", Value::map());
}

int64_t ClubPairs::findFirstOfPair(const std::string& clubId) const {
  const Value order = (*_draw)["order"];
  const auto found = std::ranges::find(order.items(), Value(clubId));
  return found == order.items().end() ? -1 : (found - order.items().begin()) / 2 * 2;
}

Value ClubPairs::describeSide(const std::string& clubId) const {
  Value side = Value::map({{"clubId", clubId}, {"townsfolk", Value::map()}});
  const Ref<Record> club = Clubs::find(_server, clubId);
  if (!club) return side;
  const Value members = (*club)["members"];
  for (const auto& [rid, member] : members.entries())
    if (Townsfolk::isOne(rid) && member["joinTime"].asInt() <= _phase.runStart)
      side.edit("townsfolk").set(rid, member["combat"].asInt());
  return side.set("name", (*club)["name"]).set("icon", (*club)["icon"]);
}

Value ClubPairs::describeCopy(int64_t oddPlace) const {
  const Value order = (*_draw)["order"];
  Value copy;
  for (int64_t place = oddPlace - 1; place >= 0 && copy["townsfolk"].empty(); --place)
    copy = describeSide(order[place].asText());
  const std::string original = copy["clubId"].asText();
  return copy.set("copyOf", original).set("clubId", "copy_" + original);
}
