#pragma once

#include <gmock/gmock.h>

#include "foundation/Json.h"
#include "qel/gameplay/events/activity/controller/ActivitySystem.h"
#include "qel/rules/ActivityRules.h"
#include "server/core/Guest.h"
#include "server/features/events/activity/ActivityTasks.h"
#include "server/player/Deeds.h"
#include "server/player/Inventory.h"
#include "server/world/Mail.h"
#include "tests/support/PlayingTest.h"

// Has a player of level 10 with diamonds and money to spend, on a day on which all events that reward run.
class RewardEventTest : public PlayingTest {
 protected:
  RewardEventTest() : PlayingTest({{"level", 10}, {"purse.cents", 100'000}}) {
    onServer([&] { Inventory::give(player(), "IR_Diamond", 5000); });
  }

  ActivitySystem& events() { return system<ActivitySystem>(); }
  RunningActivity running(const char* id) { return Activities::find(player(), id).value(); }
  void onServer(const Callback<void()>& work) {
    ASSERT_EQ(server->perform(work), GS_SUCCESS);
    events().requestActivityExtraData();
    waitForServer();
  }

  void openPage(const char* id) { open("ActivityView", Value::map({{"id", id}})); }
  // Enters the event by its poster in the hub.
  void enter(const char* id) {
    openPage(id);
    tapAndWait("main.page.main.btn_go");
    step(1);
  }
  void claim(const std::string& path) {
    tapAndWait(path);
    closeRewards();
  }
  void closeRewards() {
    ASSERT_EQ(topView(), "getRewardView");
    step(2);
    pressBack();
  }

  void passUntil(int64_t time) {
    server->shiftClock(time - server->now());
    ASSERT_TRUE(playUntil([&] { return ActivitySystem::getCurSystemTime() >= time; }));
    onServer({});
    step(2);
    waitForServer();
  }
  void passDays(int64_t days) { passUntil(server->now() + days * ActivityRules::kDaySeconds); }
  void passToLastDays(const char* id) { passUntil(running(id).getEndTime() - ActivityRules::kDaySeconds); }
  // Takes everything from the mails. Returns how much of this item came, which is 0 when called again.
  int64_t takeFromMails(const char* itemId) {
    const int64_t before = count(itemId);
    server->perform([&] { Mail::takeAll(player()); });
    return count(itemId) - before;
  }

  // Returns the parameters of a request to an event: the number of its command, and further fields.
  static Value action(std::string_view id, int subCommand, std::string_view fields = "{}") {
    return Value::map({{"activityId", id}, {"params", parseJson(fields).set("doActivityType", subCommand)}});
  }
  struct Refused {
    const char* name;
    int subCommand;
    std::string fields;
    int resCode;
  };
  void expectRefused(const char* id, std::initializer_list<Refused> cases) {
    for (const Refused& one : cases)
      expectRefusals({{one.name, 42402, writeJson(action(id, one.subCommand, one.fields)).c_str(), one.resCode}});
  }
};
