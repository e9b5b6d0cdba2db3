#pragma once

#include "qel/gameplay/heroes/artifact/controller/ArtifactSystem.h"
#include "qel/gameplay/player/develop/controller/DevelopSystem.h"
#include "qel/gameplay/player/develop/model/Player.h"
#include "qel/rules/strength/Strength.h"
#include "server/features/heroes/artifact/OwnedArtifact.h"
#include "server/player/Inventory.h"
#include "tests/support/PlayingTest.h"

// Tests the heroines' screens. A test has to give its player a level at which they are open.
class HeroinesTest : public PlayingTest {
 protected:
  using PlayingTest::PlayingTest;

  ArtifactSystem& artifacts() { return system<ArtifactSystem>(); }
  // Returns the combat of the player's best heroes. Game and server must agree on it.
  int64_t combat() {
    const int64_t own = system<DevelopSystem>().getPlayer()->getStrength().getBestHeroesCombat();
    EXPECT_EQ(own, Strength(player().getData()).getBestHeroesCombat());
    return own;
  }
  // Changes the player on the server. The game learns of it from the answer to a request that changes nothing.
  void arrange(const Callback<void(Record&)>& change) {
    ASSERT_EQ(server->perform([&] { change(player()); }), GS_SUCCESS);
    artifacts().refreshKidSocialStatus();
    waitForServer();
  }
  bool waitForView(std::string_view name) {
    const bool isThere = playUntil([&] { return topView() == name; });
    waitForServer();
    return isThere;
  }
};
