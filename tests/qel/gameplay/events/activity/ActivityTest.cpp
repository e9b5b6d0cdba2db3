#include <gmock/gmock.h>

#include "foundation/Json.h"
#include "qel/assets/widgets/LuaTableView.h"
#include "qel/base/config/GameConfigs.h"
#include "qel/gameplay/events/activity/controller/ActivitySystem.h"
#include "qel/gameplay/events/activity/controller/ResourceDoubleManager.h"
#include "qel/gameplay/events/activity/model/TaskActivity.h"
#include "qel/gameplay/events/activity/view/widgets/ResourceDoubleWidget.h"
#include "qel/rules/ActivityRules.h"
#include "server/features/events/activity/ActivityTasks.h"
#include "server/player/Deeds.h"
#include "server/player/Drops.h"
#include "server/player/Inventory.h"
#include "server/world/Mail.h"
#include "tests/support/PlayingTest.h"

namespace {

class ActivityTest : public PlayingTest {
 protected:
  ActivityTest() : PlayingTest({{"level", 8}}) {}

  static std::string row(int number, std::string_view part) {
    return "main.page.main.list.table." + std::to_string(number) + ".row." + std::string(part);
  }
  ActivitySystem& events() { return system<ActivitySystem>(); }
  RunningActivity running(const char* id) { return *Activities::find(player(), id); }
  void openAt(const char* id) {
    open("ActivityView", Value::map({{"id", id}}));
    step(1);
  }
  void onServer(const Callback<void()>& work) {
    ASSERT_EQ(server->perform(work), GS_SUCCESS);
    events().requestActivityExtraData();
    waitForServer();
  }
  void claimFirst() {
    tapAndWait(row(1, "btn_take"));
    ASSERT_EQ(topView(), "getRewardView");
    step(2);
    pressBack();
  }
  void passUntil(int64_t time) {
    server->shiftClock(time - server->now());
    ASSERT_TRUE(playUntil([&] { return ActivitySystem::getCurSystemTime() >= time; }));
    step(2);
    waitForServer();
  }
  int countFestivalMails() {
    const Value mails = Mail::list(player());
    return static_cast<int>(std::ranges::count_if(mails.entries(), [](const Value::Entry& mail) {
      return mail.value["mailConfigId"] == "ActivityEnd" &&
             writeJson(mail.value).find("IM_Lantern") != std::string::npos;
    }));
  }
};

TEST_F(ActivityTest, AFinishedTaskMovesUpRaisesTheRedPointAndPaysOnce) {
  onServer([&] { Deeds::note(player(), "signedIn", 2); });
  EXPECT_TRUE(events().getActivityById("SchoolFestival")->hasRedPoint());
  tap("entries.events");
  tap("main.tabs.SchoolFestival");
  step(1);
  EXPECT_EQ(text(row(1, "txt_title")), "Sign in on 2 days");
  claimFirst();
  EXPECT_EQ(count("IM_Lantern"), 10);
  EXPECT_EQ(text(row(1, "txt_title")), "Win 5 stage battles");
  EXPECT_EQ(events().getActivityById<TaskActivity>("SchoolFestival")->getSortActivityList().back()->getId(),
            "Festival_2");
  EXPECT_FALSE(events().getActivityById("SchoolFestival")->hasRedPoint());
}

TEST_F(ActivityTest, ALoopedListStartsOverUntilItsRoundsAreUsedUp) {
  openAt("LanternRounds");
  auto playRound = [&] {
    onServer([&] {
      RunningActivity rounds = running("LanternRounds");
      for (int task = 1; task <= 6; ++task) ActivityTasks::finish(rounds, "Rounds_" + std::to_string(task), task > 1);
    });
    claimFirst();
  };
  playRound();
  EXPECT_EQ(text("main.page.main.list.table.0.head.top.txt_loop"), "Rounds left: 4/5");
  EXPECT_EQ(text(row(1, "progress.txt_progress")), "0/4");
  onServer([&] { running("LanternRounds").set("loopLeft", 1); });
  playRound();
  EXPECT_EQ(text("main.page.main.list.table.0.head.top.txt_loop"), "Rounds left: 0/5");
  EXPECT_TRUE(isShown(row(1, "img_done")));
}

TEST_F(ActivityTest, AnExchangeAsksHowManyKeepsItsPlaceAndCanBeSilenced) {
  onServer([&] { Inventory::give(player(), "IM_Lantern", 123); });
  const int64_t draws = count("IM_DiamondDraw");
  openAt("LanternMarket");
  tap(row(1, "btn_take"));
  takePicture("ActivityHowMany");
  tapAndWait("main.node_button.__button_2__.btn_redeem");
  step(2);
  pressBack();
  EXPECT_EQ(count("IM_DiamondDraw"), draws + 3);
  EXPECT_EQ(count("IM_Lantern"), 3);
  EXPECT_EQ(text(row(1, "txt_title")), "Fortune stall");
  EXPECT_FALSE(isShown(row(1, "btn_take")));

  tapAndWait(row(2, "picture"));
  EXPECT_EQ(running("LanternMarket").get("exchangeList.Market_Energy.isReminding"), false);
  EXPECT_TRUE(events().getActivityById("LanternMarket")->hasRedPoint());
  events().requestDoActivity("LanternMarket", Value::map({{"doActivityType", "102"}, {"exchangeId", "Market_Gold"}}));
  waitForServer();
  EXPECT_FALSE(events().getActivityById("LanternMarket")->hasRedPoint());
}

TEST_F(ActivityTest, AnEventStandsFurtherUpOnItsLastDay) {
  const auto isRollCallFirst = [this] {
    open("ActivityView");
    const float rollCall = node("main.tabs.RollCall").getPosition().y;
    const float festival = node("main.tabs.SchoolFestival").getPosition().y;
    pressBack();
    return rollCall > festival;
  };
  EXPECT_FALSE(isRollCallFirst());
  passUntil(running("RollCall").getEndTime() - 3600);
  EXPECT_TRUE(isRollCallFirst());
}

TEST_F(ActivityTest, ATextPageFollowsItsLink) {
  openAt("RollCall");
  tapAndWait("main.page.main.btn_go");
  EXPECT_EQ(topView(), "MonthSignInView");
}

TEST_F(ActivityTest, DropsAreDoubledAndBadgedOnlyOverTheWeekend) {
  auto rateAt = [&](const char* place) {
    double rate = 1;
    for (const auto& listener : Drops::kRate.getAll()) rate *= listener.function(player(), place);
    return rate;
  };
  Node* badge = ResourceDoubleWidget::addTo(
                    ResourceDoubleWidget::createTipTitleIcon({}, ResourceDoubleIconType::kRed), &node("entries.events"),
                    [&] { return events().getResourceDoubleActivitySystem()->getDoubleResConfigByEvn({"NORMAL"}); })
                    ->getView();
  EXPECT_TRUE(badge->isVisible());
  EXPECT_EQ(text("entries.events.double_badge.label"), "Drops x2");
  takePicture("ActivityBadge");
  for (const bool isClosed : {true, false}) {
    GameConfigs::set("closeResourceDoubleActivity", isClosed);
    onServer({});
    EXPECT_EQ(badge->isVisible(), !isClosed);
  }
  EXPECT_EQ(rateAt("ELITE"), 2);
  EXPECT_EQ(rateAt("M01P01"), 1);
  passUntil(running("DoubleDrop").getEndTime());
  EXPECT_FALSE(badge->isVisible());
  EXPECT_EQ(rateAt("ELITE"), 1);
}

TEST_F(ActivityTest, ARunThatEndsClosesItsPageMailsOnceAndTheNextStartsFromNothing) {
  onServer([&] { Deeds::note(player(), "itemSpent", 500, "IR_Diamond"); });
  const std::string id = running("SchoolFestival").getId();
  const int64_t end = running("SchoolFestival").getEndTime();
  openAt("SchoolFestival");
  bool hasClosed = false;
  events().getActivityById(id)->whenClosed([&] { hasClosed = true; });
  passUntil(end);
  EXPECT_TRUE(hasClosed);
  EXPECT_FALSE(events().getActivityById(id));
  EXPECT_FALSE(node("main.tabs").getChildByName("SchoolFestival"));

  const Value claim = Value::map({{"doActivityType", 101}, {"taskId", "Festival_6"}});
  EXPECT_EQ(ask(42402, Value::map({{"activityId", id}, {"params", claim}})).resCode, ActivityRules::kOver);
  passUntil(end + 2 * ActivityRules::kDaySeconds);
  tap("main.groups.group1");
  EXPECT_TRUE(isShown("main.tabs.SchoolFestival"));
  EXPECT_EQ(ask(42402, Value::map({{"activityId", id}, {"params", claim}})).resCode, ActivityRules::kOver);
  EXPECT_EQ(ask(42402, Value::map({{"activityId", "SchoolFestival"}, {"params", claim}})).resCode, GS_NOT_DONE);
  logInAgain();
  EXPECT_EQ(countFestivalMails(), 1);
  server->perform([&] { Mail::takeAll(player()); });
  EXPECT_EQ(count("IM_Lantern"), 30);
}

TEST_F(ActivityTest, ANewDayRestartsOnlyDailyListsAndMailsWhatWasEarned) {
  onServer([&] {
    Deeds::note(player(), "stageWon", 2);
    RunningActivity drill = running("MorningDrill");
    ActivityTasks::finish(drill, "Drill_6", false);
  });
  const int64_t bandages = count("IM_Bandage");
  passUntil(server->now() + ActivityRules::kDaySeconds);
  server->perform([&] { Mail::takeAll(player()); });
  EXPECT_EQ(count("IM_Bandage"), bandages + 2);
  auto wins = [&](const char* id, const char* task) {
    return events().getActivityById<TaskActivity>(id)->getActivityTaskById(task)->getTaskValueList()[0].currentValue;
  };
  EXPECT_EQ(wins("MorningDrill", "Drill_2"), 0);
  EXPECT_EQ(wins("SchoolFestival", "Festival_1"), 2);
}

TEST_F(ActivityTest, AChildOpensWithItsDayAndItsTasksAreClaimedThroughItsParent) {
  const int64_t tomorrow = server->now() + ActivityRules::kDaySeconds;
  onServer([&] {
    RunningActivity drill = running("MorningDrill"), parent = running("SchoolFestival");
    ActivityTasks::finish(drill, "Drill_4", false);
    Value child = Value::map({{"startTime", tomorrow * 1000}, {"endTime", parent.get("endTime")}});
    parent.set("subActivities.MorningDrill", child.set("taskList", drill.get("taskList")));
  });
  EXPECT_FALSE(events().isCarnivalHasCanReceiveTask("SchoolFestival"));
  const Value claim = Value::map({{"doActivityType", 101}, {"taskId", "Drill_4"}});
  int refusal = 0;
  events().requestDoChildActivity("SchoolFestival", "MorningDrill", claim, {},
                                  [&](const Response& response) { refusal = response.resCode; });
  waitForServer();
  EXPECT_EQ(refusal, GS_NOT_OPEN);

  onServer([&] { running("SchoolFestival").set("subActivities.MorningDrill.startTime", 0); });
  EXPECT_THAT(events().getClaimableChildIds("SchoolFestival"), testing::ElementsAre("MorningDrill"));
  const int64_t diamonds = count("IR_Diamond");
  events().requestDoActivity(*events().getActivityById("SchoolFestival")->getSubActivityById("MorningDrill"), claim);
  waitForServer();
  EXPECT_EQ(count("IR_Diamond"), diamonds + 5);
  EXPECT_FALSE(events().isCarnivalHasCanReceiveTask("SchoolFestival"));
}

TEST_F(ActivityTest, TheHeadComesBackAfterItsCellServedAsARow) {
  openAt("SchoolFestival");
  auto& table = dynamic_cast<LuaTableView&>(node("main.page.main.list.table"));
  table.scrollToCell(8);
  EXPECT_EQ(text(row(8, "txt_title")), "Win 120 stage battles");
  takePicture("ActivityScrolled");
  table.scrollToCell(0);
  EXPECT_TRUE(isShown("main.page.main.list.table.0.head"));
  EXPECT_FALSE(isShown("main.page.main.list.table.0.row"));
}

TEST_F(ActivityTest, WithoutEventsTheHubSaysSo) {
  openAt("RollCall");
  onServer([&] {
    for (const std::string& id : events().getAllActivityIds()) player().erase({"activities", id});
  });
  EXPECT_TRUE(isShown("main.empty"));
  takePicture("ActivityNone");
}

TEST_F(ActivityTest, TheServerRefuses) {
  onServer([&] {
    RunningActivity festival = running("SchoolFestival");
    ActivityTasks::finish(festival, "Festival_1", true);
    ActivityTasks::finish(festival, "Festival_2", false);
    Inventory::give(player(), "IM_Lantern", 200);
  });
  expectRefusals({
      {"twice", 42402, R"({"activityId":"SchoolFestival","params":{"doActivityType":101,"taskId":"Festival_1"}})",
       GS_TAKEN_ALREADY},
      {"not done", 42402, R"({"activityId":"SchoolFestival","params":{"doActivityType":101,"taskId":"Festival_3"}})",
       GS_NOT_DONE},
      {"another event's task", 42402,
       R"({"activityId":"MorningDrill","params":{"doActivityType":101,"taskId":"Festival_2"}})", GS_WRONG_PARAMETERS},
      {"another run", 42402,
       R"({"activityId":"SchoolFestival%%%1","params":{"doActivityType":101,"taskId":"Festival_2"}})", 10806},
      {"locked", 42402, R"({"activityId":"SchoolFestival","params":{"doActivityType":101,"taskId":"Festival_2"}})",
       GS_NOT_OPEN, R"({"level":3})"},
      {"no such sub-command", 42402, R"({"activityId":"RollCall","params":{"doActivityType":101}})",
       GS_WRONG_PARAMETERS},
      {"no such child", 42401, R"({"activityId":"RollCall","childId":"SchoolFestival"})", GS_WRONG_PARAMETERS},
      {"more than is left", 42402,
       R"({"activityId":"LanternMarket","params":{"doActivityType":101,"exchangeId":"Market_Draw","exchangeAmount":4}})",
       GS_NONE_LEFT},
      {"less than one", 42402,
       R"({"activityId":"LanternMarket","params":{"doActivityType":101,"exchangeId":"Market_Draw","exchangeAmount":-1}})",
       GS_WRONG_PARAMETERS},
      {"too dear", 42402,
       R"({"activityId":"LanternMarket","params":{"doActivityType":101,"exchangeId":"Market_Draw"}})", GS_TOO_LITTLE,
       R"({"bag.items.IM_Lantern.count":39})"},
      {"entry's level", 42402,
       R"({"activityId":"LanternMarket","params":{"doActivityType":101,"exchangeId":"Market_Chest"}})", GS_NOT_OPEN},
  });
}

class VeteranActivityTest : public PlayingTest {
 protected:
  VeteranActivityTest() : PlayingTest(kVeteran) {}
};

// The events of other features are listed, too.
TEST_F(VeteranActivityTest, EveryListedEventHasAWholePage) {
  const auto listed = system<ActivitySystem>().getListedActivities();
  ASSERT_FALSE(listed.empty());
  for (const Ref<BaseActivity>& activity : listed) {
    SCOPED_TRACE(activity->getId());
    open("ActivityView", Value::map({{"id", activity->getId()}}));
    waitForServer();
    step(1);
    EXPECT_TRUE(isShown("main.page.main"));
    takePicture("Activity_" + ActivityRules::getRealId(activity->getId()));
    EXPECT_THAT(takeComplaints(), testing::IsEmpty());
    pressBack();
  }
}

}  // namespace
