#include <gmock/gmock.h>

#include "foundation/Json.h"
#include "qel/base/scene/BaseSceneMediator.h"
#include "qel/gameplay/events/activity/controller/ActivitySystem.h"
#include "qel/gameplay/player/bag/controller/BagSystem.h"
#include "qel/gameplay/shared/entries/EntryRow.h"
#include "server/player/Inventory.h"
#include "story/StoryDirector.h"
#include "tests/support/PlayingTest.h"

// A red dot on the home screen, in a hub or on an event means that something behind it can be taken now, without
// paying.
class RedPointTest : public PlayingTest {
 protected:
  RedPointTest() : PlayingTest(kVeteran) {
    server->perform([this] { Inventory::give(player(), "IM_ChestSelect", 1); });
    logInAgain();
    // Opening the chest puts something new into the player's bag.
    system<BagSystem>().requestUseItem("IM_ChestSelect", 1, {}, 3);
    waitForServer();
  }

  std::vector<EntryRow> listEntries() {
    std::vector<EntryRow> entries;
    for (const char* table : {"HomeEntry", "ArenaEntry", "ChallengeEntry", "ClubEntry", "TeamEntry"})
      for (const EntryRow& row : EntryRow::readTable(system<ActivitySystem>(), table)) entries.push_back(row);
    return entries;
  }
  std::set<std::string> listLit() {
    std::set<std::string> lit;
    for (const EntryRow& row : listEntries())
      if (const EntryState state = row.getState(); state.isShown && state.hasRedPoint) lit.emplace(row.getId());
    for (const Ref<BaseActivity>& event : system<ActivitySystem>().getListedActivities())
      if (event->hasRedPointAt(ActivitySystem::getCurSystemTime())) lit.insert(event->getId());
    return lit;
  }
  // Some visits give something, which may put a dot out.
  std::string describeBelongings() { return writeJson(player().get("bag")); }

  template <class Visit>
  void expectLitUnlessItGave(const std::string& id, Visit visit) {
    if (!listLit().contains(id)) return;
    const std::string before = describeBelongings();
    visit();
    waitForServer();
    step(0.5);
    waitForServer();
    system<story::StoryDirector>().getScreens().goHome();
    step(0.3);
    EXPECT_TRUE(listLit().contains(id) || describeBelongings() != before)
        << "a visit has put out the red dot of " << id << ", though nothing was taken there";
  }
};

TEST_F(RedPointTest, AVisitPutsNoneOutUnlessItGivesSomething) {
  ASSERT_FALSE(listLit().empty());
  for (const EntryRow& row : listEntries()) expectLitUnlessItGave(std::string(row.getId()), [&] { row.enter(); });
  for (const Ref<BaseActivity>& event : system<ActivitySystem>().getListedActivities())
    expectLitUnlessItGave(event->getId(), [&] { open("ActivityView", Value::map({{"id", event->getId()}})); });
}

TEST_F(RedPointTest, AnEmptyPursePutsNoneOut) {
  const std::set<std::string> lit = listLit();
  server->perform([this] {
    for (const char* currency : {"IR_Gold", "IR_Diamond"}) player().set({"bag", "items", currency, "count"}, 0);
  });
  logInAgain();
  EXPECT_EQ(listLit(), lit);
}
