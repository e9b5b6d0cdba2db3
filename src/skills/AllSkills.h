#pragma once

class SkillLibrary;

// Every skill script of the game. The list is written by CMake: a script `src/skills/<folder>/Name.cpp`
// defines `void addSkillsOfName(SkillLibrary& library)`, and that is all.
const SkillLibrary& allSkills();
