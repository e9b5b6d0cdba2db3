/*
 * Gives each skill script a battle of its own, with that skill on one fighter, then searches the
 * recorded buff events for display names without a row in "BattleBuff". The names from all battles
 * gather in one set, so a failure lists each missing name once, in sorted order.
 */
#include <gtest/gtest.h>

#include <set>

#include "database/DataReader.h"
#include "skills/AllSkills.h"
#include "tests/qel/battle/core/TestBattle.h"

// A buff without a row in "BattleBuff" gets no word and the wrong icon on the screen.
TEST(BattleBuffTable, HasEveryBuffThatSkillsGive) {
  std::set<std::string> missing;
  for (const SkillPrototype* script : allSkills().getAll()) {
    TestBattle battle(6);
    battle.scripts = &allSkills();
    battle.setup.timeLimit = 20;
    for (Side side : {kBattleSideA, kBattleSideB})
      for (int cell = 1; cell <= 6; ++cell) battle.dataOf(side, cell).hp = battle.dataOf(side, cell).hpMax = 1e6;
    FighterData& fighter = battle.dataOf(kBattleSideA);
    fighter.rarity = 14;
    fighter.attributes[kAttrEffectrate] = 99;  // what may happen does
    fighter.skills.passive = {testSkill(script->getName())};
    // Slot 0 was filled just above, so the order matters; a script without a "main" action stays
    // passive only.
    if (script->findAction("main")) fighter.skills.regular = fighter.skills.passive[0];
    battle.run();
    for (int frame = 0; frame <= battle.recorder.getTotalFrames(); ++frame)
      for (const auto& event : battle.recorder.allRecordsAtFrame(frame)) {
        if (event.name != AddBuffRecord::kEvent) continue;
        const Value display = event.data["display"];
        // A buff may show one name or several; wrapping the single one lets the same loop read
        // both.
        const Value names = display.isList() ? display : Value::list({display});
        for (const Value& name : names.items())
          if (!name.text().empty() && DataReader::getRecordById("BattleBuff", name.asText()).isNothing())
            missing.insert(name.asText());
      }
  }
  std::string names;
  for (const std::string& name : missing) names += name + " ";
  EXPECT_EQ(names, "");
}
