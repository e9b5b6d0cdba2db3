#pragma once

#include "engine/stage/StageProbe.h"
#include "qel/gameplay/events/activity/controller/ActivitySystem.h"
#include "qel/rules/ActivityRules.h"
#include "server/features/events/activity/Activities.h"
#include "server/world/Mail.h"
#include "story/StoryAgent.h"
#include "story/StoryDirector.h"
#include "tests/support/PlayingTest.h"

// Has the veteran, for the events that are played.
class PlayEventTest : public PlayingTest {
 protected:
  PlayEventTest() : PlayingTest(kVeteran) {}

  ActivitySystem& events() { return system<ActivitySystem>(); }
  RunningActivity running(const char* id) { return *Activities::find(player(), id); }

  void openPage(const char* id) {
    open("ActivityView", Value::map({{"id", id}}));
    waitForServer();
    step(1);
  }
  // Enters the event by its poster in the hub.
  void enter(const char* id) {
    openPage(id);
    tapAndWait("main.page.main.btn_go");
  }
  void onServer(const Callback<void()>& work) {
    ASSERT_EQ(server->perform(work), GS_SUCCESS);
    events().requestActivityExtraData();
    waitForServer();
  }
  GameServer::Answer act(const char* id, int subCommand, Value params = {}) {
    return ask(42402, Value::map({{"activityId", id}, {"params", params.set("doActivityType", subCommand)}}));
  }
  bool playUntilView(std::string_view view) {
    return playUntil([&] { return topView() == view; });
  }
  story::StoryAgent& stories() { return system<story::StoryDirector>().getStoryAgent(); }
  void skipStories() {
    ASSERT_TRUE(playUntil([&] {
      stories().skip();
      if (stories().isRunning()) StageProbe::tapAt({568, 80});
      return !stories().isRunning();
    }));
  }
  void dismissRewards() {
    ASSERT_TRUE(playUntilView("getRewardView")) << topView();
    step(2);
    pressBack();
  }
  void passUntil(int64_t time) {
    server->shiftClock(time - server->now());
    step(2);
    waitForServer();
  }
  int countMails(std::string_view configId) {
    const Value mails = Mail::list(player());
    return static_cast<int>(std::ranges::count_if(
        mails.entries(), [configId](const Value::Entry& mail) { return mail.value["mailConfigId"] == configId; }));
  }
};
