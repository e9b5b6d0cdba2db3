/*
 * Registers the skills of the special stages in four groups: gifts at an enemy's death, spoken
 * lines, lasting boons for some of the player's heroes, and the boss's unique skill. `letOneSay`
 * returns who spoke, so that a second line can go to somebody else. The tables `kFavours` and
 * `kBossBoons` hold the values, while `giveFavour` and `strikeAllAndGrow` turn a row into a buff.
 */
#include "skills/SkillFamily.h"

// The special stages: what their enemies leave behind and say, their grounds, and their boss.
namespace {

// ---- when the owner falls

void leaveEnergyToEnemies(ActionEnv& env) {
  // The first living enemy only serves to find the owner who gets the energy. The 5000 are given
  // once, however many enemies are alive, and not at all if none is.
  if (const BattleFighter* enemy = livingEnemies(env).first()) env.increaseEnergy(enemy->getOwner(), 5000);
}

// The buff heals only once, halfway through its time.
void restoreFriends(ActionEnv& env) {
  applyToAll(env, livingFriends(env) - env.oneself(env.actor()),
             {.display = "HpRecovery",
              .duration = 1000,
              .effects = {periodHPRecover({}, 999999, {.interval = 12000, .start = 11500})}});
}

// ---- bubbles

constexpr int kLineMs = 2000;

// Lets one of the units say a line. Returns the speaker, or nobody if there are no units.
Units letOneSay(ActionEnv& env, Units units, const char* textKey, int delayMs) {
  const Units drawn = env.randomN(1, units);
  for (const BattleFighter& unit : drawn) env.speak(unit, textKey, kLineMs, delayMs);
  return drawn;
}

void tauntAndHearAnswer(ActionEnv& env, const char* taunt, const char* reply) {
  env.speak(env.actor(), taunt, kLineMs);
  // The answer is delayed by the length of one line, so it starts when the taunt ends.
  letOneSay(env, livingEnemies(env), reply, kLineMs);
}

void addBubbles(SkillLibrary& library) {
  answer(library.skill("SK_Bub_ExM01P01B01"), "onSelfEnter", SkillTrigger::kSelfEnter,
         [](ActionEnv& env) { env.speak(env.actor(), "SK_Bub_ExM01P01B01", kLineMs, 1000); });
  answer(library.skill("ExM01P01_Bubble01"), "passive", SkillTrigger::kSelfEnter,
         [](ActionEnv& env) { tauntAndHearAnswer(env, "GoM01P01_Bubble01a", "GoM01P01_Bubble01b"); });
  answer(library.skill("ExM01P01_Bubble02"), "passive", SkillTrigger::kSelfEnter,
         [](ActionEnv& env) { tauntAndHearAnswer(env, "GoM01P01_Bubble02a", "GoM01P01_Bubble02b"); });
  answer(library.skill("ExM01P01_Bubble03"), "passive", SkillTrigger::kSelfWillDie, [](ActionEnv& env) {
    const Units first = letOneSay(env, livingEnemies(env), "GoM01P01_Bubble03a", 0);
    // The first speaker is taken out, so nobody answers themselves. With a single living enemy the
    // second draw is empty and the line is not said.
    letOneSay(env, livingEnemies(env) - first, "GoM01P01_Bubble03b", kLineMs);
  });
  answer(library.skill("ExM01P01_Bubble04"), "passive", SkillTrigger::kSelfEnter,
         [](ActionEnv& env) { letOneSay(env, livingEnemies(env), "GoM01P01_Bubble04a", 0); });
}

// ---- grounds

// Strengthens those of the player's heroes whose star or quality is exactly `wanted`.
struct Favour {
  const char* script;
  // A pointer to a member lets each row name the grade it checks, so one function serves both star
  // and quality.
  int Figure::*grade;
  int wanted;
  Name display;
  Attribute attribute;
  double value;
};
constexpr Favour kFavours[] = {
    {"EnvSB_StageSP_A1", &Figure::star, 4, "AtkUp", kAttrAtkrate, 0.2},
    {"EnvSB_StageSP_A2", &Figure::quality, 6, "DefUp", kAttrDefrate, 0.3},
};

void giveFavour(ActionEnv& env, const Favour& favour) {
  // `fitting` holds units of both sides; the side is narrowed down in the next statement. The
  // match is exact: a hero with five stars gets nothing from the row that wants four.
  const Units fitting =
      env.where([&](const BattleFighter& unit) { return unit.getFigure().*favour.grade == favour.wanted; });
  applyToAll(env, env.unitsOfSide(kBattleSideA) & fitting,
             {.display = favour.display,
              .duration = 999999,
              .tags = {"ENV"},
              .effects = {raises(favour.attribute, favour.value)}});
}

// ---- the boss

struct BossBoon {
  Name display, tag;
  Attribute attribute;
  double value;
};
constexpr BossBoon kBossBoons[] = {
    {"DefUp", "DEFUP", kAttrDefrate, 0.4},
    {"AtkUp", "ATKUP", kAttrAtkrate, 0.4},
    {"RPSpeedUp", "UNDISPEL", kAttrRprecvrate, 0.5},
};

void strikeAllAndGrow(ActionEnv& env) {
  // The boss's values are loaded before the boon is given, so an attack boon does not strengthen
  // the blow that brings it, only later ones.
  const UnitValues boss = env.loadUnit(env.actor());
  for (BattleFighter& unit : livingEnemies(env))
    env.applyHPMultiDamage(unit, env.evalDamage(boss, env.loadUnit(unit), {1, 4, 0}), {{0, 0.4}, {800, 0.6}});
  // The draw from 1 to 3, less one, is an index from 0 to 2 and must follow the number of rows.
  const BossBoon& boon = kBossBoons[env.random(1, 3) - 1];
  env.applyBuff(env.actor(), {.display = boon.display,
                              .times = endCombos(2, BuffTimingFilter::actorSide(env.actor().getSide())),
                              .tags = {boon.tag},
                              .effects = {raises(boon.attribute, boon.value)}});
}

void addBoss(SkillLibrary& library) {
  const int begin = library.cutintime, blows = begin + library.runtime;
  auto& unique = library.skill("StageSp_Boss_A4").action("main", 2100 + blows).cutIn("1#SK_H020_A4");
  unique.at(begin, [](ActionEnv& env) {
    env.assignRoles(livingEnemies(env), "target");
    // The sign follows the side of the boss, so the place is mirrored when the boss fights on the
    // other side.
    env.performSkill(env.fixedPos(0, env.actor().getSide() == kBattleSideA ? -0.2 : 0.2, 2), "skill4");
  });
  // The two blows fall 600 and 1400 ms after `blows`, inside the 2100 of the action.
  unique.at(600 + blows, strikeAllAndGrow);
}

}  // namespace

void addSkillsOfSpecialStages(SkillLibrary& library) {
  answer(library.skill("SK_StageSpEx_1"), "onSelfDied", SkillTrigger::kSelfWillDie, leaveEnergyToEnemies);
  answer(library.skill("SK_StageSpGo_1"), "onSelfDied", SkillTrigger::kSelfWillDie, restoreFriends);
  addBubbles(library);
  // `forEachRow` hands over each row with a step for it. Despite its name, the action is scheduled
  // by time, at 100, and has no trigger for entering.
  forEachRow<kFavours, giveFavour>([&](const Favour& favour, SkillStep step) {
    library.skill(favour.script).action("onSelfEnter").scheduledAt({100}).at(0, step);
  });
  addBoss(library);
}
