// Written by CMake.
#include "tests/server/BadServerTest.cpp"
#include "tests/server/BattleServerTest.cpp"
#include "tests/server/RandomChangesTest.cpp"
#include "tests/server/RandomMessagesTest.cpp"
#include "tests/server/RecordTest.cpp"
#include "tests/server/ServerRoadTest.cpp"
#include "tests/server/WebApiTest.cpp"
#include "tests/server/WholeWayTest.cpp"
