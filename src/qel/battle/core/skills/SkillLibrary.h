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
  // Times that scripts count with, in ms. Both clients of a battle need the same.
  int runtime = 200;           // a fighter's run to its place before the skill itself
  int cutintime = 1500;        // the cut-in of the kinds 1 to 3
  int flowercutintime = 2000;  // that of kind 4
  int flowerprotect = 500;     // what a kind-4 action lasts longer

  // A new skill; one of the same name is replaced.
  SkillPrototype& skill(std::string_view name);
  const SkillPrototype* find(Name name) const;
  // In no order.
  std::vector<const SkillPrototype*> getAll() const;
  // Sorted.
  std::vector<std::string> getNames() const;

 private:
  std::unordered_map<uint64_t, std::unique_ptr<SkillPrototype>> _skills;
};
