// Written by CMake.
#include "server/world/Board.cpp"
#include "server/world/Calendar.cpp"
#include "server/world/CalendarPattern.cpp"
#include "server/world/Count.cpp"
#include "server/world/Mail.cpp"
#include "server/world/ServerAge.cpp"
#include "server/world/Townsfolk.cpp"
