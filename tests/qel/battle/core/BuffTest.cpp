#include <gmock/gmock.h>

#include "tests/qel/battle/core/TestBattle.h"

using testing::ElementsAre;

namespace {

BuffConfig stack(BuffTimes times, int limit = 0) {
  return {.times = times, .group = "STACK", .limit = limit, .tags = {"STACK"}, .effects = {statusEffect("S")}};
}

// Returns the ids of the fighter's buffs that have ended, in their order.
std::vector<std::string> ended(const TestBattle& battle, const BattleFighter& unit) {
  std::vector<std::string> ids;
  for (const ClrBuffRecord& record : battle.recordsOf<ClrBuffRecord>(unit)) ids.push_back(record.id);
  return ids;
}

}  // namespace

TEST(Buff, EndsAfterItsTimeAndTakesBackWhatItGave) {
  TestBattle battle;
  BattleFighter& unit = battle.left();
  battle.apply(unit, {.duration = 120, .effects = {raises(kAttrAtkrate, 0.25), lowers(kAttrDefrate, -0.5)}});
  EXPECT_EQ(unit.getAttributes()[kAttrAtkrate], 0.25);
  EXPECT_EQ(unit.getAttributes()[kAttrDefrate], 0.5);
  battle.run(100);
  EXPECT_EQ(unit.getAttributes()[kAttrAtkrate], 0.25);
  battle.run(50);
  EXPECT_EQ(unit.getAttributes()[kAttrAtkrate], 0);
  EXPECT_EQ(unit.getAttributes()[kAttrDefrate], 0);
  EXPECT_THAT(ended(battle, unit), ElementsAre("b1"));
}

TEST(Buff, TellsTheHealthAndItsNewTop) {
  TestBattle battle;
  BattleFighter& unit = battle.left();
  battle.hurt(unit, 300);
  battle.apply(unit, {.effects = {raises(kAttrMaxHp, 500)}});
  const std::vector<RefreshRecord> told = battle.recordsOf<RefreshRecord>(unit);
  ASSERT_EQ(told.size(), 1u);
  EXPECT_EQ(told[0].hp, 1200);
  EXPECT_EQ(told[0].hpMax, 1500);
}

TEST(Buff, AFullGroupGivesUpItsEarliestMemberAndEndsAsOne) {
  TestBattle battle;
  BattleFighter& unit = battle.left();
  for (int rounds : {3, 1, 1, 1}) battle.apply(unit, stack(endRounds(rounds), 3));
  EXPECT_THAT(ended(battle, unit), ElementsAre("b1"));
  EXPECT_EQ(unit.getStatus().countOf("S"), 3);
  // The group still lasts for the three rounds of the member that was replaced.
  for (int round = 1; round <= 2; ++round) battle.buffs().sendTimingEvent(kEndRound, {});
  EXPECT_EQ(unit.getStatus().countOf("S"), 3);
  battle.buffs().sendTimingEvent(kEndRound, {});
  EXPECT_EQ(unit.getStatus().countOf("S"), 0);
  EXPECT_THAT(ended(battle, unit), ElementsAre("b1", "b2", "b3", "b4"));
}

TEST(Buff, DispellingSomeOfAGroupLeavesTheOthersOnItsTimer) {
  TestBattle battle;
  BattleFighter& unit = battle.left();
  for (int i = 0; i < 3; ++i) battle.apply(unit, stack(endRounds(1)));
  EXPECT_EQ(battle.buffs().dispelSomeBuffsOnTarget(unit, "STACK", 2, "Dispel", 0), 2);
  EXPECT_EQ(unit.getBuffs().count("STACK"), 1);
  EXPECT_EQ(battle.recordsOf<ClrBuffsRecord>(unit).at(0).disp, "Dispel");
  battle.buffs().sendTimingEvent(kEndRound, {});
  EXPECT_EQ(unit.getBuffs().count("STACK"), 0);
  EXPECT_EQ(battle.buffs().dispelBuffsOnTarget(unit, "STACK", {}, 0), 0);
}

TEST(Buff, SeveralEventsShareOneCount) {
  TestBattle battle;
  BattleFighter &unit = battle.left(), &rival = battle.right();
  battle.apply(unit, {.times = {2,
                                {{kActed, BuffTimingFilter::actionType({kUniqueSkill})},
                                 {kEndCombo, BuffTimingFilter::actorSide(kBattleSideA)}}}});
  battle.buffs().sendTimingEvent(kActed, {&rival, kBattleSideB, kRegularSkill});
  battle.buffs().sendTimingEvent(kEndCombo, {.actorSide = kBattleSideB});
  battle.buffs().sendTimingEvent(kActed, {&rival, kBattleSideB, kUniqueSkill});
  EXPECT_TRUE(unit.getBuffs().has({}));
  battle.buffs().sendTimingEvent(kEndCombo, {.actorSide = kBattleSideA});
  EXPECT_FALSE(unit.getBuffs().has({}));
}

TEST(Buff, PeriodicDamageTicksUntilItsBuffEndsAndNeverKills) {
  TestBattle battle(2);
  BattleFighter& unit = battle.left();
  battle.apply(unit, {.duration = 400, .effects = {periodHPDamage("BURNING", 100, {.interval = 120, .start = 60})}});
  battle.run(50);
  EXPECT_EQ(unit.getHealth().getHp(), 1000);
  battle.run(50);  // the first 60 ms are over
  EXPECT_EQ(unit.getHealth().getHp(), 900);
  battle.run(100);
  EXPECT_EQ(unit.getHealth().getHp(), 900);
  battle.run(50);  // 150 ms after the first damage; the time beyond a period is dropped
  EXPECT_EQ(unit.getHealth().getHp(), 800);
  battle.run(1000);
  EXPECT_EQ(unit.getHealth().getHp(), 700);

  // A buff that is shorter than a frame still hurts once.
  battle.apply(unit, {.duration = 15, .effects = {periodHPDamage("BURNING", {0, 0, 0.1}, {.interval = 10})}});
  battle.run(200);
  EXPECT_EQ(unit.getHealth().getHp(), 600);

  battle.apply(unit, {.times = endRounds(2), .effects = {periodHPDamage("BLEEDING", 599)}});
  for (int round = 1; round <= 3; ++round) battle.buffs().sendTimingEvent(kEndRound, {});
  EXPECT_EQ(unit.getHealth().getHp(), 1);
  EXPECT_EQ(battle.recordsOf<HurtRecord>(unit).size(), 6u);  // the last buff has hurt in both of its rounds
}

TEST(Buff, AFreezeHurtsWhenItIsDispelledOnly) {
  TestBattle battle;
  BattleFighter& unit = battle.left();
  battle.apply(unit, {.duration = 100, .tags = {"CONTROL"}, .effects = {freeze(300)}});
  EXPECT_EQ(unit.checkRegularAction().text(), "NoSkill");
  EXPECT_TRUE(unit.getBuffs().has("$FROZEN"));
  battle.run(100);
  EXPECT_EQ(unit.getHealth().getHp(), 1000);
  battle.apply(unit, {.tags = {"CONTROL"}, .effects = {freeze(300)}});
  battle.buffs().dispelBuffsOnTarget(unit, "CONTROL", {}, 0);
  EXPECT_EQ(unit.getHealth().getHp(), 700);
}

TEST(Buff, ImmunityRefusesBuffsAndLastsAsLongAsOneOfItsSources) {
  TestBattle battle;
  BattleFighter& unit = battle.left();
  const BuffConfig immunity = {.tags = {"IMMUNE"}, .effects = {immuneEffect("DEBUFF")}};
  battle.apply(unit, immunity);
  battle.apply(unit, immunity);
  EXPECT_FALSE(battle.apply(unit, {.tags = {"DOT", "DEBUFF"}}));
  battle.buffs().dispelSomeBuffsOnTarget(unit, "IMMUNE", 1, {}, 0);
  EXPECT_FALSE(battle.apply(unit, {.tags = {"DEBUFF"}}));
  battle.buffs().dispelBuffsOnTarget(unit, "IMMUNE", {}, 0);
  const BuffObject* buff = battle.apply(unit, {.tags = {"DEBUFF"}});
  ASSERT_TRUE(buff);
  EXPECT_EQ(buff->getId(), 3);  // refused buffs take no id
}

TEST(Buff, ALimitCapsWhatItsItemGives) {
  TestBattle battle;
  BattleFighter& unit = battle.left();
  battle.apply(unit, {.tags = {"A"}, .effects = {raises(kAttrAtkrate, 0.5, 0.25)}});
  battle.apply(unit, {.tags = {"B"}, .effects = {raises(kAttrAtkrate, 0.125, 0, "+b")}});
  EXPECT_EQ(unit.getAttributes()[kAttrAtkrate], 0.25);
  battle.buffs().dispelBuffsOnTarget(unit, "A", {}, 0);
  EXPECT_EQ(unit.getAttributes()[kAttrAtkrate], 0.125);

  // The limit also holds for what counts against one kind of opponent only.
  battle.apply(unit, {.effects = {raises(attributeFor(kAttrCoHurtrate, kCoTANK), 0.5, 0.25)}});
  EXPECT_TRUE(unit.getAttributes().hasCoAttributes());
}

// The scene resizes a fighter by the number in the record, and takes the same number back when the buff ends. Of the
// lists of sealed cards it keeps only the last, so each list must be whole.
TEST(Buff, TellsItsSizeTheSameWayTwiceAndAllSealedCards) {
  TestBattle battle;
  battle.library.skill("one").action("main", 100);
  battle.library.skill("two").action("main", 100);
  battle.dataOf(kBattleSideA).skills.cards = {testSkill("one", 1000), testSkill("two", 1000)};
  BattleFighter& unit = battle.left();
  battle.apply(unit, {.duration = 100, .effects = {resizeEffect(0.25)}});
  for (int i = 0; i < 12; ++i) battle.apply(unit, {.effects = {sealCard()}});
  battle.run(150);
  EXPECT_EQ(battle.recordsOf<ClrBuffRecord>(unit).at(0).effects.at(0).delta, 0.25);
  EXPECT_EQ(battle.recordsOf<AddBuffRecord>(unit).back().effects.at(0).sealedCards.size(), 2u);
}

TEST(Buff, SealsACardWhenThereIsOne) {
  TestBattle battle;
  battle.library.skill("card").action("main", 100);
  battle.dataOf(kBattleSideA).skills.cards = {testSkill("card", 1000)};
  BattleFighter &unit = battle.left(), &cardless = battle.right();
  BattlePlayer& player = battle.logic().getPlayerA();
  EXPECT_EQ(player.checkCard(unit, 1).text(), "");
  battle.apply(unit, {.duration = 100, .effects = {sealCard()}});
  EXPECT_EQ(player.checkCard(unit, 1).text(), "ActorInBadState");
  EXPECT_EQ(battle.recordsOf<AddBuffRecord>(unit).at(0).effects.at(0).sealedCards.at("card"), 1);
  battle.run(100);
  EXPECT_EQ(player.checkCard(unit, 1).text(), "");

  const uint64_t random = battle.context().random.getState();
  EXPECT_FALSE(battle.apply(cardless, {.effects = {sealCard()}}));
  EXPECT_EQ(battle.context().random.getState(), random);
}

TEST(Buff, SlowerEnergyIsSlowerAndThenAsBefore) {
  TestBattle battle;
  battle.b.energy.speed = 1000;
  BattlePlayer& player = battle.logic().getPlayerB();
  const double energy = player.getEnergy();
  battle.buffs().applyBuffOnTarget(player, {.duration = 1000, .effects = {offsetEnergySpeedRate(-0.5)}}, nullptr, 0);
  battle.run(1000);
  EXPECT_NEAR(player.getEnergy(), energy + 500, 0.01);
  battle.run(1000);
  EXPECT_NEAR(player.getEnergy(), energy + 1500, 0.01);
}

TEST(Buff, IsFoundByAllOrByAnyOfSomeTags) {
  TestBattle battle;
  BattleFighter& unit = battle.left();
  battle.apply(unit, {.tags = {"DEBUFF", "DOT"}});
  battle.apply(unit, {.tags = {"DEBUFF"}, .effects = {daze()}});
  battle.apply(unit, {.tags = {"BUFF"}, .effects = {immuneEffect(buffMarkedAll("DEBUFF", "CONTROL"))}});
  EXPECT_EQ(unit.getBuffs().count(buffMarkedAll("DEBUFF", "DOT")), 1);
  EXPECT_EQ(unit.getBuffs().count(buffMarkedAll("DEBUFF", "DOT", "$DAZED")), 0);
  EXPECT_EQ(unit.getBuffs().count(buffMarkedAny("SHIELD", "DOT", "$DAZED")), 2);
  EXPECT_FALSE(battle.apply(unit, {.tags = {"CONTROL", "DEBUFF"}}));
  EXPECT_TRUE(battle.apply(unit, {.tags = {"CONTROL"}}));
}

TEST(Buff, AFunctionGivesTheAmountAnewEachTime) {
  TestBattle battle;
  BattleFighter& unit = battle.left();
  unit.getHealth().setHp(200);
  auto halfOfWhatIsLost = [](const BattleFighter& target) { return (1000 - target.getHealth().getHp()) / 2; };
  battle.apply(unit, {.effects = {periodHPRecover("HEAL", halfOfWhatIsLost)}});
  for (int round = 1; round <= 2; ++round) battle.buffs().sendTimingEvent(kEndRound, {});
  EXPECT_EQ(unit.getHealth().getHp(), 800);
}

TEST(Buff, CallsBackWhenItsStatusComesLastsAndGoes) {
  static std::string calls;
  calls.clear();
  const BuffEffect status =
      daze()
          .withEffectCallback([](BattleContext&, const BuffEffect&, BattleFighter&, int count) {
            calls += "+" + std::to_string(count);
          })
          .withCancelCallback([](BattleContext&, const BuffEffect&, BattleFighter&, BuffEnd reason, int count) {
            calls += (reason == BuffEnd::kReplaced ? "r" : "-") + std::to_string(count);
          });
  const BuffEffect tick = updateFunction([](BattleContext&, BattleFighter&) { calls += "."; });
  TestBattle battle;
  for (int i = 0; i < 2; ++i)
    battle.apply(battle.left(), {.duration = 150, .group = "DAZE", .limit = 1, .effects = {status, tick}});
  battle.run(500);
  EXPECT_EQ(calls, "+1+2r1...-0");
}
