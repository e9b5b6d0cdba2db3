#pragma once

#include "engine/files/Files.h"
#include "engine/files/UserDefaults.h"
#include "foundation/Json.h"
#include "qel/gameplay/heroes/heritage/controller/HeritageSystem.h"
#include "qel/gameplay/heroes/hero/team/CombatSystem.h"
#include "qel/gameplay/player/develop/controller/DevelopSystem.h"
#include "qel/gameplay/player/develop/model/Player.h"
#include "qel/rules/heroes/TeamRules.h"
#include "server/features/heroes/hero/Heroes.h"
#include "server/player/Payout.h"
#include "server/world/Mail.h"
#include "tests/qel/gameplay/lobby/guide/GuideTest.h"

// Has a player who strengthens the whole team from the team's hub.
class TeamGrowthTest : public GuideTest {
 protected:
  // Resets the settings on the device, so that nothing counts as seen.
  explicit TeamGrowthTest(std::initializer_list<Value::Entry> fields) : GuideTest(fields) {
    std::filesystem::remove(Files::placeToWrite("userDefaults.json"));
    UserDefaults::reload();
  }

  // Changes the player on the server, and logs in again, so that the game knows of it.
  void arrange(const Callback<void()>& change) {
    ASSERT_EQ(server->perform(change), GS_SUCCESS);
    logInAgain();
  }
  void give(const char* rewards) {
    arrange([&] { Payout::give(player(), parseJson(rewards)); });
  }
  void takeFirstMails() {
    arrange([&] { Mail::takeAll(player()); });
  }
  void enterFromHub(const std::string& card) {
    tapAndWait("entries.team_btn");
    tapAndWait("cards." + card);
    step(0.6);
  }
  void tapTab(int tab) {
    tapAndWait("tab_" + std::to_string(tab));
    step(0.6);
  }
  void closeBeforeAfter() {
    step(0.6);
    StageProbe::tapAt({568, 100});
    waitForServer();
  }

  // Returns the player's combat. Game and server must agree on it.
  int64_t agreedCombat() {
    const int64_t own = system<CombatSystem>().getSimpleTeamCombat(TeamType::kMain);
    EXPECT_EQ(own, player()["combat"].asInt());
    EXPECT_EQ(own, system<DevelopSystem>().getPlayer()->getCombat());
    return own;
  }
  // Returns true if the combat has risen since the last call, and always at the first call.
  bool hasCombatRisen() {
    const int64_t before = std::exchange(_combat, agreedCombat());
    return _combat > before;
  }
  void expectSameCombatAfterLogin() {
    const int64_t combat = agreedCombat();
    logInAgain();
    EXPECT_EQ(agreedCombat(), combat);
  }

 private:
  int64_t _combat = 0;
};
