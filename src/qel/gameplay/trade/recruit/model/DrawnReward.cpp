#include "qel/gameplay/trade/recruit/model/DrawnReward.h"

#include <algorithm>

#include "qel/assets/style/Colors.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/base/systems/RewardSystem.h"

DrawnReward::DrawnReward(const Value& entry) : data(entry), code(entry["code"].asText()) {
  const std::string_view table = RewardSystem::getConfigNameById(code);
  if (table == "HeroBase" || table == "EquipBase")
    rarity = ConfigReader::getRecordById(table, code)["Rarity"].asInt32();
  if (table == "HeroBase")
    kind = entry.has("targetItemId") ? RecruitRewardType::kHeroConvert : RecruitRewardType::kHero;
  else if (ConfigReader::getDataByNameIdAndKey("Item", code, "Page") == "FRAGMENT")
    kind = RecruitRewardType::kPiece;
  const ColorType plain = kind == RecruitRewardType::kPiece ? ColorType::kGreen : ColorType::kWhite;
  quality = rarity > 0 ? RewardSystem::getQualityOfRarity(rarity) : static_cast<int>(plain);
}

int DrawnReward::getBestQuality(const Value& rewards) {
  int best = 1;
  for (const Value& reward : rewards.items()) best = std::max(best, DrawnReward(reward).quality);
  return best;
}
