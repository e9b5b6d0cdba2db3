#include "qel/gameplay/heroes/heritage/model/HeritageHeroGroup.h"

#include "qel/base/config/ConfigReader.h"
#include "qel/base/text/Strings.h"

HeritageHero::HeritageHero(std::string_view id)
    : _id(id), _config(ConfigReader::requireRecordById("HeritageHeroLib", id)) {}

std::string HeritageHero::getName() const {
  const Value& duty = ConfigReader::getDataByNameIdAndKey("HeritageHeroGroup", _config["Group"], "GroupName");
  return Strings::get("Heritage_HeroTagName",
                      {{"Duty", Strings::get(duty.text())}, {"Quality", Strings::get(_config["Name"].text())}});
}

HeritageHeroGroup::HeritageHeroGroup(std::string_view id)
    : _id(id), _config(ConfigReader::requireRecordById("HeritageHeroGroup", id)) {
  for (const Value& heroId : getHeritageHeros().items()) _heroList.emplace_back(heroId.text());
}

void HeritageHeroGroup::sync(const Value& data) {
  _status = HeritageHeroGroupState::kUnLock;
  for (HeritageHero& hero : _heroList)
    if (const Value& own = data["heros"][hero.getId()]) hero.sync(own);
}

std::string HeritageHeroGroup::getGroupName() const { return Strings::get(_config["GroupName"].text()); }
