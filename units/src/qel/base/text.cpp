// Written by CMake.
#include "src/qel/base/text/LanguageEnv.cpp"
#include "src/qel/base/text/ServerWords.cpp"
#include "src/qel/base/text/Strings.cpp"
#include "src/qel/base/text/TextTemplate.cpp"
#include "src/qel/base/text/Translation.cpp"
