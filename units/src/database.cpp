// Written by CMake.
#include "src/database/DataReader.cpp"
#include "src/database/Database.cpp"
#include "src/database/FileLock.cpp"
