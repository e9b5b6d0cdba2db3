#include <gmock/gmock.h>

#include "foundation/TimeUtil.h"
#include "qel/gameplay/contests/tournament/model/ZyvFightClock.h"

namespace {

ZyvFight makeHeatInRoundTwo() {
  const Value times =
      Value::map({{"startTime", 100}, {"stopFormTime", 135}, {"beginFightTime", 140}, {"endTime", 155}});
  const Value rivals = Value::list(
      {Value::map({{"round", 1}, {"result", 1}, {"rewardState", 1}}), Value::map({{"round", 2}, {"rewardState", 1}})});
  ZyvFight heat;
  heat.synchronize(Value::map({{"round", 2}, {"stageTimeInfo", times}, {"rivals", rivals}}));
  heat.synchronize(Value::map({{"applyEndTime", "20:00:00"}, {"matchStartTime", 60}, {"rankShowTime", "00:30:00"}}));
  return heat;
}

TEST(ZyvFightTest, EachBoundBelongsToTheEarlierStatus) {
  using namespace kTimeStatus;
  ZyvFight heat = makeHeatInRoundTwo();
  const std::pair<int, int> cases[] = {
      {100, kApply}, {135, kPreEmbattle}, {136, kPreNoEmbattle}, {155, kFighting}, {156, kEnd}};
  for (const auto& [now, status] : cases)
    EXPECT_EQ(ZyvFightClock(heat, now).getCurRoundTimeStatus(), status) << "second " << now;
  EXPECT_EQ(ZyvFightClock(heat, 110).getRemainTime(kPreEmbattle).text, "00:25");
  heat.synchronize(Value::map({{"round", 14}}));
  EXPECT_EQ(ZyvFightClock(heat, 110).getCurRoundTimeStatus(), kEnd);
}

TEST(ZyvFightTest, TheDayCountsDownToItsNextStep) {
  const struct {
    const char* clock;
    const char* textId;
    int seconds, untilStart;
  } cases[] = {
      {"04:00:00", "ZyvFight_Text77", 3600, 0},
      {"19:59:00", "ZyvFight_Text73", 60, 120},
      {"20:00:00", "", 0, 60},
      {"20:00:10", "ZyvFight_Text74", 50, 50},
      {"20:29:00", "ZyvFight_Text76", 60, 0},
      {"23:00:00", "ZyvFight_Text77", 6 * 3600, 0},
  };
  const ZyvFight heat = makeHeatInRoundTwo();
  for (const auto& [time, textId, seconds, untilStart] : cases) {
    const ZyvFightClock clock(heat, TimeUtil::remoteTime(TimeUtil::parseTime(time, {.year = 2026})));
    const auto countdown = clock.getDayCountdown().value_or(ZyvFightClock::DayCountdown{});
    EXPECT_EQ(countdown.textId, textId) << time;
    EXPECT_EQ(countdown.seconds, seconds) << time;
    EXPECT_EQ(clock.getStartRemainTime().value_or(0), untilStart) << time;
  }
}

TEST(ZyvFightTest, TheBoxOfARoundWaitsForTheEndOfItsFight) {
  ZyvFight heat = makeHeatInRoundTwo();
  EXPECT_TRUE(ZyvFightClock(heat, 150).hasClaimableBox());
  heat.syncRoundBoxState(1, ZyvRivalInfo::kBoxClaimed);
  EXPECT_FALSE(ZyvFightClock(heat, 150).hasClaimableBox());
  EXPECT_TRUE(ZyvFightClock(heat, 156).hasClaimableBox());
}

}  // namespace
