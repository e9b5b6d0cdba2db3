// How far the veteran has brought the heroes with souls, potentials and the other long goals.

#include "database/DataReader.h"
#include "server/core/Call.h"
#include "server/player/Inventory.h"
#include "server/player/Shares.h"

namespace {

void dealVeteranGrowth(Record& veteran) {
  const Value& share = DataReader::requireDataByNameIdAndKey("DataFile", "server/veteranGrowth", "Content");
  for (const auto& [itemId, count] : share["items"].entries()) Inventory::give(veteran, itemId, count.asInt());
  // Each part of a hero is looked at on its own: what the veteran already has there stays, and
  // only the gaps are filled from the share.
  for (const auto& [heroId, parts] : share["heroes"].entries())
    for (const auto& [name, part] : parts.entries())
      if (const RecordPath place{"develop", "heroes", heroId, name}; !veteran.get(place)) veteran.set(place, part);
  // Raised before use, so the cells count from 1: the first student goes to cell "1", the second
  // to "2". A hero already in such a cell is replaced.
  int index = 0;
  for (const Value& heroId : share["students"].items())
    veteran.set({"studyGroup", "cells", std::to_string(++index), "heroId"}, heroId);
}

}  // namespace

extern const Operations kGrowthShareOperations =
    Operations().on(Shares::kVeteran, "growth", Shares::kGrowth, dealVeteranGrowth);
