// Written by CMake.
#include "src/foundation/dunmar/CompositeTask.cpp"
#include "src/foundation/dunmar/CustomTask.cpp"
#include "src/foundation/dunmar/Task.cpp"
#include "src/foundation/dunmar/TaskBuilder.cpp"
