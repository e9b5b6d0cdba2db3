#pragma once

#include <map>
#include <string>

#include "foundation/Log.h"
#include "foundation/Value.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/rules/wof/WOFRules.h"

// A tech, and what its next level needs. At the highest level the fields of the next level are 0 or empty.
class WOFTechItem : public Object {
 public:
  explicit WOFTechItem(const std::string& id) : _id(id), _config(ConfigReader::getRecordById("WOFTech", id)) {
    if (!_config) logError("error:cannot find config id =_{}_", id);
  }

  void sync(const Value& data) {
    _level = data["level"].asInt32(_level);
    _next = WOFRules::getTechLevel(_id, _level + 1);
    if (!_next && !isAtTop()) logError("error:cannot find config id =_{}_{}_", _id, _level + 1);
  }

  const std::string& getId() const { return _id; }
  int getLevel() const { return _level; }
  int getItemMaxLv() const { return _config["MaxLevel"].asInt32(); }
  bool isAtTop() const { return _level >= getItemMaxLv(); }
  // Name and description are keys of texts.
  std::string getItemName() const { return _config["Name"].asText(); }
  std::string getItemDesc() const { return _config["Desc"].asText(); }
  std::string getItemIcon() const { return _config["Icon"].asText(); }
  std::string getTechSkill() const { return _config["Skill"].asText(); }
  const Value& getLevelData() const { return _config["LevelData"]; }
  const Value& getItemType() const { return _config["type"]; }

  const Value& getUplevelCost() const { return _next["Cost"]; }
  // The seconds that the next level takes, and the diamonds that finish it at once.
  int64_t getUplevelCD() const { return _next["CD"].asInt(); }
  int64_t getUplevelCDCost() const { return _next["CDCost"].asInt(); }
  const Value& getUplevelCondition() const { return _next["Condition"]; }

 private:
  std::string _id;
  int _level = 0;
  Value _config, _next;
};

class WOFTechsMap {
 public:
  void sync(const Value& data) {
    for (const auto& [id, tech] : data.entries()) {
      if (!_items.contains(id)) _items[id] = make<WOFTechItem>(id);
      _items[id]->sync(tech);
    }
  }

  const std::map<std::string, Ref<WOFTechItem>>& getCurMap() const { return _items; }
  Ref<WOFTechItem> getTechItemById(const std::string& id) const {
    return _items.contains(id) ? _items.at(id) : Ref<WOFTechItem>();
  }
  int getTechLevelById(const std::string& id) const { return _items.contains(id) ? _items.at(id)->getLevel() : 0; }

 private:
  std::map<std::string, Ref<WOFTechItem>> _items;
};
