// Written by CMake.
#include "src/qel/gameplay/heroes/hero/model/skill/AttributeList.cpp"
#include "src/qel/gameplay/heroes/hero/model/skill/Skill.cpp"
#include "src/qel/gameplay/heroes/hero/model/skill/SkillPrototype.cpp"
