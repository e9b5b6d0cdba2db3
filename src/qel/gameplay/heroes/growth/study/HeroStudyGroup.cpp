#include "qel/gameplay/heroes/growth/study/HeroStudyGroup.h"

void HeroStudySlot::synchronize(const Value& data) {
  if (data.has("heroId")) _heroId = data["heroId"].asText();
  _coolTime = data["coolTime"].asInt(_coolTime);
}

void HeroStudyGroup::synchronize(const Value& data) {
  if (data.has("supStudent")) _elites.clear();
  for (const Value& id : data["supStudent"].items()) _elites.push_back(id.asText());
  _quality = data["lastSupHeroQuality"].asInt32(_quality);
  _level = data["lastSupHeroLevel"].asInt32(_level);
  _buyTimes = data["purseCount"].asInt32(_buyTimes);
  for (const auto& [key, slot] : data["cells"].entries()) {
    const int index = Value(key).asInt32();
    _slotList.try_emplace(index, index).first->second.synchronize(slot);
  }
}

const HeroStudySlot* HeroStudyGroup::getSlotByIndex(int index) const {
  const auto found = _slotList.find(index);
  return found == _slotList.end() ? nullptr : &found->second;
}

std::optional<int> HeroStudyGroup::getSlotIndexByHeroId(std::string_view heroId) const {
  for (const auto& [index, slot] : _slotList)
    if (slot.isOccupied() && slot.getHeroId() == heroId) return index;
  return {};
}
