// Written by CMake.
#include "src/dev/console/entries/AttrInfoView.cpp"
#include "src/dev/console/entries/AttrReport.cpp"
#include "src/dev/console/entries/DatasetEntries.cpp"
#include "src/dev/console/entries/GuideEntries.cpp"
#include "src/dev/console/entries/ServerEntries.cpp"
#include "src/dev/console/entries/ToolEntries.cpp"
