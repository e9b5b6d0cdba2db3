#pragma once

#include "qel/rules/teamGrowth/SectRules.h"

// The catalog of the sect. Its levels open the arts. After each rise it must rest before the next one.
class SectCatalog {
 public:
  // `config` is a record of "SectCatalog".
  explicit SectCatalog(Value config) : _config(std::move(config)) {}
  // Takes over the catalog's data. What is missing in them stays as it is.
  void sync(const Value& data);

  SectType getType() const { return SectType::kCatalog; }
  int getLevel() const { return _level; }
  SectLockType getLock() const { return _lock; }
  void setLock(SectLockType lock) { _lock = lock; }
  // When the catalog's rest ends, in seconds of the server's clock.
  int64_t getCDEnd() const { return _cdEnd; }

  std::string getName() const;
  std::string getCatalogDesc() const;
  std::string getCatalogTechDesc() const;
  const Value& getCatalogImg() const { return _config["CatalogImg"]; }
  const Value& getCatalogSkill() const { return _config["CatalogSkill"]; }
  const Value& getSkillAttrId() const { return _config["Attr"]; }
  AttrSum getAttrMap() const { return AttrSum(getSkillAttrId().text(), _level); }

  // The highest level, and the table's lists by level.
  const Value& getCatalogLevel() const { return _config["CatalogLevel"]; }
  const Value& getCatalogCondition() const { return _config["CatalogCondition"]; }
  const Value& getCatalogCostList() const { return _config["CatalogCost"]; }
  const Value& getCatalogCDList() const { return _config["CatalogCD"]; }
  const Value& getCatalogCDCost() const { return _config["CatalogCDCost"]; }
  const Value& getUnlockPreview() const { return _config["UnlockPreview"]; }

  // Returns the costs of the next level as a list of {`id`, `amount`}.
  Value getUpgradeCostItem() const { return SectRules::getCostsAt(getCatalogCostList(), _level); }
  // How many seconds the catalog rests at its present level, and how many diamonds end the rest. Both are `Value()` at
  // level 0.
  struct CDData {
    Value cd, cost;
  };
  CDData getCDData() const;
  // Something that the next level of the catalog opens. `type` is "System" or "Posture".
  struct Unlock {
    std::string unlockId, type;

    friend bool operator==(const Unlock&, const Unlock&) = default;
  };
  std::vector<Unlock> getNextLevelUnlock() const;

 private:
  Value _config;
  int _level = 0;
  SectLockType _lock = SectLockType::kLock;
  int64_t _cdEnd = 0;
};
