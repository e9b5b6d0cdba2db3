/*
 * Fills three gallery pages with pieces that several screens share: goals and box tracks,
 * leaderboards, and cost lines, countdowns and popups. Sample data comes from SharedSamples or is
 * written in place, and widgets get it through their options or through a refresh or show call
 * after they are bound. The larger views open from buttons, whose data is made at the tap and not
 * when the page is built. Two buttons lead to battles through one StageBattles object: one starts
 * a sample battle, the other computes a whole battle first and then plays its records.
 */
#include "dev/gallery/Gallery.h"
#include "dev/gallery/SharedSamples.h"
#include "qel/assets/rows/BoxTrackWidget.h"
#include "qel/assets/rows/CostLine.h"
#include "qel/assets/rows/Countdown.h"
#include "qel/assets/rows/GoalListWidget.h"
#include "qel/assets/widgets/ButtonWidgets.h"
#include "qel/base/server/ServerClock.h"
#include "qel/gameplay/campaign/stage/controller/StageBattles.h"
#include "qel/gameplay/shared/battle/BattleReplay.h"
#include "vosk/Injector.h"

namespace {

using SharedSamples::makeRewards;

// The text serves both as the label and as the node's name, so a new label also changes the name
// by which the node can be found.
void putOpener(Gallery& page, const std::string& text, Callback<void()> open) {
  Node* place = page.makePlace({200, 62});
  place->setName(text);
  page.bindWidget<TwoLevelViceButton>(place, {.text = text, .onClick = std::move(open)});
}

void putCountdown(Gallery& page, int64_t seconds, Countdown::Options options) {
  auto label = make<Text>("", 24);
  // The end is in whole seconds while the clock gives milliseconds: at 5,700 ms, 10 more seconds
  // give 5 + 10 = 15. The division drops the 700 ms, so a countdown can run up to a second short.
  options.endsAt = ServerClock::nowMs() / 1000 + seconds;
  Gallery::addTo(page.makePlace({220, 40}), label, {110, 20});
  Countdown::start(label.get(), options);
}

// Shared by the sample battle and the replay, so both show the same stage.
constexpr const char* kShownPoint = "M01P02";

void replaySampleBattle(StageBattles& battles) {
  const Ref<BattleSceneData> battle = battles.makeBattle(kShownPoint, StageBattles::makeSampleTeam(), {});
  // Runs the whole battle at once, without drawing it. The records are dumped afterwards, because
  // they are complete only when step has returned false.
  while (battle->session->getBattleSimulator().step()) {
  }
  // The replay gets the dumped records as its single course and the background of the battle just
  // computed. The way back names this gallery and its page, so both strings have to match the
  // names used there.
  BattleReplay::start(battles, {.courses = Value::list({Value::map({{"records", battle->session->dumpRecords()}})}),
                                .place = {.battleConfigId = "Battle_Pvp",
                                          .background = battle->background,
                                          .wayBack = Value::map({{"viewName", "galleryView"}, {"page", "Shared"}})}});
}

}  // namespace

void showGoals(Gallery& page) {
  page.beginRow("Box tracks");
  std::vector<BoxStep> steps;
  // The targets are 20, 40, 60, 80 and 100, and only the first box counts as taken. With the
  // progress of 50 below, the second is reached but not taken, and the third is still ahead.
  for (int i = 1; i <= 5; ++i) steps.push_back({.target = 20 * i, .rewards = makeRewards(i), .isTaken = i == 1});
  page.bindWidget<BoxTrackWidget>(page.makePlace({700, 92}), {.picture = "star_normal.png"})->refresh(50, steps);
  // Leaves the boxes at 20 and 40, so the progress of 30 lies between them.
  steps.resize(2);
  page.bindWidget<BoxTrackWidget>(page.makePlace({100, 230}), {.isUpright = true, .showsRewards = true})
      ->refresh(30, steps);

  page.beginRow("Tasks and exchanges");
  const Callback<void()> nothing = [] {};
  // The five goals cover different states: a full count of 3 of 3, a partial one of 4 of 10 with a
  // second callback, an exchange with 2 as its number, one with 0, and a goal that is done and has
  // no button.
  page.bindWidget<GoalListWidget>(page.makePlace({860, 480}))
      ->refresh(
          {withTaskButton({.title = "Win 3 battles", .current = 3, .target = 3, .rewards = makeRewards(2)}, nothing),
           withTaskButton({.title = "Climb the tower",
                           .text = "Any difficulty counts",
                           .picture = "asset/ui/entries/tower.svg",
                           .current = 4,
                           .target = 10,
                           .rewards = makeRewards(4)},
                          nothing, nothing),
           withExchangeButton({.title = "Gold", .costs = makeCost("IR_Diamond", 50), .rewards = makeRewards(1)}, 2,
                              nothing),
           withExchangeButton({.title = "Gold", .costs = makeRewards(4), .rewards = makeRewards(1)}, 0, nothing),
           {.title = "Sign in", .rewards = makeRewards(1), .isDone = true}});
}

void showRanks(Gallery& page) {
  page.beginRow("Leaderboard");
  RankBoard board = SharedSamples::makeBoard("");
  // Set on the local board before show, since the widget gets its data there.
  board.button = "Replay";
  page.bindWidget<RankListWidget>(page.makePlace({860, 430}), {Ground::kDark})->show(board);
  page.beginRow("Rewards by rank");
  page.bindWidget<RankRewardWidget>(page.makePlace({860, 490}), {Ground::kDark})
      ->show(SharedSamples::makeRewardPage(""));
}

void showShared(Gallery& page) {
  page.beginRow("Cost lines");
  page.bindWidget<CostLineWidget>(page.makePlace({300, 40}), {.costs = makeRewards(2)});
  page.bindWidget<CostLineWidget>(page.makePlace({260, 40}),
                                  {.costs = makeCost("IR_Gold", 5000000), .style = {.showsHeld = true}});
  page.bindWidget<CostLineWidget>(page.makePlace({120, 40}));
  page.beginRow("Countdowns");
  // 200000 seconds are 2 days, 7 hours, 33 minutes and 20 seconds; the 4000 below are 1 hour, 6
  // minutes and 40 seconds. The last one runs for 10 seconds, short enough to watch it change to
  // its end text.
  putCountdown(page, 200000, {});
  putCountdown(page, 4000, {.format = "Ends in ${time}"});
  putCountdown(page, 10, {.format = "${MM}:${SS}", .endText = "Over"});
  page.beginRow("Tap to see one");
  putOpener(page, "Rules", [&page] { page.dispatch(PopupEvent("SpStageRuleView")); });
  putOpener(page, "Leaderboard", [&page] { showPopup(page, SharedSamples::makeBoards()); });
  putOpener(page, "Rank rewards", [&page] { showPopup(page, SharedSamples::makeRankRewards()); });
  putOpener(page, "Buy times", [&page] { showPopup(page, SharedSamples::makeBuyTimes()); });
  putOpener(page, "Before, after", [&page] { showPopup(page, SharedSamples::makeBeforeAfter()); });
  putOpener(page, "Victory", [&page] { showPopup(page, SharedSamples::makeVictory()); });
  putOpener(page, "Duel won", [&page] { showPopup(page, SharedSamples::makeDuel(true)); });
  putOpener(page, "Duel lost", [&page] { showPopup(page, SharedSamples::makeDuel(false)); });
  // The two callbacks below hold this reference by value, so the object lives as long as either of
  // them.
  const Ref<StageBattles> battles = page.getInjector()->getInstance<StageBattles>();
  putOpener(page, "Battle", [battles] { battles->startSampleBattle(kShownPoint, {}); });
  putOpener(page, "Replay", [battles] { replaySampleBattle(*battles); });
  putOpener(page, "Hub", [&page] { page.dispatch(ViewEvent(EVT_PUSH_VIEW, "PracticeEntranceView")); });
}
