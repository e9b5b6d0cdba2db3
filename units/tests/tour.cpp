// Written by CMake.
#include "tests/tour/ViewTour.cpp"
