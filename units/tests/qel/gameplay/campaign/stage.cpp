// Written by CMake.
#include "tests/qel/gameplay/campaign/stage/NewcomerTest.cpp"
#include "tests/qel/gameplay/campaign/stage/StageMapTest.cpp"
#include "tests/qel/gameplay/campaign/stage/StageModelTest.cpp"
#include "tests/qel/gameplay/campaign/stage/StageServerTest.cpp"
#include "tests/qel/gameplay/campaign/stage/StageStrengthTest.cpp"
#include "tests/qel/gameplay/campaign/stage/StageTest.cpp"
