// Written by CMake.
#include "src/qel/rules/shop/MintageRules.cpp"
