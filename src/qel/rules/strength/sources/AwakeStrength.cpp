/*
 * Gives each awakened hero, and no other, the attribute effect and the skill changes of the
 * "HeroAwake" record that its prototype names.
 */
#include "database/DataReader.h"
#include "qel/rules/strength/Grants.h"

namespace {

void grantAwakenings(const Value&, Grants& grants) {
  for (const HeroStrength& hero : grants.getHeroes()) {
    // The level is only a switch here: a higher one gives no more.
    if (!hero.getData()["awakeLevel"].isOn()) continue;
    const Value& awakening = DataReader::getRecordById("HeroAwake", hero.getPrototype().getConfig()["Awake"]);
    Grant grant = grants.to(hero);
    grant.addEffect(awakening["AttrEffect"].text());
    for (const auto& [from, to] : awakening["ChangeSkill"].entries()) grant.changeSkill(from, to.text());
  }
}

}  // namespace

extern const StrengthSource kAwakeStrength{.name = "HeroAwake", .keys = {"develop"}, .grant = grantAwakenings};
