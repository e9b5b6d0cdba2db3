// Written by CMake.
#include "src/qel/gameplay/contests/wof/view/map/WOFBuildingLayer.cpp"
#include "src/qel/gameplay/contests/wof/view/map/WOFCamera.cpp"
#include "src/qel/gameplay/contests/wof/view/map/WOFFogLayer.cpp"
#include "src/qel/gameplay/contests/wof/view/map/WOFGridLayer.cpp"
#include "src/qel/gameplay/contests/wof/view/map/WOFLineView.cpp"
#include "src/qel/gameplay/contests/wof/view/map/WOFMapWidget.cpp"
#include "src/qel/gameplay/contests/wof/view/map/WOFTaskViews.cpp"
