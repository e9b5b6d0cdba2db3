// Written by CMake.
#include "src/qel/gameplay/heroes/hero/view/info/HeroInfoShowMediator.cpp"
#include "src/qel/gameplay/heroes/hero/view/info/HeroPagesMediator.cpp"
#include "src/qel/gameplay/heroes/hero/view/info/HeroRelationMediator.cpp"
#include "src/qel/gameplay/heroes/hero/view/info/SkillShowTipMediator.cpp"
