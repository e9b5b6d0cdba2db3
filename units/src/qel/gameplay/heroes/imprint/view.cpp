// Written by CMake.
#include "src/qel/gameplay/heroes/imprint/view/ImprintAddMediator.cpp"
#include "src/qel/gameplay/heroes/imprint/view/ImprintHandlingMediator.cpp"
#include "src/qel/gameplay/heroes/imprint/view/ImprintParts.cpp"
#include "src/qel/gameplay/heroes/imprint/view/ImprintSlotWidget.cpp"
#include "src/qel/gameplay/heroes/imprint/view/ImprintUpMediator.cpp"
#include "src/qel/gameplay/heroes/imprint/view/NewSchoolImprintMediator.cpp"
#include "src/qel/gameplay/heroes/imprint/view/SchoolChordMediator.cpp"
#include "src/qel/gameplay/heroes/imprint/view/SchoolImprintStrengMediator.cpp"
