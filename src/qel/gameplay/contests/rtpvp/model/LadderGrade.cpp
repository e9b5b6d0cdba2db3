#include "qel/gameplay/contests/rtpvp/model/LadderGrade.h"

#include <algorithm>

#include "qel/base/config/ConfigReader.h"
#include "qel/base/text/Strings.h"

void LadderGrade::synchronize(const LadderStanding& standing) {
  _score = standing.score;
  _gradeId = standing.grade;
  _config = ConfigReader::getRecordById("RTPKGrade", std::to_string(_gradeId));
}

bool LadderGrade::isScoreTypeGrade() const {
  return std::ranges::count(ConfigReader::getConfigValue("RTPK_UpgradeType2").items(), Value(_gradeId)) > 0 ||
         ConfigReader::getConfigValue("RTPK_HighestGrade") == _gradeId;
}

std::string LadderGrade::getName() const { return _config ? Strings::get(_config["Name"].text()) : ""; }

float LadderGrade::getProgress(int64_t score) const {
  const int64_t span = std::max<int64_t>(1, getScoreHigh() - getScoreLow());
  return std::clamp(static_cast<float>(score - getScoreLow()) / static_cast<float>(span), 0.f, 1.f);
}

std::string LadderGrade::getProgressText() const {
  return std::to_string(std::min(_score, getScoreHigh()) - getScoreLow()) + "/" +
         std::to_string(getScoreHigh() - getScoreLow());
}
