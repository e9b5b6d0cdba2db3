#pragma once

class SkillLibrary;

// Returns every skill script of the game. CMake writes the list. All that a script `src/skills/<folder>/Name.cpp` needs
// is a function `void addSkillsOfName(SkillLibrary& library)`.
const SkillLibrary& allSkills();
