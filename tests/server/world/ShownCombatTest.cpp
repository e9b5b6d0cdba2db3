#include "qel/rules/heroes/TeamRules.h"
#include "server/battle/BattleTeams.h"
#include "server/player/StrengthOf.h"
#include "tests/support/WorldTest.h"

class ShownCombatTest : public WorldTest {};

// The enemies of a day are drawn at five in the morning.
TEST_F(ShownCombatTest, ATeamThatIsThinForANightStaysAsStrongForAWeek) {
  Record& player = person("veteran");
  const Value team = BattleTeams::getMainTeam(player), thin = TeamRules::lineUp({"H001"}, *TeamRules::getLimits("1"));
  const auto fieldTeam = [&](const Value& value) { attempt([&] { player.set({"teamBook", "1"}, value); }); };
  const int64_t full = getFullCombat(player);
  for (int day = 0; day < 9; ++day) {
    fieldTeam(thin);
    ASSERT_LT(getPresentCombat(player), full);
    EXPECT_EQ(getFullCombat(player), full) << "day " << day;
    fieldTeam(team);
    server->shiftClock(kDay);
  }
  fieldTeam(thin);
  server->shiftClock(8 * kDay);
  EXPECT_EQ(getFullCombat(player), getPresentCombat(player)) << "who stays weaker meets weaker enemies";
}
