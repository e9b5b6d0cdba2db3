// Written by CMake.
#include "src/qel/gameplay/heroes/collection/view/hero/CollectionHeroMediator.cpp"
#include "src/qel/gameplay/heroes/collection/view/hero/FavorAttrScroll.cpp"
#include "src/qel/gameplay/heroes/collection/view/hero/FavorFoodStrip.cpp"
#include "src/qel/gameplay/heroes/collection/view/hero/FavorFoodWidget.cpp"
#include "src/qel/gameplay/heroes/collection/view/hero/FavorSecretWidget.cpp"
#include "src/qel/gameplay/heroes/collection/view/hero/FoodMakePopMediator.cpp"
#include "src/qel/gameplay/heroes/collection/view/hero/HeroStoriesWidget.cpp"
