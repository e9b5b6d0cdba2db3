// Written by CMake.
#include "src/engine/files/Files.cpp"
#include "src/engine/files/UserDefaults.cpp"
#include "src/engine/files/XmlFile.cpp"
