// Written by CMake.
#include "tools/src/pack_data/CsvFile.cpp"
#include "tools/src/pack_data/LanguagePack.cpp"
#include "tools/src/pack_data/Packer.cpp"
#include "tools/src/pack_data/main.cpp"
