// Written by CMake.
#include "src/qel/gameplay/heroes/garageKit/view/GarageKitFigureMediator.cpp"
#include "src/qel/gameplay/heroes/garageKit/view/GarageKitLayerAttrShowTipWidget.cpp"
#include "src/qel/gameplay/heroes/garageKit/view/GarageKitLayerList.cpp"
#include "src/qel/gameplay/heroes/garageKit/view/GarageKitMainMediator.cpp"
#include "src/qel/gameplay/heroes/garageKit/view/GarageKitParts.cpp"
#include "src/qel/gameplay/heroes/garageKit/view/GarageKitShowListMediator.cpp"
#include "src/qel/gameplay/heroes/garageKit/view/GarageKitSkillUpMediator.cpp"
