#include "qel/gameplay/heroes/heritage/model/HeritageHall.h"

#include <algorithm>

#include "qel/base/config/ConfigReader.h"

HeritageHall::HeritageHall(std::string_view id)
    : _id(id), _config(ConfigReader::requireRecordById("HeritageHall", id)), _skill(HeritageRules::getSkillConfig(id)) {
  for (const Value& slotId : _config["Slots"].items()) _slotList.emplace_back(slotId.text());
}

void HeritageHall::sync(const Value& data) {
  _status = static_cast<HeritageHallState>(data["status"].asInt());
  for (HeritageSlot& slot : _slotList) slot.sync(data["slots"][slot.getId()]);
  _totalValue = HeritageRules::getHallValue(_id, data);
  _attributes = HeritageRules::getHallAttributes(_id, data);
  _skill.sync(data["skillLevel"].asInt32(), _totalValue);
}

const HeritageSlot* HeritageHall::getSlotById(std::string_view slotId) const {
  const auto found = std::ranges::find(_slotList, slotId, &HeritageSlot::getId);
  return found != _slotList.end() ? &*found : nullptr;
}

std::vector<std::string> HeritageHall::getHeroList() const {
  std::vector<std::string> heroIds;
  for (const auto& [id, hero] : ConfigReader::getDataTable("HeroBase").entries())
    if (const auto flags = hero["HeritageTag"].items();
        std::ranges::find_first_of(flags, _skill.getTag().items()) != flags.end())
      heroIds.push_back(id);
  return heroIds;
}
