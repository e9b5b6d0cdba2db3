#pragma once

#include "qel/battle/core/skills/ActionEnv.h"
#include "qel/battle/core/skills/SkillLibrary.h"

// What a skill script includes: the battle's own operations (ActionEnv.h), and what many skills share.

// ---- blows

// The enemies in the target's column.
Units targetColumn(const ActionEnv& env);
// 1 for those in front and for a unit alone in its column, `behind` for the others.
double shareInColumn(Units column, const BattleFighter& unit, double behind = 0.65);

// One damage of the attacker on the unit, worked out now and dealt in parts. `factor` scales it. Gives
// whether it was critical.
bool strike(ActionEnv& env, const UnitValues& attacker, BattleFighter& unit, std::initializer_list<Hit> hits,
            double factor = 1);
// The same by the skill's owner as it is now.
bool strike(ActionEnv& env, BattleFighter& unit, std::initializer_list<Hit> hits, double factor = 1);
// A chance of the owner's effect on the unit.
bool affects(ActionEnv& env, const BattleFighter& unit, double baseChance);

// ---- what is seen of them

// The owner runs up to the unit and plays the clip there. `dx` counts rows from the unit, below 0
// towards the middle of the field.
void performAt(ActionEnv& env, const BattleFighter& unit, const char* clip, double dx);
// The target is marked, too.
void attackTarget(ActionEnv& env, const char* clip, double dx);
// All of its column is marked.
void attackColumn(ActionEnv& env, const char* clip, double dx);
void redFire(ActionEnv& env, Units units, int ms);
void yellowFire(ActionEnv& env, Units units, int ms);
// A flower skill protects its school; `extra` is one more attribute that it raises.
void applyBuffFlower(ActionEnv& env, Units flowers, Name group, Attribute extra = kNoAttribute);

// ---- damage at the end of each round
// By the owner's strength. `times` buffs one after another, each for so many rounds.

void applyBuffBurning(ActionEnv& env, BattleFighter& target, int times = 1, int rounds = 3);
void applyBurning(ActionEnv& env, const UnitValues& attacker, BattleFighter& target, int times = 1);
void applyBuffBleeding(ActionEnv& env, BattleFighter& target, int times = 1, int rounds = 3);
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

void applyBuffOverLord(ActionEnv& env, BattleFighter& target, int times = 1);
void applyBuffMark(ActionEnv& env, BattleFighter& target, int rounds = 2);
void applyBuffBloodCurse(ActionEnv& env, BattleFighter& target);
void applyBuffShieldAddAttr(ActionEnv& env, BattleFighter& target, double reflection, double unhurtrate);
void applyFireCrit(ActionEnv& env, BattleFighter& target, double critrate);
void applyIgnoreDef(ActionEnv& env, BattleFighter& target, double defweaken);
void applyMelt(ActionEnv& env, BattleFighter& target, double chance, double unhurtDown, double unblockDown);
// A shield for a buff; `giver` is who gives it, not who gets it.
BuffEffect evalShieldValue(const BattleFighter& giver, double value);
void applyBuffFightingSpirit(ActionEnv& env, BattleFighter& target);
