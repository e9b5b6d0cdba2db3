#include "server/features/heroes/heritage/Heritage.h"

#include "database/DataReader.h"

namespace {

void completeHallSlot(Value& slot, const Value& config, const Record& player) {
  for (const Value& id : config["Groups"].items())
    if (!slot["groups"].has(id.text()) &&
        player["level"].asInt() >= DataReader::getRecordById("HeritageHeroGroup", id)["UnlockLevel"].asInt())
      slot.edit("groups").set(id.text(), Value::map({{"heros", Value::map()}}));
  const Value hero = player["develop"]["heroes"][config["HeroId"].text()];
  for (const Value& id : config["Bonuses"].items()) {
    const int level = HeritageRules::findBonusLevel(DataReader::getRecordById("HeritageBonus", id), hero);
    slot.edit("bonuses").edit(id.text()).set("level", level);
  }
}

}  // namespace

Value Heritage::completeHalls(Value halls, const Record& player) {
  for (const auto& [id, config] : DataReader::getDataTable("HeritageHall").entries()) {
    if (!config["IsOpen"].isOn() || player["level"].asInt() < config["UnlockLevel"].asInt()) continue;
    Value& hall = halls.edit(id);
    if (!hall) hall = Value::map({{"status", HeritageHallState::kCanUnLock}, {"skillLevel", 0}});
    if (hall["status"] != HeritageHallState::kUnLock) continue;
    for (const Value& slotId : config["Slots"].items())
      if (const Value& slot = DataReader::getRecordById("HeritageSlot", slotId); slot["HeroId"].isOn())
        completeHallSlot(hall.edit("slots").edit(slotId.text()), slot, player);
  }
  return halls;
}

void Heritage::renew(Record& player) {
  const Value halls = completeHalls(player["heritage"], player);
  for (const auto& [id, hall] : halls.entries()) player.update({"heritage", id}, hall);
}

int Heritage::getQualityOfSlot(const Record& player, const Value& slotConfig) {
  return player["develop"]["heroes"][slotConfig["HeroId"].text()]["quality"].asInt32();
}

void Heritage::placeNewForm(Value& slot, const Value& form) {
  slot.edit("groups").edit(form["Group"].text()).edit("heros").set(form["Id"].text(), Value::map({{"status", 1}}));
  slot.set("curHeroId", form["Id"]);
}
