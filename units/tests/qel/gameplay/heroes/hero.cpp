// Written by CMake.
#include "tests/qel/gameplay/heroes/hero/HeroScreensTest.cpp"
#include "tests/qel/gameplay/heroes/hero/HeroSystemTest.cpp"
#include "tests/qel/gameplay/heroes/hero/SkillLevelsTest.cpp"
