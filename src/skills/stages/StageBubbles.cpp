#include "skills/SkillFamily.h"

// What enemies of the campaign say, most of them when they enter the field.
namespace {

struct Greeting {
  const char* script;
  int shownMs, delayMs;
  const char* keySuffix = "";  // the text's key is the script's name with this
};
constexpr Greeting kGreetings[] = {
    {"M01P01_Bub_M008", 2000, 100, "_Desc1"}, {"M01P02_Bub_H013", 2000, 100, "_Desc"},
    {"M01P03_Bub_M008", 2000, 100, "_Desc"},  {"M01P03_Bub_H034", 2000, 100, "_Desc"},
    {"SK_Bub_M02P01B01", 2000, 100},          {"SK_Bub_M02P02B01", 2000, 100},
    {"SK_Bub_M02P03B01", 2000, 100},          {"SK_Bub_M02P04B01", 2000, 100},
    {"SK_Bub_M02P05B01", 2000, 100},          {"SK_Bub_M03P01B01", 2000, 100},
    {"SK_Bub_M03P02B01", 2000, 100},          {"SK_Bub_M03P03B01", 2000, 100},
    {"SK_Bub_M03P04B01", 2000, 100},          {"SK_Bub_M03P05B01", 2000, 100},
    {"SK_Bub_M03P06B01", 2000, 100},          {"SK_Bub_M04P02B01", 2000, 100},
    {"SK_Bub_M04P03B01", 2000, 100},          {"SK_Bub_M04P04B01", 2000, 100},
    {"SK_Bub_M04P05B01", 2000, 100},          {"SK_Bub_M04P06B01", 2000, 1000},
    {"SK_Bub_M05P01B01", 2000, 100},          {"SK_Bub_M05P02B01", 2000, 100},
    {"SK_Bub_M05P03B01", 2000, 100},          {"SK_Bub_M05P04B01", 2000, 100},
    {"SK_Bub_M05P05B01", 2000, 100},          {"SK_Bub_M05P06B01", 2000, 100},
    {"SK_Bub_M05P07B01", 2000, 100},          {"SK_Bub_M06P02B01", 2000, 100},
    {"SK_Bub_M06P03B01", 2000, 100},          {"SK_Bub_M06P04B01", 2000, 100},
    {"SK_Bub_M06P07B01", 2000, 100},          {"SK_Bub_M06P08B01", 2000, 100},
    {"SK_Bub_M02P05_M010", 3000, 1000},       {"SK_Bub_M02P05_H017", 3000, 1000},
    {"SK_Bub_M02P05_H018", 3000, 3000},       {"SK_Bub_M02P05_H017_1", 3000, 0},
    {"SK_Bub_M02P05_H017_2", 3000, 300},      {"SK_Bub_M02P05_H017_3", 3000, 500},
    {"SK_Bub_M03P02_H001", 3000, 1000},       {"SK_Bub_M03P02_H051", 3000, 5000},
    {"SK_Bub_M03P03_M012", 3000, 1000},       {"SK_Bub_M03P06_M006_0", 3000, 1000},
    {"SK_Bub_M04P04_M008", 3000, 1000},       {"SK_Bub_M04P05_H025", 3000, 1000},
    {"SK_Bub_M04P06_M008", 3000, 100},        {"SK_Bub_M05P01_H027", 3000, 1000},
    {"SK_Bub_M05P02_H028", 3000, 1000},       {"SK_Bub_M05P04_H047", 3000, 1000},
};

void sayOwnLine(ActionEnv& env, const std::string& keySuffix, int shownMs, int delayMs) {
  env.speak(env.actor(), (env.getSkill().getPrototype().getName() + keySuffix).c_str(), shownMs, delayMs);
}

void greet(ActionEnv& env, const Greeting& line) { sayOwnLine(env, line.keySuffix, line.shownMs, line.delayMs); }

// Says four lines, with time between them for the answers of the other enemy.
template <int kFirstMs>
void quarrel(ActionEnv& env) {
  for (int line = 0; line < 4; ++line)
    sayOwnLine(env, "_Desc" + std::to_string(line + 1), 3000, kFirstMs + 6000 * line);
}

void tauntAndBeAnswered(ActionEnv& env) {
  const BattleFighter* enemy = env.randomN(1, env.enemyUnits()).first();
  env.speak(env.actor(), "SK_Bub_M06P06B01", 2000, 100);
  if (enemy) env.speak(*enemy, "SK_Bub_M06P06B02", 2000, 100);
}

void letH050Speak(ActionEnv& env) {
  if (const BattleFighter* speaker = (livingFriends(env) & env.marked("H050")).first())
    env.speak(*speaker, "SK_Bub_M03P06_M006", 3000);
}

void chatterForThreeMinutes(ActionEnv& env) {
  constexpr const char* kLines[] = {"SK_Bub_M05P06S1", "SK_Bub_M05P06S2", "SK_Bub_M05P06S3", "SK_Bub_M05P06S4"};
  for (int line = 0; line < 36; ++line) env.speak(env.actor(), kLines[env.random(1, 4) - 1], 4000, 5000 * line);
}

}  // namespace

void addSkillsOfStageBubbles(SkillLibrary& library) {
  auto onEntry = [&](const char* script, SkillStep step) {
    answer(library.skill(script), "passive", SkillTrigger::kSelfEnter, step);
  };
  forEachRow<kGreetings, greet>([&](const Greeting& line, SkillStep step) { onEntry(line.script, step); });
  onEntry("M14P01_Bub_M007_1", quarrel<1000>);
  onEntry("M14P01_Bub_M007_2", quarrel<4000>);
  onEntry("SK_Bub_M06P06B01", tauntAndBeAnswered);
  onEntry("SK_Bub_M03P06_M006", letH050Speak);
  onEntry("SK_Bub_M05P07_H007", [](ActionEnv& env) {
    sayOwnLine(env, "_1", 3000, 1000);
    sayOwnLine(env, "_2", 3000, 21000);
  });
  answer(library.skill("SK_Bub_M05P06_H025"), "enter", SkillTrigger::kSelfEnter, chatterForThreeMinutes);
  answer(library.skill("M01P04_Bub_H021"), "passive", SkillTrigger::kAfterDebutSkill,
         [](ActionEnv& env) { sayOwnLine(env, "_Desc", 2000, 100); });
}
