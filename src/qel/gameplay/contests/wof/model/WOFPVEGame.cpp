#include "qel/gameplay/contests/wof/model/WOFPVEGame.h"

#include <cmath>
#include <map>

#include "qel/base/config/ConfigReader.h"
#include "qel/base/text/Strings.h"
#include "qel/rules/wof/WOFRules.h"

void WOFPlayer::sync(const Value& force) {
  for (const auto& [id, fighter] : force["fighters"].entries())
    if (Hero* hero = _findHero(id)) _fighterBook.sync(id, hero, fighter);
  _teamBook.sync(force["teams"]);
  _techsMap.sync(force["techs"]);
}

void WOFPVEGame::sync(const Value& force, const Value& mapData) {
  _player->sync(force);
  _taskBook.sync(force["schedules"]);
  _newReportCount = force["newReports"].asInt32(_newReportCount);
  const int64_t season = _map->getMapInf().getSeasonId();
  _map->syncMapInf(force["mapInfos"][_mode]);
  if (_map->getMapInf().getSeasonId() != season) _reports.clear();
  _map->syncUnLockInf(mapData["mapUnlock"]);
  _map->syncGrids(mapData["controlCells"]);
}

void WOFPVEGame::syncReports(const Value& reports) {
  _reports.clear();
  for (const Value& report : reports.items())
    _reports.push_back({.id = report["reportId"].asText(),
                        .time = report["time"].asInt(),
                        .pos = WOFCell::of(report["pos"]),
                        .hasWon = report["win"].isOn(),
                        .hpLost = report["hpLost"].asInt32(),
                        .own = report["own"],
                        .rival = report["rival"],
                        .rewards = report["rewards"]});
}

std::string WOFPVEGame::describeUnmet(const Value& conditions) const {
  const Value unmet = WOFRules::findUnmet(
      conditions, {[this](const std::string& bossId) { return _map->getIsBeatBoss(bossId); },
                   [this](WOFCell cell) { return _map->isOwn(cell); },
                   [this](const std::string& techId) { return _player->getTechsMap().getTechLevelById(techId); }});
  auto nameOf = [&](std::string_view table, std::string_view field) {
    const Value& record = ConfigReader::getRecordById(table, unmet[field].asText());
    return record ? Strings::get(record["Name"].text()) : "";
  };
  if (!unmet) return {};
  if (unmet["type"] == "BOSS") return Strings::get("WOF_Tip7", {{"bossName", nameOf("WOFStatic", "BossId")}});
  if (unmet["type"] == "CONQUER") return Strings::get("WOF_Tip6", {{"x", unmet["pos"][0]}, {"y", unmet["pos"][1]}});
  // The level below the one that the condition names is already enough.
  return Strings::get("WOF_Tip4", {{"level", unmet["level"].asInt() - 1}, {"name", nameOf("WOFTech", "techId")}});
}

Value WOFPVEGame::getYield(const std::vector<const WOFGrid*>& grids) const {
  Value techs, yield = Value::list();
  for (const auto& [id, tech] : _player->getTechsMap().getCurMap()) techs.edit(id).set("level", tech->getLevel());
  const double factor = 1 + WOFRules::getTechBonus(techs, "WOFYield");
  std::map<std::string, double> sums;
  for (const WOFGrid* grid : grids)
    for (const Value& resource : grid->getGridProtype()->getResources().items())
      sums[resource["id"].asText()] += resource["amount"].asNumber() * factor;
  for (const auto& [id, amount] : sums) yield.add(Value::map({{"id", id}, {"amount", std::lround(amount)}}));
  return yield;
}
