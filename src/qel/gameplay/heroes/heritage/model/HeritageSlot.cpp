#include "qel/gameplay/heroes/heritage/model/HeritageSlot.h"

#include <algorithm>

#include "qel/base/config/ConfigReader.h"
#include "qel/base/text/Strings.h"

HeritageSlot::HeritageSlot(std::string_view id)
    : _id(id), _config(ConfigReader::requireRecordById("HeritageSlot", id)) {
  for (const Value& groupId : _config["Groups"].items()) _groupList.emplace_back(groupId.text());
  for (const Value& bonusId : _config["Bonuses"].items())
    _bonusList.emplace_back(ConfigReader::requireRecordById("HeritageBonus", bonusId));
}

void HeritageSlot::sync(const Value& data) {
  _curHeroId = data["curHeroId"].asText();
  for (HeritageHeroGroup& group : _groupList)
    if (const Value& own = data["groups"][group.getId()]) group.sync(own);
  for (HeritageBonus& bonus : _bonusList) bonus.sync(data["bonuses"][bonus.getId()]);
  _subRate = HeritageRules::getSubRate(_id, data);
}

std::string HeritageSlot::getOwnerName() const {
  const Value& hero = ConfigReader::getRecordById("HeroBase", getOwnerId());
  return hero ? Strings::get(hero["Name"].text()) : "";
}

const HeritageHero* HeritageSlot::getHeroById(std::string_view heroId) const {
  for (const HeritageHeroGroup& group : _groupList)
    for (const HeritageHero& hero : group.getHeroList())
      if (hero.getId() == heroId) return &hero;
  return nullptr;
}

const HeritageHeroGroup* HeritageSlot::getGroupById(std::string_view groupId) const {
  const auto found = std::ranges::find(_groupList, groupId, &HeritageHeroGroup::getId);
  return found != _groupList.end() ? &*found : nullptr;
}
