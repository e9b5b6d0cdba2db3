// Written by CMake.
#include "src/qel/gameplay/events/activity/play/dice/ActivityCorvelGoMediator.cpp"
#include "src/qel/gameplay/events/activity/play/dice/CorvelGoActivity.cpp"
#include "src/qel/gameplay/events/activity/play/dice/CorvelGoBoardWidget.cpp"
#include "src/qel/gameplay/events/activity/play/dice/CorvelGoPopups.cpp"
#include "src/qel/gameplay/events/activity/play/dice/CorvelGoTrackWidget.cpp"
