/*
 * Builds the cards and the unique skill of a hero whose shields feed his damage. The cards run
 * through one common step, which rolls for the daze, optionally protects friends and then strikes;
 * most of the numbers come from the settings of the skill that is running. The hero's values are
 * copied at the start of a blow, so shields given during it do not count for it. The unique skill
 * first moves up to a column, then strikes and shields the hero, and at last shares the shield he
 * has by then. Reactions to entering, being aimed at or being hurt hang on the first card.
 */
#include "skills/SkillKit.h"

// A myth hero who turns a shield into damage and shares it with the other myth heroes. There is no passive skill, so
// the first card has the triggers. Each bonus is off until the skill's data gives it a number.
namespace {

constexpr Name kDazeChance = "energy_dizzy", kMoreDazeChance = "Myth_M03_opbuff_3";
constexpr Name kRageForDaze = "dizzy_rage", kEnergyForDaze = "Myth_M03_opbuff_8";
constexpr Name kDamageOnDazed = "Myth_M03_opbuff_7", kRageFromDazed = "Myth_M03_opbuff_9";
constexpr Name kShieldDamage = "shield_damage", kMoreShieldDamage = "Myth_M03_opbuff_10";
constexpr Name kShieldReflection = "Myth_M03_opbuff_11", kShieldGuard = "Myth_M03_opbuff_12";
constexpr Name kEntryShield = "atk_shield", kClosingShield = "energy_shield_pruv";
constexpr Name kBlockPerWound = "hp_blockStrg", kAttackCut = "BlockRate_AtkWeaken";
constexpr Name kBlockWhenAimedAt = "Myth_M03_opbuff_4", kEnergyWhenAimedAt = "Myth_M03_opbuff_5";
constexpr Name kDamageWhenAimedAt = "Myth_M03_opbuff_6";
constexpr Name kSharedShield = "Unique_shield_pruv", kUniqueReflection = "Unique_reflection";
constexpr Name kTeamBlock = "Unique_stronger", kLevelsShields = "Myth_M03_opbuff_2";

// Gives every bonus a 0, because the shared steps ask for bonuses without knowing which card is
// running. A new bonus constant has to join this list as well. The result is returned so that a
// card can add settings of its own.
SkillPrototype& addMythSkill(SkillLibrary& library, const char* name) {
  SkillPrototype& skill = library.skill(name);
  for (Name bonus :
       {kDazeChance,       kMoreDazeChance,   kRageForDaze,      kEnergyForDaze,     kDamageOnDazed,     kRageFromDazed,
        kShieldDamage,     kMoreShieldDamage, kShieldReflection, kShieldGuard,       kEntryShield,       kClosingShield,
        kBlockPerWound,    kAttackCut,        kBlockWhenAimedAt, kEnergyWhenAimedAt, kDamageWhenAimedAt, kSharedShield,
        kUniqueReflection, kTeamBlock,        kLevelsShields})
    skill.setting(bonus, 0);
  return skill;
}

// ---- shields

Units mythFriends(const ActionEnv& env) { return env.friendUnits() & env.marked("MythHERO"); }  // including the hero

// The value is always worked out for the hero, even if another unit receives the shield.
void giveBareShield(ActionEnv& env, BattleFighter& unit, double value) {
  env.applyBuff(unit, {.display = "Shield",
                       .duration = 32000,
                       .tags = {"BUFF", "DEFUP", "SHIELD"},
                       .effects = {evalShieldValue(env.actor(), value)}});
}

// Kept apart from the shield itself, because shieldOwnColumn shields several units but hardens
// only the hero.
void hardenShield(ActionEnv& env, BattleFighter& unit) {
  applyBuffShieldAddAttr(env, unit, env.setting(kShieldReflection), env.setting(kShieldGuard));
}

void giveShield(ActionEnv& env, BattleFighter& unit, double value) {
  giveBareShield(env, unit, value);
  hardenShield(env, unit);
}

// Needs both shield factors, which addMythSkill does not set, so a skill that gets here must set
// them itself. With a defence of 1000, a factor of 0.75, a strength of 0.1 and a second factor of
// 0, the result is 1000 * 0.75 * 1.2 = 900.
double shieldByDefence(const ActionEnv& env, const UnitValues& hero) {
  return hero[kAttrDef] * env.setting("shieldFactor1") * (1 + 2 * hero[kAttrEffectstrg]) + env.setting("shieldFactor2");
}

// ---- blows

void showBonus(ActionEnv& env, Name display) {
  env.applyBuff(env.actor(), {.display = display, .duration = 3000, .effects = {markEffect()}});
}

// If the main target is dazed, the damage rises for every unit that is struck.
Damage withBonuses(ActionEnv& env, const UnitValues& hero, Damage damage) {
  // Goes first, so that the rate works on the damage alone and not on the shield part added below.
  // With 1000 damage, a rate of 0.2, a shield of 500 and a shield rate of 0.3, the result is 1200
  // + 150 = 1350.
  if (const double rate = env.setting(kDamageOnDazed); rate > 0 && env.hasBuff(env.target(), "DAZE")) {
    damage.val += damage.val * rate;
    showBonus(env, "Thump");
  }
  // The two settings add up, so either of them is enough to switch the bonus on.
  if (const double rate = env.setting(kMoreShieldDamage) + env.setting(kShieldDamage); rate > 0) {
    damage.val += hero.shield * rate;
    showBonus(env, "ShieldAtk");
  }
  return damage;
}

// ---- the cards

using Protection = void (*)(ActionEnv& env, const UnitValues& hero);

void drawSword(ActionEnv& env) { attackTarget(env, "skill1", -0.8); }

// The three numbers are the delays of the second to fourth hits. The first lands at once, and each
// hit carries a quarter of the damage.
void dazeAndStrike(ActionEnv& env, std::array<int, 3> laterHits, Protection protect = nullptr) {
  // Both are copied before the daze and the protection, so a shield that this card gives does not
  // strengthen its own blow.
  const UnitValues hero = env.loadUnit(env.actor()), defender = env.loadUnit(env.target());
  applyBuffDazeRPUp(env, env.target(), env.setting(kRageFromDazed));
  // The chances are added: 0.2 and 0.1 make 0.3. As this comes before withBonuses, a daze caused
  // here can already earn the bonus against dazed targets.
  applyBuffMythDaze(env, env.target(), env.setting(kDazeChance) + env.setting(kMoreDazeChance),
                    env.setting(kRageForDaze), env.setting(kEnergyForDaze));
  // Gets the copied values, so the shield is measured by the same defence as the blow.
  if (protect) protect(env, hero);
  env.applyHPMultiDamage(env.target(), withBonuses(env, hero, env.evalDamage(hero, defender)),
                         {{0, 0.25}, {laterHits[0], 0.25}, {laterHits[1], 0.25}, {laterHits[2], 0.25}});
}

void shieldOwnColumn(ActionEnv& env, const UnitValues& hero) {
  for (BattleFighter& unit : env.friendUnits() & env.colOf(env.actor()))
    giveBareShield(env, unit, shieldByDefence(env, hero));
  hardenShield(env, env.actor());
}

// A rate of 0 gives no buff at all, not even an empty one. With an attack of 2000 and a rate of
// 0.15 the shield is worth 300.
void closeWithShield(ActionEnv& env) {
  if (const double rate = env.setting(kClosingShield); rate > 0)
    giveShield(env, env.actor(), env.actor().getAttributes()[kAttrAtk] * rate);
}

// ---- the unique skill

void approachColumn(ActionEnv& env) {
  const Units front = targetColumn(env) & env.frontRow();
  env.assignRoles(front, "target1");
  env.assignRoles(targetColumn(env) - front, "target2");
  performAt(env, env.target(), "skill4", front.empty() ? -2.3 : -1.3);
}

// Strikes with the shield that the hero had before, not with the new one.
void strikeWithShield(ActionEnv& env) {
  const UnitValues hero = env.loadUnit(env.actor());
  applyBuffDazeRPUp(env, env.target(), env.setting(kRageFromDazed));
  // Uses the copy from above and leaves it as it is, so hero.shield below is still the old amount.
  giveShield(env, env.actor(), shieldByDefence(env, hero));
  for (BattleFighter& unit : targetColumn(env)) {
    Damage damage = env.evalDamage(hero, env.loadUnit(unit));
    // The old shield counts in full even without any bonus, and it is added first, so the rate
    // against a dazed target works on it, too. With 1000 damage, a shield of 500, and rates of 0.2
    // and 0.3, this makes 1500, then 1800, then 1950. Nothing is split: each unit in the column
    // takes its full damage.
    damage.val += hero.shield;
    damage = withBonuses(env, hero, damage);
    // Units in row 1 are hit from the start, those behind only from 433 ms on. Both lists share
    // out the damage in five equal parts.
    if (unit.getRow() == 1)
      env.applyHPMultiDamage(unit, damage, {{0, 0.2}, {133, 0.2}, {300, 0.2}, {433, 0.2}, {633, 0.2}});
    else
      env.applyHPMultiDamage(unit, damage, {{433, 0.2}, {633, 0.2}, {733, 0.2}, {1000, 0.2}, {1133, 0.2}});
  }
}

// Compares the hero's shield with that of each myth friend. Whoever has less gets the difference.
void levelShields(ActionEnv& env, double ownShield) {
  for (BattleFighter& unit : mythFriends(env)) {
    // Read afresh for each friend. With 500 of his own, the hero gives 200 to a friend who has
    // 300, and gets 300 himself from the comparison with one who has 800.
    const double shield = unit.getHealth().getShield();
    if (ownShield > shield)
      giveShield(env, unit, ownShield - shield);
    else
      giveShield(env, env.actor(), shield - ownShield);
  }
}

void protectTeam(ActionEnv& env) {
  // Read once before anything is given, so that every share is a part of the same amount and no
  // gift raises the next. It includes what is left of the shield from strikeWithShield.
  const double shield = env.actor().getHealth().getShield();
  if (const double share = env.setting(kSharedShield); share > 0)
    for (BattleFighter& unit : mythFriends(env)) giveShield(env, unit, shield * share);
  // The 0.25 is granted whenever the bonus is on, the rest only to a hero with a shield. A setting
  // of 0.1 gives 0.35 with a shield and 0.25 without.
  if (const double reflection = env.setting(kUniqueReflection); reflection > 0)
    env.applyBuff(env.actor(), {.display = "DefUp",
                                .duration = 32000,
                                .tags = {"BUFF", "DEFUP", "REFLECTIONB"},
                                .effects = {raises(kAttrReflection, 0.25 + (shield > 0 ? reflection : 0))}});
  if (const double block = env.setting(kTeamBlock); block > 0)
    applyToAll(env, env.friendUnits(),
               {.display = "BlockRateUp",
                .duration = 20000,
                .tags = {"DEFUP", "BUFF", "BLOCKRATEUPA"},
                .effects = {raises(kAttrBlockrate, block)}});
  // Comes last, so the friends' shields already contain their shares, while the hero's amount is
  // still the one read at the top.
  if (env.setting(kLevelsShields) > 0) levelShields(env, shield);
}

// ---- what the first card answers to

void enterShielded(ActionEnv& env) {
  if (env.setting(kEntryShield) <= 0) return;
  // Measured by the attack, not by the defence as in shieldByDefence.
  const double value = env.actor().getAttributes()[kAttrAtk] * env.setting(kEntryShield);
  giveShield(env, env.actor(), value);
  for (BattleFighter& unit : mythFriends(env)) giveShield(env, unit, value);
}

// With 60% of the HP left and 0.5 per wound, the block strength rises by 0.1 + 0.4 * 0.5 = 0.3; at
// full health by 0.1. The group with its limit of 1 keeps repeated calls from piling up.
void blockHarderWhenHurt(ActionEnv& env) {
  const double perWound = env.setting(kBlockPerWound), lost = 1 - env.actor().getHealth().getHpRatio();
  if (perWound > 0)
    env.applyBuff(env.actor(), {.display = "BlockStrgUp",
                                .group = "MYTHH005BLOCK",
                                .limit = 1,
                                .effects = {raises(kAttrBlockstrg, 0.1 + lost * perWound)}});
}

// The chance is drawn even if the hero still has the buff of the last time.
bool gains(ActionEnv& env, Name bonus, double chance, Name mark) {
  // The order decides when chance is asked: never for a bonus that is off, but also when the mark
  // then forbids the gain. Swapping the tests would change the number of draws.
  return env.setting(bonus) > 0 && env.probTest(chance) && !env.hasBuff(env.actor(), mark);
}

void brace(ActionEnv& env, Name blockDisplay, double energyChance) {
  // Has to stay first, since the triggers also fire for skills aimed at others.
  if (!isAimedAtOwner(env)) return;
  BattleFighter &hero = env.actor(), &caster = *env.event().actor;
  // The hero's own block rate is the chance: 0.3 succeeds in 30% of cases. The caster's attack is
  // lowered for one action, and as the triggers fire before the skill, that is the one now coming.
  if (env.setting(kAttackCut) > 0 && env.probTest(hero.getAttributes()[kAttrBlockrate]))
    env.applyBuff(caster, {.display = "AtkDown",
                           .times = actions(1, BuffTimingFilter::actor(caster)),
                           .effects = {lowers(kAttrAtkrate, env.setting(kAttackCut))}});

  // Counted by combos of the hero's own side, so the block and the energy mark outlast the rivals'
  // present turn.
  const BuffTimes ownCombo = endCombos(1, BuffTimingFilter::actorSide(hero.getSide()));
  // The tag asked for must be the one that the buff carries, or the bonus could be gained again
  // while it still runs.
  if (gains(env, kBlockWhenAimedAt, 0.2, "OPBUFF4A"))
    env.applyBuff(hero, {.display = blockDisplay,
                         .times = ownCombo,
                         .tags = {"OPBUFF4A"},
                         .effects = {raises(kAttrBlockrate, env.setting(kBlockWhenAimedAt))}});
  if (gains(env, kEnergyWhenAimedAt, energyChance, "OPBUFF4B")) {
    // The setting is in thousands: 0.05 brings 50.
    env.delayIncreaseEnergy(500, hero.getOwner(), env.setting(kEnergyWhenAimedAt) * 1000);
    env.playVFX(hero, "CollectEnergy", hero.getOwner());
    // Energy leaves no buff behind, so this mark stands in for one and stops a second gain until
    // the combo ends.
    env.applyBuff(hero, {.times = ownCombo, .tags = {"OPBUFF4B"}, .effects = {markEffect()}});
  }
  // Ends with the hero's next action instead of a combo, so the bonus is spent on his own next
  // attack.
  if (gains(env, kDamageWhenAimedAt, 0.2, "OPBUFF4C"))
    env.applyBuff(hero, {.display = "HurtRateUp",
                         .times = actions(1, BuffTimingFilter::actor(hero)),
                         .tags = {"OPBUFF4C"},
                         .effects = {raises(kAttrHurtrate, env.setting(kDamageWhenAimedAt))}});
}

}  // namespace

void addSkillsOfH005(SkillLibrary& library) {
  const int runtime = library.runtime;
  const int begin = library.cutintime, blows = begin + runtime;  // in ms: when the cut-in ends, when the blows begin

  SkillPrototype& first = addMythSkill(library, "Myth_H005_A1");
  first.action("passive").triggeredBy(SkillTrigger::kSelfEnter).at(0, enterShielded);
  // Cards and the unique skill have separate triggers, so the same step is registered twice. Both
  // run after the skill, when the loss of HP is known.
  first.action("passiveS", 100).triggeredBy(SkillTrigger::kAfterCardSkill).at(50, blockHarderWhenHurt);
  first.action("passiveN", 100).triggeredBy(SkillTrigger::kAfterUniqueSkill).at(50, blockHarderWhenHurt);
  // Differs from the answer to a unique skill in the display name and in the chance of energy, 0.3
  // instead of 0.2.
  first.action("passiveM", 100).triggeredBy(SkillTrigger::kBeforeCardSkill).at(50, [](ActionEnv& env) {
    brace(env, "BlockStrgUp", 0.3);
  });
  first.action("passiveA", 100).triggeredBy(SkillTrigger::kBeforeUniqueSkill).at(50, [](ActionEnv& env) {
    brace(env, "BlockRateUp", 0.2);
  });
  auto& a1 = first.action("main", 1734 + runtime).at(0, drawSword);
  a1.at(133 + runtime, [](ActionEnv& env) { dazeAndStrike(env, {400, 800, 1200}); });
  // The last hit lands at 133 + 1200 = 1333, just before this. The other two cards keep the same
  // order, so the closing shield never comes before the blows are over.
  a1.at(1340 + runtime, closeWithShield);

  auto& a2 = addMythSkill(library, "Myth_H005_A2").action("main", 1800 + runtime).at(0, drawSword);
  a2.at(166 + runtime, [](ActionEnv& env) {
    dazeAndStrike(env, {400, 533, 1233});
    env.applyRP(env.actor(), 100);
  });
  a2.at(1440 + runtime, closeWithShield);

  // shieldOwnColumn reads these two factors, which the first two cards do without.
  SkillPrototype& third =
      addMythSkill(library, "Myth_H005_A3").setting("shieldFactor1", 0.75).setting("shieldFactor2", 0);
  auto& a3 = third.action("main", 1800 + runtime).at(0, drawSword);
  a3.at(300 + runtime, [](ActionEnv& env) { dazeAndStrike(env, {167, 567, 900}, shieldOwnColumn); });
  a3.at(1440 + runtime, closeWithShield);

  // Both names get the same timeline and the same factors; only the data can make them differ.
  for (const char* name : {"Myth_H005_A4", "Myth_H005_A4_Awaken"}) {
    SkillPrototype& unique = addMythSkill(library, name).setting("shieldFactor1", 3.6).setting("shieldFactor2", 0);
    auto& a4 = unique.action("main", 2334 + blows).cutIn("2#SK_H005_A4");
    a4.at(begin, approachColumn);
    a4.at(666 + blows, strikeWithShield);
    // 1799 is 666 + 1133, the moment of the last hit on the units behind.
    a4.at(1799 + blows, protectTeam);
  }
}
