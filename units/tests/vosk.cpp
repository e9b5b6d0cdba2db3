// Written by CMake.
#include "tests/vosk/InjectorTest.cpp"
#include "tests/vosk/MediatorMapTest.cpp"
#include "tests/vosk/ModulesTest.cpp"
