#pragma once

#include <algorithm>

#include "qel/base/config/ConfigReader.h"
#include "qel/gameplay/campaign/stage/model/BaseStagePoint.h"

// A point of the elite stage. It can be won only a few times a day.
class EliteStagePoint : public BaseStagePoint {
 public:
  explicit EliteStagePoint(std::string pointId) : BaseStagePoint(std::move(pointId), "StagePoint") {}

  static int getDailyChallenges() { return ConfigReader::getConfigValue("EliteStage_Times").asInt32(); }
  int getChallengeTimes() const override { return std::max(0, getDailyChallenges() - _winsToday); }
  void setWinsToday(int wins) { _winsToday = wins; }

 private:
  int _winsToday = 0;
};
