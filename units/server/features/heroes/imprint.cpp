// Written by CMake.
#include "server/features/heroes/imprint/ImprintOperations.cpp"
#include "server/features/heroes/imprint/ImprintShareOperations.cpp"
#include "server/features/heroes/imprint/Imprints.cpp"
