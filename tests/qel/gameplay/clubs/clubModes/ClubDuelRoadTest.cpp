#include <gmock/gmock.h>

#include "foundation/Clock.h"
#include "server/player/Deeds.h"
#include "tests/qel/gameplay/clubs/clubModes/ClubModesRoad.h"

class ClubDuelRoadTest : public ClubModesRoad {
 protected:
  static constexpr int64_t kHour = 3600, kDay = 86400;
  const int64_t monday = Calendar::now(*server, "ClubDuel").nextRunStart;
};

TEST_F(ClubDuelRoadTest, HisDonationsScoreOnTuesdayAndPayOnce) {
  shiftTo(monday + kDay + 5);
  server->perform([this] { Deeds::note(player(), "donated", 5); });
  enter("duel");
  EXPECT_EQ(text("clip.score_1.score_1.txt_score"), "100");
  EXPECT_EQ(text("clip.star_1.star_1.name.txt"), player()["nickname"].asText());
  EXPECT_TRUE(isShown("clip.star_2.star_2.empty"));
  tapAndWait("clip.bottom.bottom.btn_rank");
  EXPECT_TRUE(isShown("main.board.list.0"));
  goBack();
  tapAndWait("clip.bottom.bottom.btn_report");
  step(1);
  EXPECT_EQ(text("main.list.0.txt_state"), Strings::get("ClubPk_UI16"));
  EXPECT_FALSE(isShown("main.list.1.result"));

  shiftTo(monday + 6 * kDay + kHour);
  enter("duel");
  tapAndWait("clip.bottom.bottom.btn_report");
  step(1);
  EXPECT_THAT(text("main.list.0.result.first.txt"), testing::HasSubstr(club()["name"].asText()));
  EXPECT_TRUE(isShown("main.list.4.result"));
  const int64_t mails = countMailsOf(player(), "ClubDuelMatch");
  EXPECT_GE(mails, 1);
  shiftTo(monday + 14 * kDay);
  EXPECT_EQ(countMailsOf(player(), "ClubDuelMatch"), mails);
}

TEST_F(ClubDuelRoadTest, TheTitleTellsThePhase) {
  const std::pair<int64_t, const char*> cases[] = {{kHour, "ClubPk_Preview"},
                                                   {kDay + kHour, "ClubPk_Countdown"},
                                                   {2 * kDay - 600, "ClubPk_CountdownNext"},
                                                   {6 * kDay + kHour, "ClubPk_CountdownNextDuel"}};
  for (const auto& [sinceMonday, key] : cases) {
    shiftTo(monday + sinceMonday);
    enter("duel");
    EXPECT_EQ(text("clip.phase.phase.txt_title"), Strings::get(key));
  }
  EXPECT_THAT(text("clip.phase.phase.txt_time"), testing::StartsWith("46:59:"));
  Clock::step(kHour * 1000);
  step(1.2);
  EXPECT_THAT(text("clip.phase.phase.txt_time"), testing::StartsWith("45:59:"))
      << "the countdown must be right after the machine has slept";
  const int own = Value(text("clip.title_1.title_1.txt_points")).asInt32(),
            rivals = Value(text("clip.title_2.title_2.txt_points")).asInt32();
  EXPECT_EQ(text("clip.match.match.txt_name"), Strings::get(own > rivals   ? "ClubPk_Won"
                                                            : own < rivals ? "ClubPk_Lost"
                                                                           : "ClubPk_Drawn"));
  takePicture("duel_sunday");
}
