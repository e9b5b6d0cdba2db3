// Written by CMake.
#include "src/qel/gameplay/events/activity/view/widgets/ActivityCells.cpp"
#include "src/qel/gameplay/events/activity/view/widgets/ActivityLines.cpp"
#include "src/qel/gameplay/events/activity/view/widgets/ActivityPoster.cpp"
#include "src/qel/gameplay/events/activity/view/widgets/ResourceDoubleWidget.cpp"
