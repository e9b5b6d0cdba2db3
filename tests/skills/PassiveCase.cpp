/*
 * Drives the passive-skill tests: it builds a quiet battle, offers steps such as playing a card or
 * felling a unit, and compares attributes on both sides with figures worked out by hand. Each step
 * waits before it acts and runs on afterwards, so steps can be chained in a case's play function.
 */
#include "tests/skills/PassiveCase.h"

#include "qel/battle/core/records/BattleRecords.h"

PassiveBattle::PassiveBattle() {
  // Pushed out of reach so that no regular action or round end disturbs the values.
  setup.constants.regularActionInterval = setup.constants.roundDuration = 1000000;
  setup.constants.comboTimeout = 500;
  for (PlayerData* player : {&a, &b}) {
    player->candidates = {testFighter(player->id + "Substitute")};
    for (FormationEntry& entry : player->waves[0].formation) {
      entry.fighter.skills.cards = {testSkill("SK_M001_A1", 1000)};
      entry.fighter.skills.unique = testSkill("SK_M001_A1");
    }
  }
}

void PassiveBattle::playCard(Side side, int cell) {
  run(2000);
  EXPECT_EQ(send(side, "UseCard", {.actor = context().field.getUnit(side, cell)->getName(), .idx = 1}), "");
  run(6000);
}

void PassiveBattle::playUnique(Side side, int cell) {
  run(2000);
  BattleFighter& unit = *context().field.getUnit(side, cell);
  // Fills the rage first, so the order does not depend on what happened before.
  context().rageSystem->performRecovery(unit, 1000, 0);
  EXPECT_EQ(send(side, "ExertUnique", {.actor = unit.getName()}), "");
  run(6000);
}

void PassiveBattle::fell(BattleFighter& unit) {
  run(2000);
  // Far above any test health; the sweep below then removes the unit, because the damage bypassed
  // the usual course.
  hurt(unit, 1e9);
  context().formationSystem->excludeDeadFighters();
  run(1000);
}

void PassiveBattle::replace(Side side, int cell) {
  // The cell has to be free before the substitute, first and only in the candidate list, can take
  // it.
  fell(*context().field.getUnit(side, cell));
  EXPECT_EQ(send(side, "SpawnUnit", {.idx = 1, .cellNo = cell}), "");
  run(100);
}

std::vector<std::string> PassiveBattle::linesOf(const BattleFighter& unit) const {
  std::vector<std::string> lines;
  // Gives text and delay of each speech in order, or an empty list if the unit never spoke.
  for (const SpeakRecord& record : recordsOf<SpeakRecord>(unit))
    lines.push_back(record.lines[0][0].asText() + " " + std::to_string(record.delay));
  return lines;
}

TEST_P(PassiveTest, DoesWhatWasWorkedOutByHand) {
  const PassiveCase& passive = GetParam();
  const std::string_view script = passive.script;
  PassiveBattle battle;
  // Scripts with these prefixes belong to the battlefield; others become the passive of side A's
  // first fighter.
  if (script.starts_with("Env") || script.starts_with("ACM04"))
    battle.setup.environments = {{"Ground", {testSkill(script)}}};
  else
    battle.dataOf(kBattleSideA).skills.passive = {testSkill(script)};
  passive.play(battle);
  battle.run(200);
  // Such cases make their checks inside play.
  if (passive.attribute == kNoAttribute) return;
  for (const auto& [side, expected] : {std::pair(kBattleSideA, passive.left), std::pair(kBattleSideB, passive.right)}) {
    const std::vector<double> values = battle.values(side, passive.attribute);
    // An empty expectation stands for zero on every unit of that side, and the comparison is
    // exact.
    EXPECT_EQ(values, expected.empty() ? std::vector<double>(values.size()) : expected)
        << "the attribute's values on side " << int{side};
  }
}
