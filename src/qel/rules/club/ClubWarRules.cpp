/*
 * Answers questions about the map of the club war from its tables. Bases can't be reached, and
 * other forts only through a neighbour.
 */
#include "qel/rules/club/ClubWarRules.h"

#include <algorithm>

#include "database/DataReader.h"

const Value& ClubWarRules::getConfig() { return DataReader::requireRecordById("ClubBattle", "ClubBattle"); }

std::string ClubWarRules::getBase(std::string_view side) {
  for (const auto& [id, fort] : DataReader::getDataTable("ClubBattleFort").entries())
    if (fort["BaseOf"] == side) return id;
  return {};
}

bool ClubWarRules::isInReach(std::string_view fortId, std::string_view side, const HolderOf& holderOf) {
  const Value& fort = DataReader::requireRecordById("ClubBattleFort", fortId);
  // The side's own base counts as a neighbour even when `holderOf` finds nobody there, so a side
  // without forts can still move out.
  return !fort["BaseOf"].isOn() && std::ranges::any_of(fort["Neighbours"].items(), [&](const Value& id) {
    return DataReader::requireRecordById("ClubBattleFort", id.text())["BaseOf"] == side || holderOf(id.text()) == side;
  });
}
