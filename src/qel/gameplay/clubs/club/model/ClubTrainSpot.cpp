#include "qel/gameplay/clubs/club/model/ClubTrainSpot.h"

#include <algorithm>

#include "qel/base/config/ConfigReader.h"

std::vector<ClubTrainSpot> ClubTrainSpot::readAll(const Value& trainingHeroes) {
  std::vector<ClubTrainSpot> spots;
  for (const auto& [id, entry] : trainingHeroes.entries()) {
    const Value& row = ConfigReader::getRecordById("ClubTrainSpot", id);
    if (!row) continue;
    spots.push_back({.id = id, .order = row["Order"].asInt32(), .canAddExp = entry["canAddExp"].isOn()});
    if (const Value& hero = entry["briefInfo"])
      spots.back().briefInfo = {hero["heroId"].asText(), hero["quality"].asInt32(), hero["level"].asInt32(),
                                hero["exp"].asInt(), hero["lvUpExp"].asInt()};
  }
  std::ranges::sort(spots, {}, &ClubTrainSpot::order);
  return spots;
}

void ClubTrainMember::synchronize(const Value& entry) {
  rid = entry["rid"].asText();
  if (entry.has("nickname")) {
    nickname = entry["nickname"].asText();
    headImg = entry["headImg"].asText();
    headFrame = entry["headFrame"].asText();
    level = entry["level"].asInt32();
  }
  receiveBoostTimes = entry["receiveBoostTimes"].asInt32(receiveBoostTimes);
  canBoost = entry["canBoost"].asFlag(canBoost);
  if (entry.has("trainingHeroes")) trainingHeroes = ClubTrainSpot::readAll(entry["trainingHeroes"]);
}

int ClubTrainMember::getReceivesLeft() const {
  return std::max(0, ConfigReader::getConfigValue("ClubTrainReceivedTimes").asInt32() - receiveBoostTimes);
}
