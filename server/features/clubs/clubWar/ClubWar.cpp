#include "server/features/clubs/clubWar/ClubWar.h"

#include <algorithm>
#include <tuple>

#include "database/DataReader.h"
#include "qel/rules/RankType.h"
#include "qel/rules/attributes/GameEnvType.h"
#include "qel/rules/club/ClubWarRules.h"
#include "qel/rules/heroes/TeamRules.h"
#include "qel/rules/strength/Strength.h"
#include "server/battle/BattleTeams.h"
#include "server/core/GameServer.h"
#include "server/world/Townsfolk.h"

namespace {

constexpr int64_t kSecondsAnHour = 3600;
constexpr size_t kKeptFights = 10;

// The fields of a fighter in the order in which a saved row holds them. New fields must go to the end.
auto listWarColumns(auto& fighter) {
  return std::tie(fighter.rid, fighter.side, fighter.fortId, fighter.combat, fighter.factor, fighter.health,
                  fighter.restsSince, fighter.deadUntil, fighter.hasActed);
}

void readWarColumn(const Value& column, std::string& field) { field = column.asText(); }
void readWarColumn(const Value& column, int64_t& field) { field = column.asInt(); }
void readWarColumn(const Value& column, double& field) { field = column.asNumber(); }
void readWarColumn(const Value& column, bool& field) { field = column.isOn(); }

}  // namespace

WarFighter WarFighter::fromRow(const Value& row) {
  WarFighter fighter;
  size_t column = 0;
  std::apply([&](auto&... fields) { (readWarColumn(row[column++], fields), ...); }, listWarColumns(fighter));
  return fighter;
}

Value WarFighter::toRow() const {
  return std::apply([](const auto&... fields) { return Value::list({fields...}); }, listWarColumns(*this));
}

ClubWar::ClubWar(Ref<Record> pair, const CalendarPhase& phase) : _pair(std::move(pair)), _phase(phase) {
  const Value score = (*_pair)["score"], fighters = (*_pair)["fighters"];
  _time = score["time"].asInt();
  _earned = score["earned"];
  _marks = score["marks"];
  for (const Value& row : fighters.items()) _fighters.push_back(WarFighter::fromRow(row));
}

void ClubWar::save() {
  Value fighters = Value::list();
  for (const WarFighter& fighter : _fighters) fighters.add(fighter.toRow());
  _pair->update("fighters", fighters);
  _pair->update("score", Value::map({{"time", _time}, {"earned", _earned}, {"marks", _marks}}));
}

void ClubWar::passTime(int64_t time) {
  time = std::min(time, _phase.end);
  if (time <= _time) return;
  const int64_t seconds = time - std::max(std::exchange(_time, time), _phase.start);
  for (const auto& [id, fort] : DataReader::getDataTable("ClubBattleFort").entries())
    if (const std::string_view side = getHolder(id); !side.empty())
      _earned.set(side, _earned[side].asInt() + fort["Points"].asInt() * seconds);
  for (WarFighter& fighter : _fighters) recover(fighter);
}

void ClubWar::recover(WarFighter& fighter) const {
  if (!fighter.isAlive()) {
    if (fighter.deadUntil > _time) return;
    fighter.deadUntil = 0;
    fighter.health = 1;
  }
  if (!fighter.fortId.empty() || fighter.health >= 1) return;
  const Value& config = ClubWarRules::getConfig();
  const int64_t rests = (_time - fighter.restsSince) / config["RestSeconds"].asInt();
  fighter.health = std::min(1.0, fighter.health + static_cast<double>(rests) * config["RestShare"].asNumber());
  fighter.restsSince += rests * config["RestSeconds"].asInt();
}

Value ClubWar::getClub(std::string_view side) const { return (*_pair)["sides"][side == ClubWarRules::kRed ? 0 : 1]; }

std::string ClubWar::getSideOf(const std::string& clubId) const {
  return std::string(getClub(ClubWarRules::kRed)["clubId"] == clubId ? ClubWarRules::kRed : ClubWarRules::kBlue);
}

int64_t ClubWar::getPoints(std::string_view side) const { return _earned[side].asInt() / kSecondsAnHour; }

std::string ClubWar::getLeader() const {
  const int64_t lead = getPoints(ClubWarRules::kRed) - getPoints(ClubWarRules::kBlue);
  return std::string(lead > 0 ? ClubWarRules::kRed : lead < 0 ? ClubWarRules::kBlue : "");
}

WarFighter* ClubWar::findFighter(const std::string& rid) {
  const auto found = std::ranges::find(_fighters, rid, &WarFighter::rid);
  return found == _fighters.end() ? nullptr : &*found;
}

WarFighter& ClubWar::enlist(WarFighter fighter) { return _fighters.emplace_back(std::move(fighter)); }

Value ClubWar::getTeam(const WarFighter& fighter) const {
  return Townsfolk::isOne(fighter.rid) ? BattleTeams::getMainTeam(*getServer().findPlayer(fighter.rid))
                                       : _pair->get({"teams", fighter.rid});
}

void ClubWar::setTeam(WarFighter& person, const Value& team) {
  _pair->set({"teams", person.rid}, team);
  person.combat = Strength(getServer().findPlayer(person.rid)->getData())
                      .getTeamCombat(team, TeamType::kClubWar, GameEnvType::kAll);
}

std::vector<WarFighter*> ClubWar::getDefenders(std::string_view fortId) {
  std::vector<WarFighter*> defenders;
  for (WarFighter& fighter : _fighters)
    if (fighter.fortId == fortId) defenders.push_back(&fighter);
  return defenders;
}

std::string_view ClubWar::getHolder(std::string_view fortId) const {
  const auto found = std::ranges::find(_fighters, fortId, &WarFighter::fortId);
  return found == _fighters.end() ? std::string_view() : found->side;
}

bool ClubWar::isInReach(std::string_view fortId, std::string_view side) const {
  return ClubWarRules::isInReach(fortId, side, [this](std::string_view id) { return getHolder(id); });
}

void ClubWar::station(WarFighter& fighter, const std::string& fortId) {
  fighter.fortId = fortId;
  fighter.restsSince = _time;
}

void ClubWar::setHealth(WarFighter& fighter, double health) {
  if (fighter.health >= 1) fighter.restsSince = _time;
  fighter.health = std::max(0.0, health);
  if (health > 0) return;
  fighter.fortId.clear();
  fighter.deadUntil = _time + ClubWarRules::getConfig()["DeadSeconds"].asInt();
}

void ClubWar::revive(WarFighter& fighter) {
  fighter.deadUntil = _time;
  recover(fighter);
}

Board ClubWar::getBoard() const { return Board(getServer(), RankType::kClubWar, _pair->getId()); }

void ClubWar::addDamage(const WarFighter& fighter, int64_t damage) {
  if (damage > 0) getBoard().add(fighter.rid, damage, Value::map({{"clubId", getClub(fighter.side)["clubId"]}}));
}

void ClubWar::noteFight(const std::string& fortId, const ClubWarFight& fight) {
  const Value before = getFights(fortId);
  Value fights = Value::list({fight.toValue()});
  for (const Value& earlier : before.items())
    if (fights.size() < kKeptFights) fights.add(earlier);
  _pair->set({"fights", fortId}, fights);
}
