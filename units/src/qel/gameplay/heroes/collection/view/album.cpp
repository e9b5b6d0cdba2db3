// Written by CMake.
#include "src/qel/gameplay/heroes/collection/view/album/CollectFilesPage.cpp"
#include "src/qel/gameplay/heroes/collection/view/album/CollectHeroesPage.cpp"
#include "src/qel/gameplay/heroes/collection/view/album/CollectMemoriesPage.cpp"
#include "src/qel/gameplay/heroes/collection/view/album/CollectTeamsPage.cpp"
#include "src/qel/gameplay/heroes/collection/view/album/CollectionMainMediator.cpp"
#include "src/qel/gameplay/heroes/collection/view/album/CollectionRewardTipsMediator.cpp"
