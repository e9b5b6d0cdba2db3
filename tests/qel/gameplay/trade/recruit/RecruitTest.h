#pragma once

#include "engine/stage/StageProbe.h"
#include "qel/gameplay/events/activity/controller/ActivitySystem.h"
#include "qel/gameplay/trade/recruit/controller/RecruitSystem.h"
#include "server/features/events/activity/Activities.h"
#include "server/world/Mail.h"
#include "tests/support/PlayingTest.h"

// Tests the recruit screen as the veteran.
class RecruitTest : public PlayingTest {
 protected:
  RecruitTest() : PlayingTest(kVeteran) {}

  RecruitSystem& recruits() { return system<RecruitSystem>(); }
  RunningActivity running(std::string_view type) { return Activities::findByType(player(), type).at(0); }
  void arrange(const Callback<void()>& work) {
    ASSERT_EQ(server->perform(work), GS_SUCCESS);
    recruits().requestRenewFreeDraws();
    waitForServer();
  }
  void hold(std::string_view itemId, int64_t amount) {
    arrange([&] { player().set({"bag", "items", itemId, "count"}, amount); });
  }
  Value findMail(std::string_view configId) {
    const Value mails = Mail::list(player());
    for (const auto& [id, mail] : mails.entries())
      if (mail["mailConfigId"] == configId) return mail;
    return {};
  }

  // Opens a tab: 1 is the hero box, 2 the rate-up event, 3 the normal page.
  void openTab(int tab) {
    open("recruitHeroView");
    step(1);
    tapAndWait("tabs.tab_" + std::to_string(tab));
    step(0.7);
  }
  // These two return the path of a node on the normal page, or on that of the rate-up event.
  static std::string normal(const char* path) { return std::string("recruitHeroNormalView.") + path; }
  static std::string rateUp(const char* path) { return std::string("LimitHeroUpView.") + path; }

  void awaitView(const std::string& view) {
    ASSERT_TRUE(playUntil([&] { return topView() == view; })) << view << '\n' << screen();
  }
  // Watches all cards that were drawn. Returns 0 if no hero had an entrance.
  int watchCards() {
    int entrances = 0;
    EXPECT_TRUE(playUntil([&] {
      if (topView() == "recruitShowHeroView") {
        ++entrances;
        StageProbe::tapAt({568, 320});
      }
      return topView().ends_with("ResultView") && isShown("main.btn_ok");
    })) << screen();
    return entrances;
  }
  void closeRewards() {
    awaitView("getRewardView");
    step(2);
    pressBack();
  }
};
