#include "qel/gameplay/contests/pageant/fansClub/BeautyFansClub.h"

#include "qel/base/config/ConfigReader.h"
#include "qel/gameplay/player/bag/model/ItemKinds.h"

void FansClubSlot::synchronize(const Value& data) {
  if (data["heroId"]) _heroId = data["heroId"].asText();
  if (data["unlock"].isOn()) _unlock = true;
}

BeautyFansClub::BeautyFansClub(const std::string& id) : _config(ConfigReader::getRecordById("FlowerFanClub", id)) {}

void BeautyFansClub::sync(const Value& data) {
  if (data["leaderActive"].isOn()) _leaderActive = true;
  if (data["viceLeaderActive"].isOn()) _viceLeaderActive = true;
  _exp = data["exp"].asInt(_exp);
  _level = data["level"].asInt32(_level);
  for (size_t slot = 0; slot < _members.size(); ++slot)
    _members[slot].synchronize(data["members"][std::to_string(slot)]);
  _flowerProduce = data["flowerProduce"].asNumber(_flowerProduce);
  if (data["hangUpProduce"]) _hangUpProduce = data["hangUpProduce"];
}

bool BeautyFansClub::isTopLevel() const {
  return !ConfigReader::getRecordById("FlowerFanClubExp", std::to_string(_level + 1));
}

int64_t BeautyFansClub::getFansClubExpByLv(int level) {
  const Value& record = ConfigReader::getRecordById("FlowerFanClubExp", std::to_string(level));
  return (record ? record : ConfigReader::getRecordById("FlowerFanClubExp", "1"))["NeedExp"].asInt();
}

std::string BeautyFansClub::getExtraItemId() const {
  for (const auto& [id, amount] : _hangUpProduce.entries())
    if (id != CurrencyIdKind::kFansClub && amount.asNumber() > 0) return std::string(id);
  return {};
}

const Value& BeautyFansClub::getSkill() const {
  return ConfigReader::getRecordById("Skill", getSkillId())["AttrEffect"][0];
}
