/*
 * Keeps skill scripts in a map under the hash of their name. Each lives in its own heap object, so
 * the reference that a script builds on stays valid while further skills are added.
 */
#include "qel/battle/core/skills/SkillLibrary.h"

#include <algorithm>

SkillPrototype& SkillLibrary::skill(std::string_view name) {
  std::unique_ptr<SkillPrototype>& place = _skills[Name::of(name).getHash()];
  // Destroys a prototype that was stored under this name, which ends all pointers to it.
  place = std::make_unique<SkillPrototype>(std::string(name));
  return *place;
}

const SkillPrototype* SkillLibrary::find(Name name) const {
  const auto found = _skills.find(name.getHash());
  return found == _skills.end() ? nullptr : found->second.get();
}

std::vector<const SkillPrototype*> SkillLibrary::getAll() const {
  std::vector<const SkillPrototype*> all;
  for (const auto& [hash, prototype] : _skills) all.push_back(prototype.get());
  return all;
}

std::vector<std::string> SkillLibrary::getNames() const {
  std::vector<std::string> names;
  for (const auto& [hash, skill] : _skills) names.push_back(skill->getName());
  std::ranges::sort(names);
  return names;
}
