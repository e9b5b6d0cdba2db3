#include "database/DataReader.h"
#include "engine/anim/Clip.h"
#include "engine/files/UserDefaults.h"
#include "foundation/Format.h"
#include "foundation/Json.h"
#include "qel/assets/widgets/LuaTableView.h"
#include "qel/rules/effects/EffectManager.h"
#include "server/battle/Battles.h"
#include "tests/qel/gameplay/heroes/collection/CollectionTest.h"

namespace {

class HeroPageTest : public CollectionTest {
 protected:
  static std::string dish(int row, int slot) {
    return StringFormat("strip.list.{}.table.food.food{}.dish", row - 1, slot);
  }
  static std::string secret(int number) { return StringFormat("panels.secrets.list.{}.cell", number); }
  int scrollFrame() { return dynamic_cast<Clip&>(node("attrs.unlock_area.scroll")).getCurrentFrame(); }
  bool isBlocked() { return isShown("panels.foods.block"); }

  void make(int row, int slot) {
    tap(dish(row, slot));
    tapAndWait("main.btn_make");
    EXPECT_TRUE(isBlocked());
    step(3.5);
    EXPECT_FALSE(isBlocked());
    step(1.5);
  }
  void serve(const char* heroId, int foods, int quality) {
    change([&] {
      player().set({"develop", "heroes", heroId, "quality"}, quality);
      Collection::serveFoods(player(), heroId, foods);
    });
  }
};

}  // namespace

TEST_F(HeroPageTest, ThreeFoodsFinishAPhaseAndTheNextWaitsForItsQuality) {
  tapAndWait("entries.collection");
  tapAndWait("main.heroes.list.0.H001");
  step(1.5);
  EXPECT_EQ(text("main.plate.txt_rank"), "No. 2 of your heroes");
  EXPECT_EQ(scrollFrame(), 35);
  EXPECT_TRUE(isShown(dish(1, 1) + ".short"));
  takePicture("collection-foods-empty");
  tap(dish(1, 1));
  tap("main.btn_make");
  EXPECT_EQ(topView(), "SourceView");
  pressBack();
  pressBack();

  give("Collect_Welcome");
  const int64_t ownHealth = health("H001"), mateHealth = health("H003");
  make(1, 3);
  EXPECT_EQ(text("desc.areas.hero.line_1.txt_value"), "+60");
  EXPECT_EQ(scrollFrame(), 65);
  EXPECT_TRUE(isShown("attrs.lock_tip"));
  EXPECT_TRUE(isShown(dish(1, 1) + ".ready"));
  takePicture("collection-foods-begun");
  make(1, 1);
  EXPECT_EQ(health("H003"), mateHealth);
  make(1, 2);
  EXPECT_EQ(text("panels.foods.txt_level"), "Favour 3");
  EXPECT_EQ(text("desc.areas.team.line_1.txt_value"), "+80");
  EXPECT_FALSE(isShown("attrs.lock_tip"));
  EXPECT_EQ(health("H003"), mateHealth + 80);
  EXPECT_EQ(health("H001"), ownHealth + 140);
  takePicture("collection-foods-done");

  tap(dish(2, 1));
  EXPECT_EQ(toast(), "Akira will try this at quality Purple.");
  tap(dish(1, 1));
  EXPECT_EQ(text("main.made.txt"), "Akira has enjoyed this one.");
  pressBack();

  serve("H001", 3, 40);
  pressBack();
  EXPECT_FALSE(collection().getPlayedUnlockAnim("H001_Buns"));
  tapAndWait("main.heroes.list.0.H001");
  step(1.5);
  EXPECT_TRUE(UserDefaults::getFlag(rid() + "H001_Skewers"));
  tap(dish(2, 1));
  EXPECT_EQ(topView(), "FoodMakePopView");
}

TEST_F(HeroPageTest, ThePhaseThatFollowsAtOnceBringsItsRowAndTheDoneOneItsEnergy) {
  serve("H001", 5, 42);
  give(Payout::one("IM_FoodEgg", 5).add(Payout::one("IM_FoodGreens", 3)[0]));
  openPage("H001");
  make(2, 3);
  EXPECT_EQ(text("desc.areas.hero.line_1.txt_value"), "+0.1");
  EXPECT_EQ(text("desc.areas.hero.line_4.txt_value"), "+180");
  EXPECT_TRUE(isShown(dish(3, 1) + ".short"));
  EXPECT_EQ(Strength(player().getData()).getEffectManager().getEnergyInfo("NORMAL")["base"], 100);
  takePicture();
}

TEST_F(HeroPageTest, TheEnergyOfAllHeroesIsShownAndHisInBattle) {
  serve("H001", 6, 40);
  serve("H003", 12, 50);
  tapAndWait("entries.collection");
  EXPECT_EQ(text("main.head.txt_energy"), "Battle energy +0.3");

  const auto measureStart = [](const Value& battle) {
    return Battles::makeSession(battle)->getParticipantPlayers()[0]->getData().energy.base;
  };
  const Value battle = ask(10401, parseJson(R"({"mapId":"M01","pointId":"M01P01"})")).data["battleData"];
  Value plain = battle;
  plain.edit("playerData").erase("energyInfo");
  EXPECT_EQ(measureStart(battle) - measureStart(plain), 300) << "the battle must begin with 0.3 more energy";
}

TEST_F(HeroPageTest, ANewAreaDoesNotKeepTheNumbersOfTheHeroBefore) {
  serve("H003", 5, 40);
  give("Collect_Welcome");
  openPage("H003");
  tap("main.btn_left");
  step(1.5);
  make(1, 1);
  EXPECT_EQ(text("desc.areas.hero.line_1.txt_value"), "+6");
}

TEST_F(HeroPageTest, AFoodMadeWithoutATapOnItsRowDoesNotBlockThePanel) {
  give("Collect_Welcome");
  openPage("H001");
  collection().requestUnlockFavor("H001", "H001_Salad");
  waitForServer();
  EXPECT_FALSE(isBlocked());
  step(1.5);
  EXPECT_EQ(scrollFrame(), 65);
  make(1, 1);
}

TEST_F(HeroPageTest, AnimationsThatStopHalfwayBlockNothingForLong) {
  const Callback<void(Node&)> freeze = [&freeze](Node& one) {
    one.stopAllActions();
    if (auto* clip = dynamic_cast<Clip*>(&one)) clip->stop();
    for (const Ref<Node>& child : one.getChildren()) freeze(*child);
  };
  give("Collect_Welcome");
  openPage("H001");
  tap(dish(1, 1));
  tapAndWait("main.btn_make");
  freeze(node("strip"));
  step(4);
  ASSERT_TRUE(isBlocked());
  step(1.2);
  EXPECT_FALSE(isBlocked());

  open("GetFlowerPropView", Value::map({{"code", "IM_FlowerTulips"}}));
  freeze(node("main.stage"));
  step(3);
  StageProbe::tapAt({20, 20});
  step(0.5);
  EXPECT_EQ(topView(), "CollectionHeroView");
}

TEST_F(HeroPageTest, TheFirstSecretMakesTodayHisBirthdayWhoseGiftComesOnceAYear) {
  serve("H001", 3, 20);
  tapAndWait("entries.collection");
  tapAndWait("main.heroes.list.0.H001");
  tapAndWait("tabs.secrets");
  step(0.3);
  takePicture("collection-secret-lighting");
  step(1);
  EXPECT_EQ(text("panels.secrets.list.0.txt"), "With you since 13 Jun 2026");
  EXPECT_EQ(text(secret(2) + ".lock.txt"), "To learn this secret: serve Akira until you are \"Friends\".");
  EXPECT_EQ(text(secret(3) + ".lock.txt"), "To learn this secret: bring Akira to quality Purple.");
  EXPECT_FALSE(isShown(secret(2) + ".lock.open_area"));
  takePicture("collection-secret-ready");
  const int64_t diamonds = count("IR_Diamond");
  tap(secret(1) + ".lock.open_area");
  closeRewards();
  EXPECT_EQ(count("IR_Diamond"), diamonds + 10);
  EXPECT_NE(text(secret(1) + ".paper.scroll.desc.opened.txt").find("13 June"), std::string::npos);
  takePicture("collection-secret-open");

  pressBack();
  EXPECT_TRUE(stories().isRunning());
  EXPECT_TRUE(isShown("story_backdrop"));
  skipStories();
  ASSERT_TRUE(playUntil([this] { return topView() == "getRewardView"; }));
  EXPECT_EQ(text("clip.bg.main.txt_tips"), "Happy birthday, Akira!");
  takePicture("collection-birthday");
  closeRewards();
  EXPECT_EQ(count("IR_Diamond"), diamonds + 110);
  EXPECT_TRUE(collection().checkBirthStory().empty());

  // The gift can be had again in the next year, but not before the birthday.
  server->shiftClock(364 * 86400);
  logInAgain();
  tapAndWait("entries.collection");
  EXPECT_FALSE(stories().isRunning());
  server->shiftClock(12 * 3600);
  logInAgain();
  EXPECT_EQ(collection().checkBirthStory(), std::vector<std::string>{"H001"});
  collection().requestBirthdayGift({"H001"});
  EXPECT_TRUE(playUntil([this] { return topView() == "getRewardView"; }))
      << "the gift must be shown on whatever screen the player is";
}

TEST_F(HeroPageTest, ASecretThatTheServerRefusesLeavesThePanelUsable) {
  serve("H001", 3, 20);
  openPage("H001", 2);
  server->perform([&] { player().set("collection.heroes.H001.secrets.H001_1", CollectLockType::kLock); });
  tap(secret(1) + ".lock.open_area");
  EXPECT_TRUE(isShown("panels.secrets.block"));
  ASSERT_TRUE(playUntil([&] { return !isShown("panels.secrets.block"); }));
  EXPECT_TRUE(isShown(secret(1) + ".paper.scroll.desc.opened"));
  EXPECT_EQ(topView(), "CollectionHeroView");
}

TEST_F(HeroPageTest, AStoryOpensWithFavourAndPaysOnce) {
  open("HeroInfoShowView", Value::map({{"heroId", "H001"}}));
  tapAndWait("main.btn_album");
  tap("tabs.stories");
  tap("panels.stories.list.1.card");
  EXPECT_EQ(toast(), "Opens at favour 1");
  tap("panels.stories.list.0.card");
  skipStories();
  closeRewards();
  takePicture();
  tap("panels.stories.list.0.card");
  EXPECT_TRUE(stories().isRunning());
  skipStories();
  EXPECT_EQ(server.countAsked(11604), 1);
}

TEST_F(HeroPageTest, EveryHeroHasAPageAndEverySideStoryIsReachedByTaps) {
  const Value& heroes = DataReader::getDataTable("HeroBase");
  change([&] {
    for (const auto& [heroId, hero] : heroes.entries()) {
      Heroes::raiseTo(player(), heroId, 60);
      Collection::serveFoods(player(), heroId, 18);
    }
  });
  tapAndWait("entries.collection");
  tapAndWait("main.heroes.list.0.H001");
  tap("tabs.stories");
  std::set<std::string> played, all;
  for (const std::string& heroId : collection().getCollectHeroConfigIds().owned) {
    const CollectHero& record = *collection().getHeroRecord(heroId);
    EXPECT_EQ(record.getSecretIdList().size(), 4) << heroId;
    for (size_t i = 0; i < record.getStories().size(); ++i) {
      dynamic_cast<LuaTableView&>(*node("panels.stories.list").getChildren()[0]).scrollToCell(static_cast<int>(i));
      tap(StringFormat("panels.stories.list.{}.card", i));
      if (stories().isRunning()) played.insert(record.getStories()[i].config["Story"].asText());
      stories().stop();
      step(0.1);
    }
    tap("main.btn_right");
  }
  EXPECT_EQ(collection().getCollectHeroConfigIds().owned.size(), heroes.size());
  for (const auto& [id, story] : DataReader::getDataTable("CollectStory").entries())
    all.insert(story["Story"].asText());
  EXPECT_EQ(played, all);
}
