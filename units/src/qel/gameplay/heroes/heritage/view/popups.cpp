// Written by CMake.
#include "src/qel/gameplay/heroes/heritage/view/popups/HeritageBoundTipMediator.cpp"
#include "src/qel/gameplay/heroes/heritage/view/popups/HeritageInfoTipMediator.cpp"
#include "src/qel/gameplay/heroes/heritage/view/popups/HeritageSkillTipMediator.cpp"
