/*
 * Gives heroes of one trait, or all women, a raised attribute when units enter. Each table row
 * becomes a skill whose step runs `grantFavour` for that row; the amount is read from the setting
 * `PassiveFactor`, 0.25 by default.
 */
#include "skills/SkillFamily.h"

// Grounds that favour one kind of hero, on both sides.
namespace {

struct Favour {
  const char* script;
  Name trait;  // empty: all women
  Attribute attribute;
  Name display;
};
constexpr Favour kFavours[] = {
    {"Env_FavourDps", "DPS", kAttrAtkrate, "AtkUp"},
    {"Env_FavourTank", "TANK", kAttrUnhurtrate, "UnHurtRateUp"},
    {"Env_FavourGank", "GANK", kAttrCritrate, "CritRateUp"},
    {"Env_FavourHeroines", {}, kAttrHurtrate, "HurtRateUp"},
};

void grantFavour(ActionEnv& env, const Favour& favour) {
  const Units favoured = env.where([&](const BattleFighter& unit) {
    return favour.trait.empty() ? unit.isFemale() : unit.getTrait() == favour.trait;
  });
  // The rows share one group, so the limit of 1 spans all four grounds and not each one.
  applyToAll(env, favoured,
             {.display = favour.display,
              .group = "ENVFAVOUR",
              .limit = 1,
              .tags = {"ENVFAVOUR"},
              .effects = {raises(favour.attribute, env.setting("PassiveFactor"))}});
}

}  // namespace

void addSkillsOfFavours(SkillLibrary& library) {
  forEachRow<kFavours, grantFavour>([&](const Favour& favour, SkillStep step) {
    answer(library.skill(favour.script).setting("PassiveFactor", 0.25), "passive", SkillTrigger::kUnitsEnter, step);
  });
}
