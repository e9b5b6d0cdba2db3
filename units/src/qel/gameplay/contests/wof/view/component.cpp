// Written by CMake.
#include "src/qel/gameplay/contests/wof/view/component/WOFGridTipWidget.cpp"
#include "src/qel/gameplay/contests/wof/view/component/WOFTechIconWidgets.cpp"
#include "src/qel/gameplay/contests/wof/view/component/WOFTechingInfoWidget.cpp"
