#include "engine/stage/StageProbe.h"
#include "engine/widgets/ScrollViews.h"
#include "foundation/Json.h"
#include "qel/assets/widgets/LuaTableView.h"
#include "qel/base/server/GameServerAgent.h"
#include "qel/gameplay/contests/tournament/controller/ZyvFightSystem.h"
#include "qel/gameplay/social/chat/controller/ChatSystem.h"
#include "server/features/heroes/hero/Heroes.h"
#include "tests/support/PlayingTest.h"

namespace {

class TournamentRoadTest : public PlayingTest {
 protected:
  TournamentRoadTest() : PlayingTest(kVeteran) {
    open("ArenaEntranceView");
    tapAndWait("cards.tournament");
  }

  const ZyvFight& heat() { return system<ZyvFightSystem>().getZyvFight(); }
  // The screen has to notice by itself.
  void goToSecondOfHeat(int64_t second, int round) {
    server->shiftClock(heat().getApplyEndTimestamp() + second - server->now());
    ASSERT_TRUE(playUntil([&] { return GameServerAgent::remoteTimestamp() >= server->now() - 1; }));
    step(1.5);
    ASSERT_TRUE(playUntil([&] { return heat().getRound() == round; }));
    waitForServer();
  }
  Vec2 middleOf(std::string_view path) const {
    return node(path).convertToWorldSpace({node(path).getWidth() / 2, node(path).getHeight() / 2});
  }
  void openTab(int tab) {
    step(1);
    tapAndWait("tabs.scrollview.tab_" + std::to_string(tab));
    step(1);
  }
  void watchToTheResult() {
    ASSERT_TRUE(playUntil([&] { return topView() == "zyvPlayer"; })) << topView();
    for (int second = 0; second < 240 && topView() != "ZyvFightBattleResult"; ++second) step(1);
    ASSERT_EQ(topView(), "ZyvFightBattleResult");
    waitUntilAtRest();
  }
  void watchReplay(std::string_view button) {
    tap(button);
    watchToTheResult();
    takePicture("tournament_result");
    pressBack();
    ASSERT_TRUE(playUntil([&] { return topView() == "ZyvFightMainView"; })) << topView();
    waitForServer();
  }
};

TEST_F(TournamentRoadTest, FromApplyingToThePodium) {
  EXPECT_TRUE(system<ZyvFightSystem>().hasRedPoint());
  tapAndWait("page.view.phase.view.btn_apply");
  EXPECT_FALSE(system<ZyvFightSystem>().hasRedPoint());
  takePicture("tournament_apply");
  tapAndWait("page.view.phase.view.btn_apply");
  const Value strongest = heat().getTeamOfRound(1)["heroes"];
  step(1);
  StageProbe::drag(middleOf("board_1.pos_1"), middleOf("board_10.pos_1"));
  step(1);
  tapAndWait("bottom_panel.button_save");
  EXPECT_EQ(heat().getTeamOfRound(10)["heroes"], strongest);
  takePicture("tournament_teams");
  pressBack();
  waitForServer();

  tapAndWait("buttons.btn_bet");
  step(1);
  takePicture("tournament_bets");
  tapAndWait("main.list.1.btn_normal");
  EXPECT_TRUE(isShown("main.list.1.stamp"));
  EXPECT_FALSE(isShown("main.list.0.btn_normal"));
  goToSecondOfHeat(102, 1);
  EXPECT_EQ(topView(), "ZyvFightMainView");
  EXPECT_FALSE(isShown("page.view.phase.view.right.unknown"));
  takePicture("tournament_round");
  tapAndWait("page.view.phase.view.btn_team");
  step(1);
  StageProbe::drag(middleOf("board_1.pos_1"), middleOf("board_5.pos_1"));
  step(1);
  takePicture("tournament_locked");
  pressBack();
  waitForServer();
  EXPECT_EQ(topView(), "ZyvFightMainView") << "a locked round changed, so he is asked to save";

  goToSecondOfHeat(117, 2);
  EXPECT_GT(ask(42501, parseJson(R"({"rankType":11,"start":1,"end":20})")).data["pr"]["rank"].asInt(), 0);
  openTab(2);
  takePicture("tournament_mine");
  watchReplay("page.view.list.1.btn_replay");
  const int64_t medals = count("IR_ZYV");
  tapAndWait("page.view.list.1.btn_box");
  EXPECT_GT(count("IR_ZYV"), medals);
  while (topView() != "ZyvFightMainView" && !HasFailure()) pressBack();

  openTab(1);
  goToSecondOfHeat(790, 12);
  takePicture("tournament_bracket");
  open("ZyvFinalEmbattleView");
  step(1);
  takePicture("tournament_final_teams");
  pressBack();
  waitForServer();
  tapAndWait("page.view.phase.view.bracket.slot_1_1");
  EXPECT_EQ(topView(), "ZyvFinalPlayInfoView");
  takePicture("tournament_finalist");
  pressBack();

  goToSecondOfHeat(1100, 14);
  takePicture("tournament_podium");
  openTab(2);
  EXPECT_TRUE(isShown("page.view.verdict"));
  tapAndWait("page.view.btn_all");
  EXPECT_EQ(topView(), "ZyvFightOnekeyRewardView");
  step(4);
  takePicture("tournament_boxes");
  EXPECT_FALSE(system<ZyvFightSystem>().getClock().hasClaimableBox());
}

TEST_F(TournamentRoadTest, AWonderfulReportShowsItsResultOnceWatched) {
  openTab(3);
  EXPECT_EQ(text("page.view.pages.own.record.txt_rank"), "3");
  takePicture("tournament_reports");
  tap("page.view.btn_right");
  step(1);
  EXPECT_EQ(dynamic_cast<PageView&>(node("page.view.pages")).getCurrentPage(), 1);
  takePicture("tournament_eight");
  tap("page.view.btn_right");
  step(1);
  const std::string row = "page.view.pages.wonderful.list.0.";
  const auto showsResult = [&] { return isShown(row + "left.mark.win") || isShown(row + "left.mark.lose"); };
  EXPECT_FALSE(showsResult());
  watchReplay(row + "btn_replay");
  EXPECT_TRUE(showsResult());
}

TEST_F(TournamentRoadTest, ASharedReportIsWatchedFromTheChat) {
  openTab(3);
  tap("page.view.pages.own.list.0.btn_share");
  takePicture("tournament_share");
  tapAndWait("page.view.share.btn_world");
  system<ChatSystem>().tryEnter(Value::map({{"tabType", ChatTabType::kWorld}}));
  waitForServer();
  const auto& lines = dynamic_cast<LuaTableView&>(node("main.pane.lines.list"));
  tap("main.pane.lines.list." + std::to_string(lines.getCellCount() - 1) + ".bubble");
  watchToTheResult();
}

TEST_F(TournamentRoadTest, ASpectatorWatchesFromTheAttackersSideAndABrokenBattleIsNotShown) {
  ZyvFightSystem& tournament = system<ZyvFightSystem>();
  const Value reports = ask(41815).data["wonderfulReports"];
  const auto all = reports.items();
  const auto won = std::ranges::find_if(all, [&](const Value& one) {
    return one["atkWin"] == 1 && one["atk"]["rid"] != rid() && one["def"]["rid"] != rid();
  });
  ASSERT_NE(won, all.end());
  const Value record = Value::map({{"reportId", (*won)["reportKey"]}});
  Value battle = parseJson(ask(41817, record).data["battle"].text());
  EXPECT_FALSE(tournament.enterBattle(battle.set("isPreContest", 2), "", record));
  EXPECT_FALSE(tournament.enterBattle({}, "", record));

  tournament.requestBattleRecord(record);
  watchToTheResult();
  EXPECT_TRUE(isShown("img_win"));
}

TEST_F(TournamentRoadTest, TwoQuickTapsSendOneBet) {
  tapAndWait("buttons.btn_bet");
  step(2);
  server->loseAnswers(true);
  tap("main.list.0.btn_normal");
  tap("main.list.1.btn_special");
  step(1);
  ASSERT_TRUE(playUntil([&] { return server.countAsked(41813) > 0; }));
  EXPECT_EQ(server.countAsked(41813), 1);
}

class TournamentNewcomerTest : public PlayingTest {
 protected:
  TournamentNewcomerTest() : PlayingTest({{"level", 14}}) {}
};

TEST_F(TournamentNewcomerTest, IsToldOfTooFewHeroesUntilHeHasFive) {
  open("ArenaEntranceView");
  tapAndWait("cards.tournament");
  tapAndWait("page.view.phase.view.btn_apply");
  EXPECT_EQ(topView(), "ZyvFightNoHeroView");
  takePicture("tournament_no_hero");
  server->perform([&] {
    for (const char* hero : {"H001", "H002", "H003", "H005", "H006"}) Heroes::raiseTo(player(), hero, 14);
  });
  system<ZyvFightSystem>().requestInSystemPulse("test");
  ASSERT_TRUE(playUntil([&] { return topView() == "ZyvFightMainView"; }));
  waitUntilAtRest();
  tapAndWait("page.view.phase.view.btn_apply");
  server->shiftClock(3600);
  EXPECT_EQ(ask(41801).data["top3"].size(), 3u);
}

}  // namespace
