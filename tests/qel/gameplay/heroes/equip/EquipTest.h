#pragma once

#include <filesystem>

#include "engine/files/Files.h"
#include "engine/files/UserDefaults.h"
#include "qel/gameplay/heroes/equip/controller/EquipSystem.h"
#include "qel/gameplay/heroes/hero/controller/HeroLookups.h"
#include "qel/rules/strength/HeroFighter.h"
#include "server/features/heroes/equip/Equips.h"
#include "server/player/Payout.h"
#include "tests/support/PlayingTest.h"

// Has a player for whom all of equipment is open, with the heroes H001 and H003 and the first two pieces: the weapon
// E001 with the uid "1", and the charm E002 with the uid "2".
class EquipTest : public PlayingTest {
 protected:
  EquipTest() : PlayingTest({{"level", 20}}) {
    // Forgets what was seen in an earlier test, so that it is new again.
    std::filesystem::remove(Files::getWritablePath() + "userDefaults.json");
    UserDefaults::reload();
  }

  struct Piece {
    const char* id;
    int level = 1, star = 0;
    const char* wearer = nullptr;
  };
  // Gives the player these pieces and items. The pieces get the next uids, from "3" on.
  void own(std::initializer_list<Piece> pieces, std::initializer_list<Value::Entry> items = {}) {
    ASSERT_EQ(server->perform([&] {
      for (const auto& [id, level, star, wearer] : pieces) {
        const std::string uid = Equips::add(player(), id);
        Equips::raiseTo(player(), uid, level, star);
        if (wearer) Equips::wear(player(), wearer, uid);
      }
      for (const auto& [id, count] : items) player().set({"bag", "items", id, "count"}, count);
    }),
              GS_SUCCESS);
    logInAgain();
  }
  Value reward(const char* id, int64_t amount) {
    Value came;
    server->perform([&] { came = Payout::give(player(), Payout::one(id, amount)); });
    return came;
  }

  EquipSystem& equips() { return system<EquipSystem>(); }
  Value stored(std::string_view uid) { return player().get({"develop", "equips", uid}); }
  size_t pieceCount() { return player().get("develop.equips").size(); }
  std::string wornBy(std::string_view heroId, int position) { return Equips::getWornUid(player(), heroId, position); }
  // Returns the hero as the server would field them.
  Value fighter(std::string_view heroId) {
    const Strength strength(player().getData());
    return makeHeroFighter(strength, *strength.findHero(heroId), {});
  }
  // Returns the hero's combat. Game and server must agree on it.
  int64_t combat(std::string_view heroId) {
    const int64_t shown = system<HeroLookups>().getHeroById(heroId)->getCombatWithoutPos();
    EXPECT_EQ(shown, fighter(heroId)["combat"].asInt());
    return shown;
  }

  void openTab(const char* heroId = "H001") {
    open("StrengthenView", Value::map({{"id", heroId}, {"tabType", StrengthenViewType::kSoul}}));
  }
  void openWorkshop(const char* uid, EquipViewType page) {
    open("EquipmentUpView", Value::map({{"equipUid", uid}, {"viewType", page}}));
  }
  // Closes a popup that a tap anywhere closes once its entrance is over.
  void tapAway(const char* view) {
    ASSERT_EQ(topView(), view);
    step(2);
    pressBack();
  }
};
