// Written by CMake.
#include "src/qel/gameplay/heroes/imprint/ImprintModule.cpp"
#include "src/qel/gameplay/heroes/imprint/controller/NewSchoolImprintSystem.cpp"
#include "src/qel/gameplay/heroes/imprint/model/ImprintPoint.cpp"
#include "src/qel/gameplay/heroes/imprint/model/NewSchoolImprintItemModel.cpp"
#include "src/qel/gameplay/heroes/imprint/model/SchoolImprint.cpp"
#include "src/qel/gameplay/heroes/imprint/model/SignetBag.cpp"
