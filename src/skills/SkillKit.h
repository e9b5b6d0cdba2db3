#pragma once

#include "qel/battle/core/skills/ActionEnv.h"
#include "qel/battle/core/skills/SkillLibrary.h"

// What a skill script includes: the battle's own operations (ActionEnv.h), and what many skills share.

// ---- the owner

// 1 and his effect strength: what the values of his buffs are multiplied by.
double strengthOf(const ActionEnv& env);
// 1 and half of it, for what grows more slowly.
double halfStrengthOf(const ActionEnv& env);
// For passives that answer to anybody's skill: whether it is the owner's own, and whether he is its target.
bool isOwnSkill(const ActionEnv& env);
bool isAimedAtOwner(const ActionEnv& env);

// The sect that gains by his skills. Who fights with another hero's kit serves his own sect instead of `sect`.
Name servedSect(const ActionEnv& env, Name sect);

// A step by itself: `a3.at(1800, gainRage<100>)`.
template <int kPoints>
void gainRage(ActionEnv& env) {
  env.applyRP(env.actor(), kPoints);
}

// A passive that looks after each card and unique skill whether its owner changes his figure.
void addTransfiguration(SkillPrototype& passive, SkillStep change);
// Once in a life, when his health is below that share.
void transfigureBelow(ActionEnv& env, double hpRatio, Name figureState, const char* model);

// ---- blows

// The enemies in the target's column, and in its row.
Units targetColumn(const ActionEnv& env);
Units targetRow(const ActionEnv& env);
// The target, or nobody when it has left the field.
Units targetAlone(const ActionEnv& env);
// 1 for those in front and for a unit alone in its column, `behind` for the others.
double shareInColumn(Units column, const BattleFighter& unit, double behind = 0.65);

// One damage of the attacker on the unit, worked out now and dealt in parts. `factor` scales it. Gives
// whether it was critical.
bool strike(ActionEnv& env, const UnitValues& attacker, BattleFighter& unit, std::initializer_list<Hit> hits,
            double factor = 1);
// The same by the skill's owner as it is now.
bool strike(ActionEnv& env, BattleFighter& unit, std::initializer_list<Hit> hits, double factor = 1);
// Each of them, by the owner as he is before the first.
void strikeAll(ActionEnv& env, Units units, std::initializer_list<Hit> hits, double factor = 1);
// A chance of the owner's effect on the unit.
bool affects(ActionEnv& env, const BattleFighter& unit, double baseChance);

// ---- what is seen of them

// The owner runs up to the unit and plays the clip there. `dx` counts rows from the unit, below 0
// towards the middle of the field; the run takes `runtime` unless `runMs` says otherwise.
void performAt(ActionEnv& env, const BattleFighter& unit, const char* clip, double dx, int runMs = -1);
// Marks who stands hindmost behind the target, else anybody in the back row, else the target.
BattleFighter& searchBackRow(ActionEnv& env);
// The target is marked, too.
void attackTarget(ActionEnv& env, const char* clip, double dx, int runMs = -1);
// All of its column is marked.
void attackColumn(ActionEnv& env, const char* clip, double dx, int runMs = -1);
// All of its row is marked, and the owner stands before the row's middle.
void attackRow(ActionEnv& env, const char* clip, double dx, int runMs = -1);
// The target's line, so many rows from the middle of the field.
BattlePos onTargetLine(const ActionEnv& env, double x);
void redFire(ActionEnv& env, Units units, int ms);
void yellowFire(ActionEnv& env, Units units, int ms);

// ---- flower skills: uniques that end with a buff for the owner's friends

// How the buff looks: by the festival whose mark the owner wears.
Names flowerDisplay(const ActionEnv& env);
// `extra` is one more attribute that it raises.
void applyBuffFlower(ActionEnv& env, Units flowers, Name group, Attribute extra = kNoAttribute);
// The same for the friends of one sect.
void protectSect(ActionEnv& env, Name sect, Name group, Attribute extra = kNoAttribute);
// Protects that much later, and ends the run when the buff has been seen.
void protectAndExit(ActionEnv& env, int ms, SkillStep protect);

// ---- damage at the end of each round
// By the owner's strength. `times` buffs one after another, each for so many rounds.

void applyBuffBurning(ActionEnv& env, BattleFighter& target, int times = 1, int rounds = 3);
void applyBurning(ActionEnv& env, const UnitValues& attacker, BattleFighter& target, int times = 1);
void applyBuffBleeding(ActionEnv& env, BattleFighter& target, int times = 1, int rounds = 3);
// By an earlier snapshot, and held off by shields.
void applyBleeding(ActionEnv& env, const UnitValues& attacker, BattleFighter& target);
// Weaker; may also raise the damage that the target takes and wound it (less critical strength).
void applyBuffSpecialBleeding(ActionEnv& env, BattleFighter& target, double unhurtDown, double wound,
                              double critstrgDown);
// Only on a target that bleeds already.
void addBuffBleeding(ActionEnv& env, BattleFighter& target);
void addBuffSpecialBleeding(ActionEnv& env, BattleFighter& target, double unhurtDown, double wound,
                            double critstrgDown);
void applyBuffPoison(ActionEnv& env, BattleFighter& target, int rounds = 3);
void applyBuffPoisonS(ActionEnv& env, BattleFighter& target, int rounds = 2);
void applyRagingFire(ActionEnv& env, BattleFighter& target, double chance);

// ---- control
// Counted in combos of the side whose skill it is.

void applyBuffDaze(ActionEnv& env, BattleFighter& target, int combos = 2);
void applyBuffFreeze(ActionEnv& env, BattleFighter& target, int combos = 2);
void applyBuffUltraFreeze(ActionEnv& env, BattleFighter& target);
void applyBuffSilence(ActionEnv& env, BattleFighter& target, int combos = 2);
void applyBuffNumb(ActionEnv& env, BattleFighter& target, int ms = 24000);
// By chance; then also rage for the owner and energy points for its player.
void applyBuffMythDaze(ActionEnv& env, BattleFighter& target, double chance, double rage, double energyPoints);
// Only against a dazed target.
void applyBuffDazeRPUp(ActionEnv& env, const BattleFighter& target, double rage);
void applyBuffMaim(ActionEnv& env, BattleFighter& target, double chance);

// ---- attributes, marks, shields

void applyToAll(ActionEnv& env, Units units, const BuffConfig& buff);
// The buffs of cards mostly last this long, in ms.
constexpr int kLongBuffMs = 32000;
// For that long the owner takes a tenth less damage.
void hardenOwner(ActionEnv& env);
void applyBuffOverLord(ActionEnv& env, BattleFighter& target, int times = 1);
// The stacks of OverLord on the own side raise the critical rate of the owner's next action.
void sharpenByOverLords(ActionEnv& env);
void applyBuffMark(ActionEnv& env, BattleFighter& target, int rounds = 2);
void applyBuffBloodCurse(ActionEnv& env, BattleFighter& target);
void applyBuffShieldAddAttr(ActionEnv& env, BattleFighter& target, double reflection, double unhurtrate);
void applyFireCrit(ActionEnv& env, BattleFighter& target, double critrate);
void applyIgnoreDef(ActionEnv& env, BattleFighter& target, double defweaken);
void applyMelt(ActionEnv& env, BattleFighter& target, double chance, double unhurtDown, double unblockDown);
// A shield for a buff; `giver` is who gives it, not who gets it.
BuffEffect evalShieldValue(const BattleFighter& giver, double value);
void applyBuffFightingSpirit(ActionEnv& env, BattleFighter& target);
