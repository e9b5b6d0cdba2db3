// The imprints of the veteran and the townsfolk.

#include <algorithm>

#include "database/DataReader.h"
#include "server/core/Call.h"
#include "server/features/heroes/imprint/Imprints.h"
#include "server/player/Payout.h"
#include "server/player/Shares.h"

namespace {

// Fills the empty slots of a school with plain pieces of these levels. With level 0 a slot stays empty.
void fillSchool(Record& player, Value& school, std::span<const Value> levels) {
  const Value& pieceIds = DataReader::getConfigValue("Signet_PlainPieces");
  for (int position = 1; position <= std::ssize(levels); ++position) {
    Value& slot = school.edit("schoolSignetSlots").edit(ImprintRules::toSlotKey(position));
    if (const int level = levels[position - 1].asInt32(); level > 0 && !slot.has("schoolSignetPiece"))
      slot.set("schoolSignetPiece", Imprints::makePiece(player, pieceIds[position - 1].text(), level).toServer());
  }
}

void dealVeteranImprints(Record& veteran) {
  const Value& share = DataReader::requireDataByNameIdAndKey("DataFile", "server/veteranImprints", "Content");
  Value schools = veteran["schoolImprint"]["schools"];
  for (const auto& [id, levels] : share["schools"].entries()) fillSchool(veteran, schools.edit(id), levels.items());
  veteran.set("schoolImprint.schools", Imprints::completeSchools(schools, veteran["level"].asInt32()));
  Payout::give(veteran, share["pieces"]);
}

// A townsman's piece gains a level for every six levels of the townsman since its slot opened.
void dealTownsmanImprints(Record& townsman, int level) {
  Value schools;
  for (const auto& [id, config] : DataReader::getDataTable("NewSignetMain").entries()) {
    std::vector<Value> levels;
    for (const Value& slotId : config["Slot"].items())
      if (const int64_t since = level - DataReader::getRecordById("NewSignetSlot", slotId)["UnlockLevel"].asInt();
          since >= 0)
        levels.emplace_back(1 + since / 6);
    if (!levels.empty()) fillSchool(townsman, schools.edit(id), levels);
  }
  if (schools) townsman.set("schoolImprint.schools", Imprints::completeSchools(schools, level));
}

}  // namespace

extern const Operations kImprintShareOperations =
    Operations()
        .on(Shares::kVeteran, "imprints", Shares::kGrowth, dealVeteranImprints)
        .on(Shares::kTownsfolk, "imprints", Shares::kGrowth, dealTownsmanImprints);
