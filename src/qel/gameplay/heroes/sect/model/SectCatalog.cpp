#include "qel/gameplay/heroes/sect/model/SectCatalog.h"

#include "qel/base/text/Strings.h"

void SectCatalog::sync(const Value& data) {
  _level = data["level"].asInt32(_level);
  _cdEnd = data["cdEnd"].asInt(_cdEnd);
  if (data["lock"]) _lock = static_cast<SectLockType>(data["lock"].asInt());
}

std::string SectCatalog::getName() const { return Strings::get("Sect_Text14"); }
std::string SectCatalog::getCatalogDesc() const { return Strings::get(_config["CatalogDesc"].text()); }
std::string SectCatalog::getCatalogTechDesc() const { return Strings::get(_config["CatalogTechDesc"].text()); }

SectCatalog::CDData SectCatalog::getCDData() const {
  return {SectRules::getEntryAt(getCatalogCDList(), _level), SectRules::getEntryAt(getCatalogCDCost(), _level)};
}

std::vector<SectCatalog::Unlock> SectCatalog::getNextLevelUnlock() const {
  std::vector<Unlock> unlocks;
  for (const Value& preview : getUnlockPreview().items()) {
    if (preview["Level"].asInt() != _level + 1) continue;
    for (const char* type : {"System", "Posture"})
      for (const Value& id : preview[type].items()) unlocks.push_back({id.asText(), type});
  }
  return unlocks;
}
