// Written by CMake.
#include "src/qel/assets/rows/BoxTrackWidget.cpp"
#include "src/qel/assets/rows/CostLine.cpp"
#include "src/qel/assets/rows/Countdown.cpp"
#include "src/qel/assets/rows/EmptyNote.cpp"
#include "src/qel/assets/rows/GoalListWidget.cpp"
#include "src/qel/assets/rows/RewardRow.cpp"
