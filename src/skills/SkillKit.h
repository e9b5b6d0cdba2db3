#pragma once

#include "qel/battle/core/skills/ActionEnv.h"
#include "qel/battle/core/skills/SkillLibrary.h"

// What skill scripts are written with: the battle's own operations (ActionEnv.h), and functions that many skills share.
// The comments of the scripts use these words:
// kit        all skills of one hero; some fighters use another hero's kit
// unique     the skill that costs all of the fighter's rage
// debut      the skill of a hero who is brought into a running battle
// awakened   the stronger form of a unique or a debut
// cut-in     the band with the skill's name that first crosses the screen; the skill's blows wait for it
// runtime    how long the fighter runs to their place before the first blow

// ---- the owner

// Returns 1 plus the owner's effect strength. Values of the owner's buffs are multiplied by it.
double strengthOf(const ActionEnv& env);
// Returns 1 plus half the owner's effect strength, for values that grow more slowly.
double halfStrengthOf(const ActionEnv& env);
// These two are for passives that answer the skills of all fighters. The first is true if the skill is the owner's own,
// the second if the owner is its target.
bool isOwnSkill(const ActionEnv& env);
bool isAimedAtOwner(const ActionEnv& env);

// Returns the sect that the owner's skills support. That is `sect`, unless the owner uses another hero's kit: then it
// is the owner's own sect.
Name servedSect(const ActionEnv& env, Name sect);

// A step that gives the owner rage: `a3.at(1800, gainRage<100>)`.
template <int kPoints>
void gainRage(ActionEnv& env) {
  env.applyRP(env.actor(), kPoints);
}

// Makes the passive call `change` after each card skill and each unique skill of any fighter. `change` may transfigure
// the owner: give them another look, in which some skills do other things.
void addTransfiguration(SkillPrototype& passive, SkillStep change);
// Transfigures the owner once their share of health (0 to 1) is below `hpRatio`. Happens only once until the owner
// dies.
void transfigureBelow(ActionEnv& env, double hpRatio, Name figureState, const char* model);

// ---- blows

// Return the enemies in the target's column, and those in its row.
Units targetColumn(const ActionEnv& env);
Units targetRow(const ActionEnv& env);
// Returns the target, or nobody if it has left the field.
Units targetAlone(const ActionEnv& env);
// Returns the share of a column's damage that a unit takes: 1 for units in the front row and for one that is alone in
// the column, `behind` for the others.
double shareInColumn(Units column, const BattleFighter& unit, double behind = 0.65);

// Works out the damage of one blow and deals it in parts. `factor` multiplies the damage. Returns true if the blow was
// critical.
bool strike(ActionEnv& env, const UnitValues& attacker, BattleFighter& unit, std::initializer_list<Hit> hits,
            double factor = 1);
// Like the other `strike`, with the owner as they are now.
bool strike(ActionEnv& env, BattleFighter& unit, std::initializer_list<Hit> hits, double factor = 1);
// Strikes each of the units, with the owner as they were before the first blow.
void strikeAll(ActionEnv& env, Units units, std::initializer_list<Hit> hits, double factor = 1);
// Returns true if an effect of the owner takes hold of the unit, which is drawn by chance.
bool affects(ActionEnv& env, const BattleFighter& unit, double baseChance);

// ---- animation

// Lets the owner run up to the unit and play the clip there. `dx` is the distance from the unit in rows; below 0, the
// owner stops on the side of the field's middle. The run takes `runMs`, or the usual time if that is -1.
void performAt(ActionEnv& env, const BattleFighter& unit, const char* clip, double dx, int runMs = -1);
// Chooses a victim and marks it as the animation's target: the hindmost unit in the target's column. If the target is
// alone there, a random unit behind the front row, or the target if there is none.
BattleFighter& searchBackRow(ActionEnv& env);
// Lets the owner attack the target, and marks it as the animation's target.
void attackTarget(ActionEnv& env, const char* clip, double dx, int runMs = -1);
// Like `attackTarget`, but marks all of the target's column.
void attackColumn(ActionEnv& env, const char* clip, double dx, int runMs = -1);
// Like `attackTarget`, but marks all of the target's row, and the owner stands before the middle of that row.
void attackRow(ActionEnv& env, const char* clip, double dx, int runMs = -1);
// Returns the place in the target's column that is `x` rows from the middle of the field.
BattlePos onTargetLine(const ActionEnv& env, double x);
// Show flames on the units for `ms`, for the scene only.
void redFire(ActionEnv& env, Units units, int ms);
void yellowFire(ActionEnv& env, Units units, int ms);

// ---- flower skills: uniques that end with a buff for the owner's friends

// Returns how a flower buff looks. That depends on the festival gear that the owner wears.
Names flowerDisplay(const ActionEnv& env);
// Gives a flower buff to these units: more attack and defence for two rounds. `extra` is a further attribute that it
// raises.
void applyBuffFlower(ActionEnv& env, Units flowers, Name group, Attribute extra = kNoAttribute);
// Gives a flower buff to the friends of the sect that `servedSect(env, sect)` returns.
void protectSect(ActionEnv& env, Name sect, Name group, Attribute extra = kNoAttribute);
// Calls `protect` after `ms`, and ends the skill a moment later, when its buff has been seen.
void protectAndExit(ActionEnv& env, int ms, SkillStep protect);

// ---- damage at the end of each round
// `applyBuffBurning` and `applyBuffBleeding` go by the attack and the effect strength that the owner has now. `times`
// is the number of buffs, and `rounds` how long each of them lasts.

void applyBuffBurning(ActionEnv& env, BattleFighter& target, int times = 1, int rounds = 3);
// Like `applyBuffBurning`, but half as strong, with values of the attacker that were loaded earlier, and without
// bonuses for burning. The buffs last three rounds.
void applyBurning(ActionEnv& env, const UnitValues& attacker, BattleFighter& target, int times = 1);
// Makes the target bleed. Shields don't absorb the damage.
void applyBuffBleeding(ActionEnv& env, BattleFighter& target, int times = 1, int rounds = 3);
// Like `applyBuffBleeding`, but for two rounds, with values of the attacker that were loaded earlier, and without
// bonuses for bleeding. Shields absorb the damage.
void applyBleeding(ActionEnv& env, const UnitValues& attacker, BattleFighter& target);
// Makes the target bleed, but less than `applyBuffBleeding` does. If `unhurtDown` is above 0, the target also takes
// more damage. If `wound` is above 0, the target is wounded, too; a wound lowers its critical strength by
// `critstrgDown`.
void applyBuffSpecialBleeding(ActionEnv& env, BattleFighter& target, double unhurtDown, double wound,
                              double critstrgDown);
// These two only work on a target that is already bleeding.
void addBuffBleeding(ActionEnv& env, BattleFighter& target);
void addBuffSpecialBleeding(ActionEnv& env, BattleFighter& target, double unhurtDown, double wound,
                            double critstrgDown);
// Poisons the target. The more health it has lost by now, the more it loses each round. It can hardly be healed
// meanwhile.
void applyBuffPoison(ActionEnv& env, BattleFighter& target, int rounds = 3);
// A weaker poison, which doesn't hinder healing.
void applyBuffPoisonS(ActionEnv& env, BattleFighter& target, int rounds = 2);
// By chance, sets the target on a fire that costs it 5 % of the health that it has now, each round. For myth bosses it
// is half of that.
void applyRagingFire(ActionEnv& env, BattleFighter& target, double chance);

// ---- control
// `combos` counts the combos of the owner's side.

void applyBuffDaze(ActionEnv& env, BattleFighter& target, int combos = 2);
void applyBuffFreeze(ActionEnv& env, BattleFighter& target, int combos = 2);
void applyBuffUltraFreeze(ActionEnv& env, BattleFighter& target);
void applyBuffSilence(ActionEnv& env, BattleFighter& target, int combos = 2);
void applyBuffNumb(ActionEnv& env, BattleFighter& target, int ms = 24000);
// By chance, dazes the target and gives rage to the owner and energy points to the owner's player. They get these even
// if the target is immune to the daze.
void applyBuffMythDaze(ActionEnv& env, BattleFighter& target, double chance, double rage, double energyPoints);
// These two only work on a dazed target.
void applyBuffDazeRPUp(ActionEnv& env, const BattleFighter& target, double rage);
void applyBuffMaim(ActionEnv& env, BattleFighter& target, double chance);

// ---- attributes, marks, shields

void applyToAll(ActionEnv& env, Units units, const BuffConfig& buff);
// The duration of many buffs, in ms: eight rounds of a battle in real time.
constexpr int kLongBuffMs = 32000;
// The owner takes less damage for `kLongBuffMs`: a tenth, or more with effect strength.
void hardenOwner(ActionEnv& env);
// Gives the target OverLord buffs, which raise its critical chance.
void applyBuffOverLord(ActionEnv& env, BattleFighter& target, int times = 1);
// Raises the owner's critical rate until the running skill ends: by 0.02 for each OverLord buff on the owner's side, or
// more with effect strength.
void sharpenByOverLords(ActionEnv& env);
// Makes the target take more damage, by a tenth of the owner's effect strength. Without effect strength, it changes
// nothing.
void applyBuffMark(ActionEnv& env, BattleFighter& target, int rounds = 2);
// Lowers most rates of the target a little, and moves it to the sect "SECT6" for good.
void applyBuffBloodCurse(ActionEnv& env, BattleFighter& target);
// Raises the target's reflection and its resistance to damage for three rounds. A rate of 0 or less is left out.
void applyBuffShieldAddAttr(ActionEnv& env, BattleFighter& target, double reflection, double unhurtrate);
// Raise the target's critical rate, or the defence that it ignores, until the owner has acted once.
void applyFireCrit(ActionEnv& env, BattleFighter& target, double critrate);
void applyIgnoreDef(ActionEnv& env, BattleFighter& target, double defweaken);
// By chance, lowers the target's attack for three rounds. If they are above 0, `unhurtDown` and `unblockDown` lower two
// more rates.
void applyMelt(ActionEnv& env, BattleFighter& target, double chance, double unhurtDown, double unblockDown);
// Returns the shield effect of a buff. `giver` is the fighter who gives the shield, not the one who gets it.
BuffEffect evalShieldValue(const BattleFighter& giver, double value);
// Gives the target a shield, reflection and attack for three rounds, and more of them to fighters of the underworld.
void applyBuffFightingSpirit(ActionEnv& env, BattleFighter& target);
