#include "foundation/Format.h"
#include "qel/assets/widgets/RedPoint.h"
#include "qel/base/scene/BaseSceneMediator.h"
#include "qel/base/server/ServerClock.h"
#include "qel/base/server/ServerEvents.h"
#include "qel/base/view/ViewEvents.h"
#include "qel/gameplay/shared/entries/EntryKeeper.h"
#include "qel/gameplay/shared/popups/HomePopupQueue.h"
#include "qel/utils/Guide.h"
#include "qel/utils/GuideState.h"
#include "tests/support/PlayingTest.h"
#include "tests/support/ScreenFaults.h"
#include "vosk/Actor.h"

class HomeTest : public PlayingTest {
 protected:
  struct Mode : Actor, EntryKeeper {
    bool tryEnter(const Value& data, const Callback<void(Value)>&) override { return entered.push_back(data), true; }
    bool hasRedPoint() override { return true; }
    void describeEntry(std::string_view, EntryState& state) override {
      state.isShown = isShown;
      state.status = "Ends in ${time}";
      state.endsAt = endsAt;
    }
    std::vector<Value> entered;
    bool isShown = true;
    int64_t endsAt = ServerClock::nowMs() / 1000 + 200000;
  };
  Ref<Mode> putInPlaceOf(std::string_view system) {
    auto mode = make<Mode>();
    game().getInjector()->mapValue(system, mode);
    return mode;
  }
  void reachLevel(int level) {
    dispatch(
        Event(EVT_SYNCHRONIZE_DIFF, Value::map({{"diff", Value::map({{"player", Value::map({{"level", level}})}})}})));
    step(0.1);
  }
};

TEST_F(HomeTest, ANewcomerSeesWhatIsOpenAndWhatComesNext) {
  EXPECT_EQ(text("player.txt_level"), "Level 1");
  EXPECT_FALSE(isShown("entries.tasks.red_point")) << "a locked entry must have no red dot";
  tap("player.about");
  EXPECT_EQ(topView(), "playerInfoView");
  pressBack();
  tap("player.btn_setting");
  EXPECT_EQ(topView(), "settingView");
  pressBack();
  tap("entries.signIn");
  EXPECT_EQ(topView(), "MonthSignInView");
  pressBack();
  EXPECT_FALSE(isShown("entries.club_btn"));
  reachLevel(3);
  EXPECT_TRUE(node("entries.club_btn.face").isGray());
  tap("entries.club_btn");
  EXPECT_EQ(toast(), "Reach level 5 to unlock this.");
}

TEST_F(HomeTest, ACardsSystemGivesItsStatusTheWayInAndTheHubsRedPoint) {
  const Ref<Mode> tournament = putInPlaceOf("ZyvFightSystem"), peak = putInPlaceOf("PeakBattleSystem");
  for (const char* other : {"ArenaSystem", "LadderMatchSystem", "ClubArenaSystem"})
    putInPlaceOf(other)->isShown = false;
  tournament->isShown = false;
  reachLevel(14);
  EXPECT_FALSE(isShown("entries.arena.red_point")) << "hidden and locked cards must not light the hub's red dot";
  tournament->isShown = true;
  tap("entries.arena");
  EXPECT_TRUE(isShown("cards.tournament.red_point"));
  EXPECT_EQ(text("cards.tournament.txt_status"), "Ends in 2d 7h");
  EXPECT_EQ(text("cards.peak.lock"), "Level 15");
  reachLevel(15);
  pressBack();
  EXPECT_TRUE(isShown("entries.arena.red_point"));
  tap("entries.arena");
  tap("cards.tournament");
  EXPECT_EQ(tournament->entered.size(), 1u);

  game().switchToScene("mainScene", {}, Value::map({{"viewName", "ArenaEntranceView"}, {"viewData", "the replay"}}));
  waitUntilAtRest();
  EXPECT_EQ(tournament->entered.back()["viewData"].asText(), "the replay");
}

TEST_F(HomeTest, AnOfferHasAnEntryWhileItStands) {
  const Ref<Mode> recovery = putInPlaceOf("QelSupplySystem");
  for (bool isOffered : {true, false}) {
    recovery->isShown = isOffered;
    dispatch(Event(EVT_REDPOINT_REFRESH));
    step(0.1);
    EXPECT_EQ(isShown("entries.recovery"), isOffered);
  }
}

TEST_F(HomeTest, WithAllEntriesAndMoreUnfoldedNothingIsInTheWay) {
  for (const char* occasional : {"QelSupplySystem", "ZTOperationSystem"}) putInPlaceOf(occasional);
  reachLevel(60);
  tap("entries.more");
  step(0.5);
  EXPECT_TRUE(isShown("entries.community"));
  EXPECT_EQ(findScreenFaults(*scene().getTopView()), std::vector<std::string>());
  takePicture("home-full");
  pressBack();
  EXPECT_FALSE(isShown("entries.community")) << "the back key must first fold the entries";
  EXPECT_EQ(topView(), "homeView");
  pressBack();
  EXPECT_EQ(topView(), "alertView");
}

TEST_F(HomeTest, PopupsOpenOneByOneInTheirOrderAndOnlyNewFeaturesInAGuide) {
  struct Guide : Injectable {
    void answer(const Event& question) {
      if (isRunning) question.getData()["yes"].asFunction()({});
    }
    bool isRunning = true;
  };
  auto guide = game().getInjector()->instantiate<Guide>();
  guide->mapEventListener(EVT_ASK_GUIDING, &Guide::answer);
  allowHomePopups();
  open("MonthSignInView");
  auto& popups = system<HomePopupQueue>();
  popups.add(HomePopup::kInvitation, [this] { dispatch(PopupEvent("newsView")); });
  popups.addForEveryVisit(HomePopup::kRecovery, [this] { dispatch(PopupEvent("SpStageRuleView")); });
  reachLevel(3);
  EXPECT_EQ(topView(), "MonthSignInView");
  pressBack();
  ASSERT_EQ(topView(), "NewSystemView") << screen();
  for (const auto& [id, name] : {std::pair("Task_System", "Tasks"), std::pair("StagePractice_System", "Practice"),
                                 std::pair("Friend_Entrance", "Friends")})
    EXPECT_EQ(text(StringFormat("main.{}.txt_name", id)), name);
  tap("main");
  step(1.5);  // the pictures of the new features fly to their entries
  EXPECT_EQ(topView(), "homeView");
  guide->isRunning = false;
  for (const char* view : {"SpStageRuleView", "newsView"}) {
    step(1);
    EXPECT_EQ(topView(), view);
    pressBack();
  }
  step(1);
  tap("entries.signIn");
  pressBack();
  EXPECT_EQ(topView(), "SpStageRuleView");
}

// The screen of the level-up has already named the new features. So their pictures only fly to their entries, without a
// title.
TEST_F(HomeTest, WhatTheLevelUpHasNamedIsNotAnnouncedAgain) {
  allowHomePopups();
  open("MonthSignInView");
  reachLevel(2);
  dispatch(Event(EVT_GUIDE_WAITING, Value::map({{"name", "exit_playerlevelup_view"}})));
  pressBack();
  ASSERT_TRUE(playUntil([&] { return topView() == "NewSystemView"; }));
  EXPECT_FALSE(isShown("main.txt_title"));
  step(3);
  EXPECT_EQ(topView(), "homeView");
}

TEST_F(HomeTest, AWonBattleLeadsBackWithItsWords) {
  game().switchToScene("mainScene", {}, Value::map({{"viewName", "homeView"}, {"showTips", "Well fought"}}));
  waitUntilAtRest();
  EXPECT_EQ(toast(), "Well fought");
}
