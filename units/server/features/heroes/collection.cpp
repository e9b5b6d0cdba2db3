// Written by CMake.
#include "server/features/heroes/collection/Collection.cpp"
#include "server/features/heroes/collection/CollectionOperations.cpp"
#include "server/features/heroes/collection/CollectionShareOperations.cpp"
#include "server/features/heroes/collection/FavorOperations.cpp"
