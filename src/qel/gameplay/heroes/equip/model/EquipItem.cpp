#include "qel/gameplay/heroes/equip/model/EquipItem.h"

#include <algorithm>

#include "foundation/Format.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/base/systems/RewardSystem.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/heroes/equip/model/MagicEffects.h"

namespace {

const Value& fieldOfEquipment(std::string_view equipId, const char* column) {
  return ConfigReader::getDataByNameIdAndKey("EquipBase", equipId, column);
}

}  // namespace

std::string EquipItem::getName(std::string_view equipId) {
  return Strings::get(fieldOfEquipment(equipId, "Name").text());
}

int EquipItem::getQuality(std::string_view equipId) { return RewardSystem::getQualityOfRarity(getRarity(equipId)); }
int EquipItem::getRarity(std::string_view equipId) { return fieldOfEquipment(equipId, "Rarity").asInt32(); }
std::string EquipItem::getSkill(std::string_view equipId) { return fieldOfEquipment(equipId, "Skill").asText(); }

int EquipItem::getEquipSkillMaxLevel(std::string_view equipId) {
  return static_cast<int>(fieldOfEquipment(equipId, "SkillLevels").size());
}

std::string EquipItem::getLevelStr(int level, const Value& limit) {
  return limit ? StringFormat("Lv.{}/{}", level, limit.asText()) : StringFormat("Lv.{}", level);
}

void EquipItem::synchronize(const Value& data, std::string_view uid) {
  _uid = uid;
  _index = Value(uid).asInt();
  _growth.level = data["level"].asInt32(_growth.level);
  _growth.star = data["star"].asInt32(_growth.star);
  _score = _growth.getScore();
  _ts = data["ts"].asInt(_ts);
  if (data.has("owner")) _owner = data["owner"].asText();
  if (data.has("enchant")) {
    _growth.badgeId = data["enchant"]["itemId"].asText();
    _magicEffects = MagicEffects::fromServer(data["enchant"]["effect"]);
  }
}

Value EquipItem::getIconInfo(bool withWearer) const {
  Value info = Value::map({{"id", getId()}, {"level", getLevel()}, {"star", getStar()}, {"rarity", getRarity()}});
  if (!_growth.badgeId.empty()) info.set("badgeId", _growth.badgeId);
  if (withWearer && hasOwner()) info.set("owner", _owner);
  return info;
}

const Value& EquipItem::getNextStarConfig() const { return ConfigReader::getRecordById("EquipStar", getNextStarId()); }

std::vector<EquipAttr> EquipItem::getAttrList(std::optional<int> level, std::optional<int> starId) const {
  return EquipGrowth{_growth.prototype, level.value_or(getLevel()), starId.value_or(getStar()), {}}.getAttrList();
}

EquipSkillDisplay EquipItem::getSkillDisplay() const {
  const int level = _growth.getSkillLevel();
  return {.id = std::string(getPrototype().getSkill()),
          .level = level,
          .equipLevel = getConfig()["SkillLevels"][level].asInt32(getLevel()),
          .skillLevel = std::max(level, 1)};
}

Value EquipItem::getUpStarCostItem() const {
  Value items = getUpStarCost(getNextStarId());
  if (!items.empty()) items.eraseAt(0);
  return items;
}
