#include "qel/gameplay/campaign/stage/model/StageRewards.h"

#include "qel/base/config/ConfigReader.h"
#include "qel/rules/Rewards.h"

Value StageRewards::getContent(const Value& rewardId) {
  return rewardId ? ConfigReader::getDataByNameIdAndKey("Reward", rewardId.asText(), "Content") : Value();
}

Value StageRewards::getDrops(std::string_view place) {
  Value lists = Value::list();
  for (const auto& [id, drop] : ConfigReader::getDataTable("Drop").entries())
    if (drop["Where"].text() == place) lists.add(getContent(drop["Reward"]));
  return Rewards::merge(lists);
}
