#pragma once

#include <memory>
#include <string_view>
#include <unordered_map>
#include <vector>

#include "qel/battle/core/skills/SkillPrototype.h"

// All skill scripts by name. Filled once, before the first battle; battles only read it.
//
//   void addSkillsOfH001(SkillLibrary& library) {
//     const int runtime = library.runtime;
//     library.skill("SK_H001_A1")
//         .action("main", 1767 + runtime)
//         .at(0, [](ActionEnv& env) { ... })
//         .at(300 + runtime, [](ActionEnv& env) { ... });
//   }
class SkillLibrary {
 public:
  // Times that all scripts share, in ms. Both clients of a battle must have the same ones.
  int runtime = 200;           // a fighter's run to its place before the skill itself
  int cutintime = 1500;        // how long a cut-in, the picture that announces a skill, is shown if its kind is 1 to 3
  int flowercutintime = 2000;  // how long a cut-in of kind 4 is shown
  int flowerprotect = 500;     // how long a unique skill goes on after its closing buff for friends

  // Adds a skill. It replaces one with the same name.
  SkillPrototype& skill(std::string_view name);
  // Returns null if there is no skill with that name.
  const SkillPrototype* find(Name name) const;
  // Returns all skills, in no fixed order.
  std::vector<const SkillPrototype*> getAll() const;
  // Returns the names of all skills, sorted.
  std::vector<std::string> getNames() const;

 private:
  std::unordered_map<uint64_t, std::unique_ptr<SkillPrototype>> _skills;
};
