/*
 * Registers souls that answer each entry on the field. Many steps go through `giveToNewcomers`,
 * which serves only the fighters of the current event, so that those already there do not collect
 * the same buff again. Others look at the whole team each time. `thriveAlone` also answers deaths,
 * because its condition can change in both directions.
 */
#include "skills/souls/SoulKit.h"

// Souls that act each time a fighter of either side enters the field.
namespace {

// Both sides of the test are masks of cells, and a newcomer whose cell is not in `among` gives 0
// and is passed over. A friend who was on the field before this event gets nothing from it.
void giveToNewcomers(ActionEnv& env, Units among, const BuffConfig& buff) {
  for (BattleFighter* unit : env.event().units)
    if (among.getCells() & unit->getCellMask()) env.applyBuff(*unit, buff);
}

void easeHealing(ActionEnv& env) {
  giveToNewcomers(
      env, livingFriends(env),
      {.tags = {"UNDISPELABLE"},
       .effects = {raises(kAttrBecuredrate, soulValue(env)), raises(kAttrCureval, soulValue(env, "CommonFactor2"))}});
}

// Returns the full value if at most twelve of these units are alive and their number, divided by two, leaves that
// remainder. Otherwise 60 % of it.
double valueByCount(const ActionEnv& env, Units counted, int remainder) {
  // The parity is taken from the living units only. With a factor of 0.05 and remainder 0, four
  // units give 0.05, five give 0.03, and fourteen give 0.03 as well, being more than twelve. None
  // at all counts as even.
  const int count = (counted & env.isAlive()).size();
  return soulValue(env) * (count <= 12 && count % 2 == remainder ? 1 : 0.6);
}

// The count takes in women of both sides, while the buff goes to friends of either sex. The rate
// is fixed on entry, so later deaths do not change buffs already given.
void favourEvenWomen(ActionEnv& env) {
  const double rate = valueByCount(env, env.isFemale(), 0);
  giveToNewcomers(env, livingFriends(env),
                  {.tags = {"HURTRATEUP", "ABSORPTIONUP", "UNDISPELABLE"},
                   .effects = {raises(kAttrHurtrate, rate), raises(kAttrAbsorption, rate)}});
}

// If no man is alive, the number is even and only 60 % of the value is given.
void favourOddMen(ActionEnv& env) {
  const double rate = valueByCount(env, env.isMale(), 1);
  giveToNewcomers(env, livingFriends(env),
                  {.tags = {"UNHURTRATEUP", "UNDISPELABLE"},
                   .effects = {raises(kAttrUnhurtrate, rate), raises(kAttrReflection, rate)}});
}

// No side is asked for, so women who enter on the enemy's side are strengthened too.
void strengthenAllWomen(ActionEnv& env) {
  giveToNewcomers(env, env.isFemale(),
                  {.tags = {"HURTRATEUP", "UNDISPELABLE"}, .effects = {raises(kAttrHurtrate, soulValue(env))}});
}

// This function and the next one run at every entry, and their buffs add up.
void guardTanks(ActionEnv& env) {
  const BuffEffect guard = raises(attributeFor(kAttrCoUnhurtrate, kCoDPS), soulValue(env, "CommonFactor2"));
  const BuffEffect shield = evalShieldValue(env.actor(), env.setting("CommonFactor1"));
  for (BattleFighter& tank : livingFriends(env) & env.isTank()) {
    env.applyBuff(tank, {.tags = {"UNHURTRATEUP", "UNDISPELABLE"}, .effects = {guard}});
    env.applyBuff(tank, {.display = "Shield", .duration = 32000, .tags = {"BUFF", "SHIELD"}, .effects = {shield}});
  }
}

void letTheFrontReflect(ActionEnv& env) {
  // Effect strength counts by half here, which is why `soulValue` is not used: 0.16 with a
  // strength of 0.5 gives 0.16 * 1.25 = 0.2.
  const double rate = env.setting("CommonFactor") * (1 + 0.5 * env.actor().getAttributes()[kAttrEffectstrg]);
  applyToAll(env, livingFriends(env) & env.frontRow(),
             {.display = "ReflectionUp",
              .duration = 32000,
              .tags = {"BUFF", "REFLECTIONUP"},
              .effects = {raises(kAttrReflection, rate)}});
}

void markUnderworld(ActionEnv& env) {
  env.applyBuff(env.actor(), {.duration = 999999, .tags = {"UNDERWORLDBUFF"}, .effects = {markEffect()}});
}

// The owner is among the living friends, so a size of 1 means that nobody else is left. The first
// tag is the one `holdWhile` looks for and must stay in first place.
void thriveAlone(ActionEnv& env) {
  holdWhile(env, livingFriends(env).size() == 1,
            {.display = {"HurtRateUp", "UnHurtRateUp"},
             .tags = {"SOULI028STAR3", "HURTRATEUP", "UNHURTRATEUP", "UNDISPELABLE"},
             .effects = {raises(kAttrHurtrate, soulValue(env)), raises(kAttrUnhurtrate, soulValue(env))}});
}

}  // namespace

void addSkillsOfFieldSouls(SkillLibrary& library) {
  auto onEntries = [](SkillPrototype& skill, SkillStep step) {
    answer(skill, "passive", SkillTrigger::kUnitsEnter, step);
  };
  onEntries(addSoulSkill(library, "SoulSkill_I014_Common_Star4", 0.15).setting("CommonFactor2", 500), easeHealing);
  onEntries(addSoulSkill(library, "SoulSkill_I017_Common_Star4", 0.05), favourEvenWomen);
  onEntries(addSoulSkill(library, "SoulSkill_I018_Common_Star4", 0.05), favourOddMen);
  // Uses two numbered settings and no `CommonFactor`, so it is not added through `addSoulSkill`.
  onEntries(library.skill("SoulSkill_I025_Common_Star3").setting("CommonFactor1", 4000).setting("CommonFactor2", 0.1),
            guardTanks);
  onEntries(addSoulSkill(library, "SoulSkill_I026_Common_Star3", 0.06), strengthenAllWomen);
  onEntries(addSoulSkill(library, "SoulSkill_I054_Common_Star4", 0.16), letTheFrontReflect);
  onEntries(library.skill("SoulSkill_I055_Common_Star4"), markUnderworld);

  SkillPrototype& alone = addSoulSkill(library, "SoulSkill_I028_Common_Star3", 0.06);
  onEntries(alone, thriveAlone);
  // Deaths can leave the owner alone and bring the buff; entries can end that and take it away.
  // Both triggers are needed.
  answer(alone, "passiveS", SkillTrigger::kUnitsDied, thriveAlone);
}
