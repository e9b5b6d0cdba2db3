// Written by CMake.
#include "src/qel/gameplay/heroes/hero/view/widgets/AttributeTipFly.cpp"
#include "src/qel/gameplay/heroes/hero/view/widgets/HeroAttrShowTipWidget.cpp"
#include "src/qel/gameplay/heroes/hero/view/widgets/HeroBaseAttrWidget.cpp"
#include "src/qel/gameplay/heroes/hero/view/widgets/HeroCardShowWidget.cpp"
#include "src/qel/gameplay/heroes/hero/view/widgets/HeroParts.cpp"
#include "src/qel/gameplay/heroes/hero/view/widgets/HeroShowWidget.cpp"
#include "src/qel/gameplay/heroes/hero/view/widgets/HeroSkillShowWidget.cpp"
