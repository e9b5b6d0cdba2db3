// Written by CMake.
#include "tests/qel/gameplay/heroes/collection/AlbumTest.cpp"
#include "tests/qel/gameplay/heroes/collection/GarageKitTest.cpp"
#include "tests/qel/gameplay/heroes/collection/HeroPageTest.cpp"
