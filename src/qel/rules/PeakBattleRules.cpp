#include "qel/rules/PeakBattleRules.h"

#include <algorithm>

#include "database/DataReader.h"
#include "foundation/Format.h"
#include "foundation/TimeUtil.h"

namespace {

int64_t getPeakPoints(std::string_view name) { return DataReader::getConfigValue("TopBattle_Score")[name].asInt(); }

}  // namespace

bool PeakBattleRules::isBattleDay(int64_t time) {
  constexpr int kMonday = 2;
  return TimeUtil::remoteDate(time).wday != kMonday;
}

bool PeakBattleRules::isBattleTime(int64_t time) {
  const DateTime date = TimeUtil::remoteDate(time);
  const int64_t second = date.hour * 3600 + date.min * 60 + date.sec;
  const Value& window = DataReader::getConfigValue("TopBattle_BattleTime");
  return TimeUtil::getSecByString(window[0].text()) < second && second < TimeUtil::getSecByString(window[1].text());
}

const Value& PeakBattleRules::findTier(int64_t score) {
  static const Value kNone;
  const size_t count = DataReader::getRecordById("CrossBusiness", "Top_Battle")["CrossConfig"]["Rank_List"].size();
  const Value* reached = &kNone;
  for (size_t number = 1; number <= count; ++number) {
    const Value& tier = DataReader::getRecordById("TopBattle", StringFormat("Top_Battle_Rank_{}", number));
    if (tier["MinimumPoints"].asInt() <= score) reached = &tier;
  }
  return *reached;
}

PeakBattleRules::ScoreChange PeakBattleRules::rateWin(int64_t winsBefore, bool wasWeaker) {
  return {.winScore = getPeakPoints("win"),
          .winningStreak = std::min(winsBefore * getPeakPoints("streak"), getPeakPoints("mostStreak")),
          .weakBeatWinScore = wasWeaker ? getPeakPoints("weakWin") : 0};
}

PeakBattleRules::ScoreChange PeakBattleRules::rateLoss(bool wasWeaker) {
  return {.loseScore = getPeakPoints("lose"), .weakBeatLoseScore = wasWeaker ? getPeakPoints("weakLose") : 0};
}
