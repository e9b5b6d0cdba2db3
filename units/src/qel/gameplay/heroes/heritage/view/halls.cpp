// Written by CMake.
#include "src/qel/gameplay/heroes/heritage/view/halls/HeritagHallWidget.cpp"
#include "src/qel/gameplay/heroes/heritage/view/halls/HeritageAttrShowTipWidget.cpp"
#include "src/qel/gameplay/heroes/heritage/view/halls/HeritageHallMediator.cpp"
#include "src/qel/gameplay/heroes/heritage/view/halls/HeritageHeroListMediator.cpp"
#include "src/qel/gameplay/heroes/heritage/view/halls/HeritageMainMediator.cpp"
