/*
 * Registers sixteen combo effects as skills, each with one synchronized action that runs a single
 * step. The default factors passed to the `effect` helper become settings of the skill, and the
 * step reads them back when it runs, so the amounts follow the settings and not the literals. The
 * helpers in the unnamed namespace build buffs, heal and cleanse for several effects. Effects 0004
 * to 0006 form a ladder and share state through the tags COMBOHURT1 to COMBOHURT3 on the friends'
 * buffs.
 */
#include "skills/SkillKit.h"

// The effects of combos, which are cards played in a certain order. The owner is the fighter whose card has completed
// the combo. Some effects have a further part if the combo's data raises a factor above its default.
namespace {

constexpr Name kFactor1 = "comboFactor1", kFactor2 = "comboFactor2";

// Returns the setting `comboFactor1`, multiplied by 1 plus the owner's effect strength.
double value1(const ActionEnv& env) { return env.setting(kFactor1) * strengthOf(env); }
// The comparison is strict, so a skill left at its default gets no further part. `standard` has to
// equal the first factor given to `effect` for the same number: with 0.5 in both places, a setting
// of 0.5 gives false and 0.6 gives true.
bool isRaised(const ActionEnv& env, double standard) { return env.setting(kFactor1) > standard; }

BuffTimingFilter ownSide(const ActionEnv& env) { return BuffTimingFilter::actorSide(env.actor().getSide()); }

// Sets a duration and no `times`, so the buff runs by time and not by a count of actions or
// combos.
BuffConfig lasting(Names display, int duration, Names tags, const BuffEffect& effect) {
  return {.display = display, .duration = duration, .tags = tags, .effects = {effect}};
}

// Raises the damage of the next unique skill. Ends when that skill was used, or with the combo.
BuffConfig uniqueDamageUp(const ActionEnv& env, Name rung) {
  return {.display = "AtkUp",
          .times = {1, {{kActed, BuffTimingFilter::actionType({kUniqueSkill})}, {kEndCombo, ownSide(env)}}},
          .tags = {"BUFF", "ATKUP", rung},
          .effects = {raises(attributeFor(kAttrSkillhurt, kUniqueSkill), value1(env))}};
}

// Gives all friends the buff of `uniqueDamageUp` with the tag `rung`, in place of the one with the tag `below`.
void climb(ActionEnv& env, Name below, Name rung) {
  const BuffConfig buff = uniqueDamageUp(env, rung);
  for (BattleFighter& unit : env.friendUnits()) {
    // Removing the lower rung keeps the bonuses from adding up: after 0004 and 0005 with effect
    // strength 0, a friend has 0.6 and not 0.3 + 0.6. A friend without the lower rung still gets
    // the new one.
    env.dispelBuff(unit, below);
    env.applyBuff(unit, buff);
  }
}

double hpRatioOf(const BattleFighter& unit) { return unit.getHealth().getHpRatio(); }
double atkOf(const BattleFighter& unit) { return unit.getAttributes()[kAttrAtk]; }

void heal(ActionEnv& env, BattleFighter& unit) {
  const UnitValues values = env.loadUnit(unit);
  // The friend's own `kAttrBecuredrate` raises the amount; the owner's effect strength plays no
  // part. With 10000 maximum health, factor 0.12 and a rate of 0.5, this is 10000 * 0.12 * 1.5 =
  // 1800.
  env.applyHPRecovery(unit, unit.getHealth().getMaxHp() * env.setting(kFactor1) * (1 + values[kAttrBecuredrate]));
  env.dispelBuff(unit, "BLEEDING");
}

// Ranks by share of health, not by points: a friend with 2000 of 10000 comes before one with 900
// of 1000.
void healWeakest(ActionEnv& env, int count) {
  for (BattleFighter* unit : env.lowest(count, env.friendUnits(), hpRatioOf)) heal(env, *unit);
}

// Filters before the draw, so the one pick is not spent on a friend who has nothing with this tag.
void cleanseOne(ActionEnv& env, Name tag) {
  for (BattleFighter& unit : env.randomN(1, env.friendUnits() & env.hasBuff(tag))) env.dispelBuff(unit, tag, 1);
}

}  // namespace

void addSkillsOfComboEffects(SkillLibrary& library) {
  auto effect = [&library](const char* number, double factor1, SkillStep step, double factor2 = 0) {
    library.skill(std::string("ComboEffect_Trigger_Normal_") + number)
        .setting(kFactor1, factor1)
        .setting(kFactor2, factor2)
        .action("main")
        .synchronized()
        .at(0, step);
  };

  effect("0001", 0.5, [](ActionEnv& env) {
    applyToAll(env, env.friendUnits(),
               {.display = "AtkUp",
                .times = endCombos(1, ownSide(env)),
                .tags = {"BUFF", "ATKUP"},
                .effects = {raises(attributeFor(kAttrSkillhurt, kCard1Skill), value1(env)),
                            raises(attributeFor(kAttrSkillhurt, kCard2Skill), value1(env)),
                            raises(attributeFor(kAttrSkillhurt, kCard3Skill), value1(env))}});
  });
  effect("0002", 0.5, [](ActionEnv& env) {
    env.applyBuff(env.actor(), {.display = "AtkUp",
                                .times = actions(1, ownSide(env)),
                                .tags = {"BUFF", "ATKUP"},
                                .effects = {raises(attributeFor(kAttrSkillhurt, kCard1Skill), value1(env))}});
    if (isRaised(env, 0.5))
      applyToAll(env, env.friendUnits(),
                 {.display = "AtkUp",
                  .times = endCombos(1, ownSide(env)),
                  .tags = {"BUFF", "ATKUP"},
                  .effects = {raises(kAttrDefweaken, 0.08 * strengthOf(env))}});
  });
  effect("0003", 0.5, [](ActionEnv& env) {
    env.applyBuff(env.actor(), {.display = "AtkUp",
                                .times = actions(1, ownSide(env)),
                                .tags = {"BUFF", "ATKUP"},
                                .effects = {raises(attributeFor(kAttrSkillhurt, kCard3Skill), value1(env))}});
    if (isRaised(env, 0.5))
      applyToAll(env, env.enemyUnits(),
                 lasting("DefDown", 32000, {"DEBUFF", "DEFDOWN"}, lowers(kAttrDefrate, 0.05 * strengthOf(env))));
  });

  effect("0004", 0.3, [](ActionEnv& env) { applyToAll(env, env.friendUnits(), uniqueDamageUp(env, "COMBOHURT1")); });
  effect("0005", 0.6, [](ActionEnv& env) {
    climb(env, "COMBOHURT1", "COMBOHURT2");
    if (!isRaised(env, 0.6)) return;
    for (BattleFighter* unit : env.highest(1, env.enemyUnits(), atkOf))
      env.applyBuff(*unit, lasting("AtkDown", 32000, {"DEBUFF", "AtkDOWN"},
                                   lowers(attributeFor(kAttrSkillhurt, kUniqueSkill), 0.08 * strengthOf(env))));
  });
  effect("0006", 1, [](ActionEnv& env) {
    climb(env, "COMBOHURT2", "COMBOHURT3");
    if (isRaised(env, 1))
      applyToAll(env, env.friendUnits(),
                 lasting("DefUp", 32000, {"DEBUFF", "DEFDOWN"},
                         raises(attributeFor(kAttrSkillunhurt, kUniqueSkill), 0.05 * strengthOf(env))));
  });

  // In 0007 and 0008 the RP given is the plain setting, without effect strength.
  effect("0007", 150, [](ActionEnv& env) { env.applyRP(env.actor(), env.setting(kFactor1)); });
  effect("0008", 100, [](ActionEnv& env) {
    for (BattleFighter& unit : env.friendUnits()) env.applyRP(unit, env.setting(kFactor1));
    if (isRaised(env, 100))
      applyToAll(env, env.enemyUnits(),
                 lasting({}, 10000, {"DEBUFF", "DEFDOWN"}, lowers(kAttrRprecvrate, 0.15 * strengthOf(env))));
  });

  // Removes a buff from an enemy and weakens its attack. Prefers an enemy that has a buff.
  effect("0009", 0.2, [](ActionEnv& env) {
    const BuffConfig atkDown = lasting("AtkDown", 32000, {"DEBUFF", "DEFDOWN"}, lowers(kAttrAtkrate, value1(env)));
    // Falling back to all reachable enemies when none has a buff means that one is still weakened;
    // the dispel then finds nothing to remove.
    const Units enemies = env.enemyUnits() & env.isReachable(), buffed = enemies & env.hasBuff("BUFF");
    for (BattleFighter& unit : env.randomN(1, buffed.empty() ? enemies : buffed)) {
      env.dispelBuff(unit, "BUFF", 1);
      env.applyBuff(unit, atkDown);
    }
  });
  effect(
      "0010", 0.1,
      [](ActionEnv& env) {
        const Units alive = env.enemyUnits() & env.isAlive();
        // A lone enemy gets the doubled factor, 0.1 * 2 = 0.2, in place of a second target. With
        // no enemy alive this is true as well, and the loop runs over an empty set.
        const bool isLone = alive.size() <= 1;
        for (BattleFighter& unit : isLone ? alive : env.randomN(2, alive))
          if (affects(env, unit, env.setting(kFactor1) * (isLone ? 2 : 1))) applyBuffDaze(env, unit);
        const double strength = strengthOf(env);
        for (BattleFighter& unit : env.enemyUnits()) {
          env.applyBuff(unit, lasting("AtkDown", 32000, {"DEBUFF", "ATKDOWN"},
                                      lowers(kAttrAtkrate, env.setting(kFactor2) * strength)));
          // Here the second factor opens the further part, so 0.08 has to match the last argument
          // of this `effect` call.
          if (env.setting(kFactor2) > 0.08)
            env.applyBuff(
                unit, lasting("CritRateDown", 32000, {"DEBUFF", "ATKDOWN"}, lowers(kAttrCritrate, 0.15 * strength)));
        }
      },
      0.08);

  effect("0011", 1.5, [](ActionEnv& env) {
    // The enemy is needed only to reach its owner, whose energy is taken; without one, the actor's
    // owner gains nothing either.
    BattleFighter* enemy = env.enemyUnits().first();
    if (!enemy) return;
    // Only half of the effect strength counts, unlike in `strengthOf`: with 0.2 this is 1.5 * 1000
    // * (1 + 0.1) = 1650.
    const double energy = env.setting(kFactor1) * 1000 * (1 + 0.5 * env.actor().getAttributes()[kAttrEffectstrg]);
    env.decreaseEnergy(enemy->getOwner(), energy);
    env.delayIncreaseEnergy(500, env.actor().getOwner(), energy);
    env.playVFX(env.actor(), "CollectEnergy", env.actor().getOwner());
  });
  effect(
      "0012", 0.25,
      [](ActionEnv& env) {
        BattleFighter* enemy = env.enemyUnits().first();
        if (!enemy) return;
        const Names tags = {"BUFF", "DEFUP", "UNDEFINED"};
        env.applyBuff(env.actor().getOwner(), lasting({}, 16000, tags, offsetEnergySpeedRate(env.setting(kFactor1))));
        // The second factor is negative, -0.1 by default, so the same kind of effect slows the
        // opponent's energy, for half as long as the owner's bonus.
        if (isRaised(env, 0.25))
          env.applyBuff(enemy->getOwner(), lasting({}, 8000, tags, offsetEnergySpeedRate(env.setting(kFactor2))));
      },
      -0.1);

  effect("0013", 0.12, [](ActionEnv& env) {
    healWeakest(env, 1);
    // The friend to cleanse is drawn separately and may be another one than the friend just
    // healed.
    if (isRaised(env, 0.12)) cleanseOne(env, "DEBUFF");
  });
  effect("0014", 0.08, [](ActionEnv& env) {
    healWeakest(env, 2);
    if (isRaised(env, 0.08)) cleanseOne(env, "DOT");
  });
  effect("0015", 0.05, [](ActionEnv& env) {
    for (BattleFighter& unit : env.friendUnits()) heal(env, unit);
    if (isRaised(env, 0.05)) cleanseOne(env, "CONTROL");
  });
  effect(
      "0016", 0.01,
      [](ActionEnv& env) {
        constexpr int kDuration = 80000;
        for (BattleFighter& unit : env.friendUnits()) {
          // Uses each friend's own effect strength, not that of the combo's owner. With 0.5, the
          // bonus is 0.08 * 1.5 = 0.12.
          const double strength = 1 + unit.getAttributes()[kAttrEffectstrg], value = env.setting(kFactor2) * strength;
          // With 10000 maximum health, `strength` 1.5 and a rate of 0, this is 10000 * 0.01 * 1.5
          // = 150 for each interval of 5000.
          const double regeneration = unit.getHealth().getMaxHp() * env.setting(kFactor1) * strength *
                                      (1 + unit.getAttributes()[kAttrBecuredrate]);
          env.applyBuff(unit, lasting("AtkUp", kDuration, {"BUFF", "ATKUP"}, raises(kAttrAtkrate, value)));
          env.applyBuff(unit, lasting("DefUp", kDuration, {"BUFF", "DEFUP"}, raises(kAttrDefrate, value)));
          env.applyBuff(unit, lasting({}, kDuration, {"BUFF", "HOT"},
                                      periodHPRecover("COMBOOEFFECT", regeneration, {.interval = 5000})));
          if (!isRaised(env, 0.01)) continue;
          env.applyBuff(unit,
                        lasting("CritRateUp", kDuration, {"BUFF", "ATKUP"}, raises(kAttrCritrate, 0.06 * strength)));
          env.applyBuff(unit,
                        lasting("BlockRateUp", kDuration, {"BUFF", "DEFUP"}, raises(kAttrBlockrate, 0.06 * strength)));
        }
      },
      0.08);
}
