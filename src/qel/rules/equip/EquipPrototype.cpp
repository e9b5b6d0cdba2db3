/*
 * Reads a kind of equipment out of its record once, then answers from the fields who may wear it
 * and which stone suits its rarity.
 */
#include "qel/rules/equip/EquipPrototype.h"

#include <algorithm>

#include "qel/rules/effects/RecordCache.h"

const EquipPrototype* EquipPrototype::find(std::string_view equipId) {
  // The cache is built at the first call and shared by all later ones.
  static RecordCache<EquipPrototype> prototypes("EquipBase");
  return prototypes.find(equipId);
}

EquipPrototype::EquipPrototype(const Value& record)
    : _config(record),
      _id(record["Id"].asText()),
      _position(record["Position"].asInt32()),
      _rarity(record["Rarity"].asInt32()),
      _initialStar(record["InitialStar"].asInt32()),
      _hasHaloTag(record["HaloTag"].isOn()) {
  // `_limitFlags` and `_attrs` keep views of text, so they are filled from the member `_config`
  // and not from the parameter `record`, which may be gone sooner.
  for (const Value& flag : _config["LimitFlag"].items()) _limitFlags.push_back(flag.text());
  for (const Value& attr : _config["Attrs"].items())
    _attrs.push_back({attr["attrType"].text(), attr["base"].asNumber(), attr["grow"].asNumber()});
}

std::string EquipPrototype::getStoneId() const {
  // The table is keyed by the rarity's number as text, such as "13" for SSR.
  return DataReader::getConfigValue("EquipStoneID")[std::to_string(_rarity)].asText();
}

bool EquipPrototype::isExclusiveFor(std::string_view heroId) const {
  return std::ranges::count(_limitFlags, heroId) > 0;
}

bool EquipPrototype::canWearByHero(std::string_view heroId) const {
  // Without flags everybody can wear the piece, though `isExclusiveFor` is false for everybody.
  if (_limitFlags.empty() || isExclusiveFor(heroId)) return true;
  return std::ranges::count(_limitFlags, DataReader::getDataByNameIdAndKey("HeroBase", heroId, "Type").text()) > 0;
}
