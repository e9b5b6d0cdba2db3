#include "qel/base/systems/RewardSystem.h"

#include <algorithm>

#include "qel/base/config/ConfigReader.h"
#include "qel/base/text/Strings.h"

namespace RewardSystem {
namespace {

const Value& findRecord(std::string_view id) {
  static const Value kNone;
  const RewardKind* kind = RewardKind::find(id);
  return kind ? ConfigReader::getRecordById(kind->table, id) : kNone;
}

std::string idOf(const Value& reward) { return reward.has("id") ? reward["id"].asText() : reward["code"].asText(); }

}  // namespace

std::string_view getConfigNameById(std::string_view id) {
  const RewardKind* kind = RewardKind::find(id);
  return kind ? kind->table : std::string_view();
}

std::string getNameById(std::string_view id) { return Strings::get(findRecord(id)["Name"].text()); }
std::string getName(const Value& reward) { return getNameById(idOf(reward)); }

int getQualityOfRarity(int64_t rarity) { return static_cast<int>(std::clamp<int64_t>(rarity - 8, 1, 7)); }

int getQuality(const Value& reward) {
  const Value& record = findRecord(idOf(reward));
  if (record.has("Quality")) return record["Quality"].asInt32(1);
  if (record.has("Rarity"))
    return getQualityOfRarity((reward.has("rarity") ? reward["rarity"] : record["Rarity"]).asInt(11));
  return 1;
}

Value getFunctionDesc(const Value& reward) {
  const Value& record = findRecord(idOf(reward));
  // The column with the description is named differently in the tables of skins and heroes.
  constexpr std::string_view kColumns[] = {"FunctionDesc", "FunctionDes", "Desc", "RoleDesc"};
  const auto column = std::ranges::find_if(kColumns, [&](std::string_view name) { return record.has(name); });
  if (column == std::end(kColumns)) return "";
  const Value& keys = record[*column];
  if (!keys.isList()) return Strings::get(keys.text());
  Value texts = Value::list();
  for (const Value& key : keys.items()) texts.add(Strings::get(key.text()));
  return texts;
}

Value parseInfo(const Value& reward) {
  std::string id = idOf(reward);
  const RewardKind* kind = RewardKind::find(id);
  Value info = reward;
  info.set("id", id);
  info.set("rewardType", reward.has("type") ? reward["type"] : Value(kind ? kind->type : RewardType::kItem));
  return info;
}

}  // namespace RewardSystem
