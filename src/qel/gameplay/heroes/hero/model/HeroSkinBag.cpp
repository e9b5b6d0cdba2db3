/*
 * Picks the skins that belong to heroes out of the "Skin" table on first use and keeps their
 * states up to date.
 */
#include "qel/gameplay/heroes/hero/model/HeroSkinBag.h"

#include "qel/base/config/ConfigReader.h"

const std::map<std::string, HeroSkin, std::less<>>& HeroSkinBag::getSkins() const {
  if (_skins.empty())
    for (const auto& [id, config] : ConfigReader::getDataTable("Skin").entries())
      if (config["Hero"].isOn()) _skins.emplace(id, config);
  return _skins;
}

void HeroSkinBag::sync(const Value& diffData) {
  // `getSkin` fills the map if need be, so `at` finds the skin; ids that aren't hero skins are
  // passed over.
  for (const auto& [id, data] : diffData["skins"].entries())
    if (getSkin(id)) _skins.at(id).sync(data);
}

const HeroSkin* HeroSkinBag::getSkin(std::string_view skinId) const {
  const auto found = getSkins().find(skinId);
  return found == _skins.end() ? nullptr : &found->second;
}
