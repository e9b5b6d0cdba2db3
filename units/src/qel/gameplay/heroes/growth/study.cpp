// Written by CMake.
#include "src/qel/gameplay/heroes/growth/study/HeroStudyGroup.cpp"
#include "src/qel/gameplay/heroes/growth/study/StudyGroupMediator.cpp"
#include "src/qel/gameplay/heroes/growth/study/StudyGroupRuleMediator.cpp"
#include "src/qel/gameplay/heroes/growth/study/StudyGroupSystem.cpp"
