// Written by CMake.
#include "server/features/contests/wof/MapForce.cpp"
#include "server/features/contests/wof/MapLand.cpp"
#include "server/features/contests/wof/MapMarches.cpp"
#include "server/features/contests/wof/MapSeason.cpp"
#include "server/features/contests/wof/MapTasks.cpp"
#include "server/features/contests/wof/WOFOperations.cpp"
