#pragma once

#include <map>
#include <string>

#include "foundation/Value.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/base/text/Strings.h"
#include "qel/rules/wof/WOFCell.h"

// A record of one of the map's tables. If there is no such record, all fields are empty.
class WOFPrototype {
 public:
  std::string getId() const { return _record["Id"].asText(); }
  std::string getName() const { return Strings::get(_record["Name"].text()); }

 protected:
  WOFPrototype(std::string_view table, const std::string& id) : _record(ConfigReader::getRecordById(table, id)) {}
  Value _record;
};

class WOFGridPrototype : public WOFPrototype {
 public:
  explicit WOFGridPrototype(const std::string& id) : WOFPrototype("WOFTerrain", id) {}
  std::string getType() const { return _record["Type"].asText(); }
  std::string getSubType() const { return _record["SubType"].asText(); }
  // Returns 1 if no team can march to the cell.
  int getLimit() const { return _record["Limit"].asInt32(); }
  int getLevel() const { return _record["Level"].asInt32(); }
  std::string getImg() const { return _record["Img"].asText(); }
  std::string getArmy() const { return _record["Army"].asText(); }
  int getArmyLevel() const { return _record["ArmyLevel"].asInt32(); }
  // Returns what the cell yields in an hour.
  const Value& getResources() const { return _record["Resources"]; }
};

class WOFBuildingPrototype : public WOFPrototype {
 public:
  explicit WOFBuildingPrototype(const std::string& id) : WOFPrototype("WOFStatic", id) {}
  std::string getType() const { return _record["Type"].asText(); }
  std::string getSubType() const { return _record["SubType"].asText(); }
  WOFSize getSize() const { return WOFSize::of(_record["Size"]); }
  std::string getImg() const { return _record["Img"].asText(); }
  std::string getArmy() const { return _record["Army"].asText(); }
  const Value& getReward() const { return _record["Reward"]; }
  int getVolume() const { return _record["Volume"].asInt32(); }
  int getTerritory() const { return _record["Territory"].asInt32(); }
  std::string getUnlockTech() const { return _record["UnlockTech"].asText(); }
};

class WOFItemPrototype : public WOFPrototype {
 public:
  explicit WOFItemPrototype(const std::string& id) : WOFPrototype("WOFItem", id) {}
  WOFSize getSize() const { return WOFSize::of(_record["Size"]); }
  const Value& getReward() const { return _record["Reward"]; }
};

class WOFAreaPrototype : public WOFPrototype {
 public:
  explicit WOFAreaPrototype(const std::string& id) : WOFPrototype("WOFArea", id) {}
  bool getInitialUnlock() const { return _record["InitialUnlock"].isOn(); }
  std::string getIcon() const { return _record["Icon"].asText(); }
  const Value& getRange() const { return _record["Range"]; }
  std::string getBossId() const { return _record["Boss"].asText(); }
};

class WOFRangePrototype : public WOFPrototype {
 public:
  explicit WOFRangePrototype(const std::string& id) : WOFPrototype("WOFRange", id) {}
  bool getInitialUnlock() const { return _record["InitialUnlock"].isOn(); }
  const Value& getCondition() const { return _record["Condition"]; }
  const Value& getCost() const { return _record["Cost"]; }
};

template <class Prototype>
class WOFPrototypeCache {
 public:
  const Prototype* getPrototype(const std::string& id) { return &_prototypes.try_emplace(id, id).first->second; }

 private:
  std::map<std::string, Prototype> _prototypes;
};

// Makes each prototype once, and shares it.
class WOFPrototypeFactory {
 public:
  static WOFPrototypeFactory* getInstance() {
    static WOFPrototypeFactory factory;
    return &factory;
  }

  const WOFGridPrototype* getGridProto(const std::string& id) { return _grids.getPrototype(id); }
  const WOFItemPrototype* getItemProto(const std::string& id) { return _items.getPrototype(id); }
  const WOFBuildingPrototype* getBuildingProto(const std::string& id) { return _buildings.getPrototype(id); }
  const WOFAreaPrototype* getAreaPrototype(const std::string& id) { return _areas.getPrototype(id); }
  const WOFRangePrototype* getRangePrototype(const std::string& id) { return _ranges.getPrototype(id); }

 private:
  WOFPrototypeCache<WOFGridPrototype> _grids;
  WOFPrototypeCache<WOFItemPrototype> _items;
  WOFPrototypeCache<WOFBuildingPrototype> _buildings;
  WOFPrototypeCache<WOFAreaPrototype> _areas;
  WOFPrototypeCache<WOFRangePrototype> _ranges;
};
