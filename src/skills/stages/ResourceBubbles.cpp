/*
 * Gives the enemies of three stages their lines. A `Chatter` row holds what differs between the
 * stages, and `addChatter` binds it to three triggers. After a skill, `remark` may say a line and
 * then calls `hush`, whose mark blocks the next line of that kind.
 */
#include "skills/SkillFamily.h"

// The enemies of the special stages talk by chance: when they enter, strike and are struck. After a line about a blow,
// a mark keeps the speaker, or the speaker's whole side, from saying another line of its kind until the round ends.
namespace {

enum class Hushed { kSpeaker, kSide };

struct Chatter {
  const char* script;
  const char* keyPrefix;
  double entryChance;
  Hushed afterCard, afterRegular;
};
constexpr Chatter kGoldChatter{"Bub_Stage_Gold", "Bubble_Stage_Gold_", 0.4, Hushed::kSpeaker, Hushed::kSpeaker};
constexpr Chatter kExpChatter{"Bub_Stage_Exp", "Bubble_Stage_Exp_", 0.1, Hushed::kSide, Hushed::kSide};
constexpr Chatter kFoodChatter{"Bub_Stage_Food", "Bubble_Stage_Food_", 0.4, Hushed::kSide, Hushed::kSpeaker};
constexpr double kRemarkChance = 0.3;

// The text key is the prefix and the line joined, such as "Bubble_Stage_Gold_Enter". The joined
// string lives only until the call to `speak` ends.
void say(ActionEnv& env, const Chatter& chatter, const char* line, int delayMs = 0) {
  env.speak(env.actor(), (std::string(chatter.keyPrefix) + line).c_str(), 2000, delayMs);
}

void hush(ActionEnv& env, Hushed who, Name group, Name tag) {
  applyToAll(env, who == Hushed::kSide ? env.friendUnits() : env.oneself(env.actor()),
             {.times = endRounds(1), .group = group, .limit = 1, .tags = {tag}, .effects = {markEffect()}});
}

void remark(ActionEnv& env, const Chatter& chatter, Hushed who) {
  if (isOwnSkill(env) && env.probTest(kRemarkChance) && !env.hasBuff(env.actor(), "DamageBubble")) {
    // The second draw is made only if the first fails, so the chances are 0.33, 0.335 and 0.335.
    say(env, chatter, env.probTest(0.33) ? "Attack1" : env.probTest(0.5) ? "Attack2" : "Attack3");
    hush(env, who, "DAMAGEBUBBLE", "DamageBubble");
  }
  // A separate test with its own mark: a line about striking does not silence one about being
  // struck.
  if (isAimedAtOwner(env) && env.probTest(kRemarkChance) && !env.hasBuff(env.actor(), "HurtBubble")) {
    say(env, chatter, env.probTest(0.5) ? "Hurt1" : "Hurt2");
    hush(env, who, "HURTBUBBLE", "HurtBubble");
  }
}

// The row is a template argument, so the lambdas can name it without capturing anything. It must
// therefore be a constant with static storage.
template <const Chatter& kChatter>
void addChatter(SkillLibrary& library) {
  SkillPrototype& skill = library.skill(kChatter.script);
  answer(skill, "passive1", SkillTrigger::kSelfEnter, [](ActionEnv& env) {
    if (env.probTest(kChatter.entryChance)) say(env, kChatter, "Enter", 500);
  });
  answer(skill, "passive2", SkillTrigger::kAfterCardSkill,
         [](ActionEnv& env) { remark(env, kChatter, kChatter.afterCard); });
  answer(skill, "passive3", SkillTrigger::kAfterRegularSkill,
         [](ActionEnv& env) { remark(env, kChatter, kChatter.afterRegular); });
}

}  // namespace

void addSkillsOfResourceBubbles(SkillLibrary& library) {
  addChatter<kGoldChatter>(library);
  addChatter<kExpChatter>(library);
  addChatter<kFoodChatter>(library);
}
