#include <algorithm>
#include <limits>

#include "skills/SkillFamily.h"

// If a team is weaker than the stage recommends, its enemies get stronger. If it is stronger, the team gets stronger
// still.
namespace {

// The bonus if the team's combat, divided by the recommended combat, is below `bound`.
struct PowerStep {
  double bound, value;
};

// The steps for teams whose hero of the highest level has at least `level`.
struct Handicap {
  int level;
  PowerStep steps[5];
};
constexpr Handicap kHandicaps[] = {
    {50, {{0.75, 0.8}, {0.85, 0.5}, {0.9, 0.3}, {0.95, 0.2}, {1, 0.1}}},
    {45, {{0.7, 0.8}, {0.8, 0.5}, {0.9, 0.3}, {0.95, 0.2}, {1, 0.1}}},
    {30, {{0.5, 0.8}, {0.7, 0.5}, {0.8, 0.3}, {0.9, 0.2}, {1, 0.1}}},
    {std::numeric_limits<int>::min(), {{0.5, 0.5}, {0.75, 0.3}, {0.9, 0.2}, {0.95, 0.1}, {1, 0}}},
};
constexpr PowerStep kAdvantages[] = {{1.1, 0.3}, {1.2, 0.5}, {1.5, 0.8}};
constexpr double kGreatestAdvantage = 1;

double bonusOf(double ratio, int level) {
  const Handicap* handicap = std::ranges::find_if(kHandicaps, [&](const Handicap& h) { return level >= h.level; });
  for (const PowerStep& step : handicap->steps)
    if (ratio < step.bound) return step.value;
  for (const PowerStep& step : kAdvantages)
    if (ratio < step.bound) return step.value;
  return kGreatestAdvantage;
}

void favourTheStronger(ActionEnv& env) {
  const auto levelOf = [](const BattleFighter& unit) -> double { return unit.getData().level; };
  for (const BattleFighter* best : env.highest(1, env.unitsOfSide(kBattleSideA), levelOf)) {
    const PlayerData& player = best->getOwner().getData();
    if (player.recommendCombat <= 0) return;
    const double ratio = player.combat / player.recommendCombat;
    const double bonus = bonusOf(ratio, best->getData().level);
    applyToAll(env, env.unitsOfSide(ratio < 1 ? kBattleSideB : kBattleSideA),
               {.group = "ENVPOWEROVER",
                .limit = 1,
                .tags = {"ENVPOWEROVER"},
                .effects = {raises(kAttrHurtrate, bonus), raises(kAttrUnhurtrate, bonus)}});
  }
}

}  // namespace

void addSkillsOfPowerOver(SkillLibrary& library) {
  answer(library.skill("Env_PowerOver"), "environment_5", SkillTrigger::kUnitsEnter, favourTheStronger);
}
