// The heritage halls of the veteran and the townsfolk.

#include "database/DataReader.h"
#include "server/core/Call.h"
#include "server/features/heroes/heritage/Heritage.h"
#include "server/player/Payout.h"
#include "server/player/Shares.h"

namespace {

// Unlocks the first forms of each slot's first group, as far as the slot's hero has the quality for them.
void furnishHall(Value& hall, const Value& config, const Record& player, size_t mostForms) {
  hall.set("status", HeritageHallState::kUnLock);
  for (const Value& slotId : config["Slots"].items()) {
    const Value& slot = DataReader::getRecordById("HeritageSlot", slotId);
    const Value& formIds = DataReader::getDataByNameIdAndKey("HeritageHeroGroup", slot["Groups"][0].text(), "Heritage");
    for (size_t i = 0; i < std::min(mostForms, formIds.size()); ++i)
      if (const Value& form = DataReader::getRecordById("HeritageHeroLib", formIds[i]);
          form["HeroQuality"].asInt() <= Heritage::getQualityOfSlot(player, slot))
        Heritage::placeNewForm(hall.edit("slots").edit(slotId.text()), form);
  }
}

// Saves the halls. Each hall's skill gets the level that the hall's value allows, less `levelsLeft`.
void storeFurnishedHalls(Record& player, const Value& furnished, int levelsLeft) {
  Value halls = Heritage::completeHalls(furnished, player);
  for (const auto& [id, hall] : furnished.entries()) {
    const int64_t value = HeritageRules::getHallValue(id, halls[id]);
    int level = -levelsLeft;
    for (const Value& demand : HeritageRules::getSkillConfig(id)["Demand"].items()) level += value >= demand.asInt();
    halls.edit(id).set("skillLevel", std::max(level, hall["skillLevel"].asInt32()));
  }
  if (halls) player.set("heritage", halls);
}

void dealVeteranHeritage(Record& veteran) {
  const Value& share = DataReader::requireDataByNameIdAndKey("DataFile", "server/veteranHeritage", "Content");
  Value halls = veteran["heritage"];
  for (const auto& [id, forms] : share["forms"].entries())
    furnishHall(halls.edit(id), DataReader::requireRecordById("HeritageHall", id), veteran,
                static_cast<size_t>(forms.asInt()));
  storeFurnishedHalls(veteran, halls, 1);
  Payout::give(veteran, share["items"]);
}

// A townsman has one form in each slot, and one more for every twenty levels since the hall opened, as far as the
// slot's hero has the quality for them.
void dealTownsmanHeritage(Record& townsman, int level) {
  Value halls;
  for (const auto& [id, config] : DataReader::getDataTable("HeritageHall").entries())
    if (const int64_t since = level - config["UnlockLevel"].asInt(); since >= 0 && config["IsOpen"].isOn())
      furnishHall(halls.edit(id), config, townsman, static_cast<size_t>(1 + since / 20));
  storeFurnishedHalls(townsman, halls, 0);
}

}  // namespace

extern const Operations kHeritageShareOperations =
    Operations()
        .on(Shares::kVeteran, "heritage", Shares::kGrowth, dealVeteranHeritage)
        .on(Shares::kTownsfolk, "heritage", Shares::kGrowth, dealTownsmanHeritage);
