// Written by CMake.
#include "src/qel/gameplay/heroes/collection/CollectionModule.cpp"
#include "src/qel/gameplay/heroes/collection/controller/CollectionQueries.cpp"
#include "src/qel/gameplay/heroes/collection/controller/CollectionSystem.cpp"
#include "src/qel/gameplay/heroes/collection/model/CollectFile.cpp"
#include "src/qel/gameplay/heroes/collection/model/CollectHero.cpp"
#include "src/qel/gameplay/heroes/collection/model/CollectTeam.cpp"
#include "src/qel/gameplay/heroes/collection/model/PlayerCollection.cpp"
