/*
 * Compares the combat that a player has at present with the full combat by which his enemies are
 * measured. The tests swap the team in the first team book, move the server's clock and ask for
 * both values again. Full combat follows the strongest team of about the last week, so the order
 * of fielding and shifting decides each result.
 */
#include "qel/rules/heroes/TeamRules.h"
#include "server/battle/BattleTeams.h"
#include "server/player/StrengthOf.h"
#include "tests/support/WorldTest.h"

class ShownCombatTest : public WorldTest {};

// The day's enemies are drawn at five in the morning. A team that is thin only at that hour mustn't make them weaker.
TEST_F(ShownCombatTest, ATeamThatIsThinForANightStaysAsStrongForAWeek) {
  Record& player = person("veteran");
  const Value team = BattleTeams::getMainTeam(player), thin = TeamRules::lineUp({"H001"}, *TeamRules::getLimits("1"));
  const auto fieldTeam = [&](const Value& value) { attempt([&] { player.set({"teamBook", "1"}, value); }); };
  const int64_t full = getFullCombat(player);
  // Nine days are longer than the week that counts, but the real team is back before each shift of
  // the clock, so no loss ever lasts.
  for (int day = 0; day < 9; ++day) {
    fieldTeam(thin);
    ASSERT_LT(getPresentCombat(player), full);
    EXPECT_EQ(getFullCombat(player), full) << "day " << day;
    fieldTeam(team);
    server->shiftClock(kDay);
  }
  fieldTeam(thin);
  server->shiftClock(8 * kDay);
  EXPECT_EQ(getFullCombat(player), getPresentCombat(player))
      << "after a week, a player who stays weaker must meet weaker enemies";
}

TEST_F(ShownCombatTest, AnEarlierLossDoesntHideALaterOne) {
  Record& player = person("veteran");
  const Value full = BattleTeams::getMainTeam(player);
  std::vector<std::string> heroIds;
  for (const TeamRules::Member& member : TeamRules::getMembers(full)) heroIds.push_back(member.heroId);
  const auto field = [&](size_t count) {
    // The count mustn't exceed the number of heroes, or the range would run past the end.
    const std::vector<std::string> chosen(heroIds.begin(), heroIds.begin() + static_cast<std::ptrdiff_t>(count));
    attempt([&] { player.set({"teamBook", "1"}, TeamRules::lineUp(chosen, *TeamRules::getLimits("1"))); });
  };
  field(heroIds.size() - 1);
  const int64_t shown = getPresentCombat(player);
  server->shiftClock(6 * kDay);
  field(1);
  // Eight days after the first loss the whole team no longer counts, but the team with one hero
  // fewer was fielded until two days ago and does.
  server->shiftClock(2 * kDay);
  EXPECT_EQ(getFullCombat(player), shown) << "the combat that the player had until two days ago must count";
}
