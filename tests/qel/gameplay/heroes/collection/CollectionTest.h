#pragma once

#include "engine/stage/StageProbe.h"
#include "qel/gameplay/heroes/collection/controller/CollectionSystem.h"
#include "qel/gameplay/heroes/hero/controller/HeroLookups.h"
#include "qel/rules/strength/Strength.h"
#include "server/features/heroes/collection/Collection.h"
#include "server/features/heroes/hero/Heroes.h"
#include "server/player/Payout.h"
#include "story/StoryDirector.h"
#include "tests/support/PlayingTest.h"

// Has a player for whom all of the collection is open, unless a lower level is given, and whose hero Akira is green; or
// the veteran.
class CollectionTest : public PlayingTest {
 protected:
  explicit CollectionTest(int level = 12) : PlayingTest({{"level", level}, {"develop.heroes.H001.quality", 20}}) {}
  explicit CollectionTest(Veteran) : PlayingTest(kVeteran) {}

  CollectionSystem& collection() { return system<CollectionSystem>(); }
  story::StoryAgent& stories() { return system<story::StoryDirector>().getStoryAgent(); }

  // Changes the player on the server, and makes a request, since its answer tells the game.
  void change(const Callback<void()>& work) {
    ASSERT_EQ(server->perform(work), GS_SUCCESS);
    collection().requestRefreshBirthday();
    waitForServer();
  }
  void give(const Value& rewards) {
    change([&] { Payout::give(player(), rewards); });
  }
  void openPage(const char* heroId, int tab = 1) {
    open("CollectionHeroView", Value::map({{"heroId", heroId}, {"tabType", tab}}));
    waitForServer();
    step(1.5);
  }
  void skipStories() {
    ASSERT_TRUE(playUntil([this] {
      stories().skip();
      if (stories().isRunning()) StageProbe::tapAt({300, 400});
      return !stories().isRunning();
    }));
    waitForServer();
  }
  void closeRewards() {
    ASSERT_TRUE(playUntil([this] { return topView() == "getRewardView"; }));
    step(2);
    pressBack();
  }
  // Returns the hero's health. Game and server must agree on the hero's combat.
  int64_t health(std::string_view heroId) {
    const Hero& hero = *system<HeroLookups>().getHeroById(heroId);
    const Strength strength(player().getData());
    EXPECT_EQ(hero.getCombatWithoutPos(), strength.measure(*strength.findHero(heroId)).combat);
    return hero.getHp();
  }
};
