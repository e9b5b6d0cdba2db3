#include "server/features/contests/pageant/PageantThrone.h"

#include <algorithm>
#include <map>
#include <utility>

#include "database/DataReader.h"
#include "qel/rules/PageantRules.h"
#include "qel/rules/RankType.h"
#include "qel/rules/ResultCode.h"
#include "server/core/Call.h"
#include "server/core/GameServer.h"
#include "server/features/contests/pageant/PageantSeason.h"
#include "server/player/Players.h"
#include "server/world/Board.h"
#include "server/world/Calendar.h"
#include "server/world/Count.h"
#include "server/world/Townsfolk.h"

PageantThrone::PageantThrone(GameServer& server)
    : _server(server), _record(server.getStore().findOrMake("pageantThrone", "throne")) {
  if ((*_record)["guards"]) return;
  const PageantSeason running(server, server.now());
  seat(PageantSeason(server, running.getWinner(PageantSeason::kFinal) ? server.now() : running.getStartTime() - 1));
  letTownsfolkWorship();
}

void PageantThrone::seat(const PageantSeason& season) {
  std::map<std::string, int64_t> given;
  for (int round = 0; round < PageantSeason::kRounds; ++round)
    for (const int side : PageantRules::kSides)
      for (const PageantSeason::Gift& gift : season.listTownsfolkGifts(round, side)) given[gift.rid] += gift.points;
  std::vector<std::pair<int64_t, std::string>> best;
  for (const auto& [rid, points] : given) best.emplace_back(points, rid);
  std::ranges::sort(best, std::greater());
  best.resize(PageantRules::kGuards);

  Board board(_server, RankType::kBeautyPageantThrone, season.getRun());
  for (const auto& [points, rid] : best) board.set(rid, {.score = points});
  std::vector<std::string> guards;
  for (const Board::Row& row : board.getRows(1, PageantRules::kGuards)) guards.push_back(row.id);
  setGuards(guards);
  _record->set("crossId", season.getCrossId());
  _record->set("records", Value::map());
}

void PageantThrone::setGuards(const std::vector<std::string>& rids) {
  Value guards = Value::list();
  for (const std::string& rid : rids) guards.add(rid);
  _record->set("guards", guards);
}

void PageantThrone::insertGuard(const std::string& rid, size_t rank) {
  std::vector<std::string> guards = getGuards();
  std::erase(guards, rid);
  guards.insert(guards.begin() + static_cast<std::ptrdiff_t>(rank - 1), rid);
  guards.resize(PageantRules::kGuards);
  setGuards(guards);
}

std::vector<std::string> PageantThrone::getGuards() const {
  std::vector<std::string> rids;
  const Value guards = (*_record)["guards"];
  for (const Value& rid : guards.items()) rids.push_back(rid.asText());
  return rids;
}

bool PageantThrone::isGuard(const std::string& rid) const { return std::ranges::count(getGuards(), rid) > 0; }

void PageantThrone::honour(const std::string& rid, int64_t times) {
  _record->add({"records", rid, "receiveTimes"}, times);
  if (Townsfolk::isOne(rid)) return;
  if (const Ref<Record> guard = _server.findPlayer(rid)) guard->update("pageant.isWorshipped", true);
}

void PageantThrone::letTownsfolkWorship() {
  const int64_t today = Calendar::now(_server, "Day").run;
  for (const std::string& rid : getGuards())
    honour(rid, Townsfolk::isOne(rid) ? Townsfolk::getRandom(rid, "worship", today).random(2, 9) : 1);
}

void PageantThrone::chooseHeroine(const std::string& rid, const std::string& heroId) {
  Parameters::require(isGuard(rid), GS_NOT_ALLOWED);
  const Value& config = DataReader::requireRecordById("CrossBusiness", (*_record)["crossId"].asText())["CrossConfig"];
  Parameters::require(std::ranges::count(config["Hero"].items(), heroId, &Value::text) > 0);
  _record->set({"records", rid, "queenId"}, DataReader::requireRecordById("HeroBase", heroId)["BattleModel"]);
}

Value PageantThrone::listWorshipped(Record& player) {
  return Count(player, "PageantWorship").getUsed() > 0 ? Value(player.get("pageant.worshipped")) : Value::list();
}

bool PageantThrone::hasLeftReward(Record& player) {
  return player.get("pageant.isWorshipped").isOn() && Count(player, "PageantLeftReward").getLeft() > 0;
}

Value PageantThrone::describe(Record& player) const {
  Value guards = Value::list();
  for (const std::string& rid : getGuards()) {
    Value guard = PageantSeason::describeHome(rid);
    guard.set("rid", rid).set("nickname", Players::describe(_server, rid)["nickname"]);
    guards.add(guard.set("worshipCount", _record->get({"records", rid, "receiveTimes"}).asInt()));
  }
  Value worshipped = Value::map();
  worshipped.set(std::to_string(RankType::kBeautyPageantThrone), listWorshipped(player));
  const Value data = _record->getData();
  return Value::map({{"crossBusinessId", data["crossId"]},
                     {"lastRankWorship", guards},
                     {"canReceiveReward", hasLeftReward(player)},
                     {"lastFlower", true},
                     {"playerWorshipRids", worshipped},
                     {"rankWorship", Value::map({{"records", data["records"]}})}});
}
