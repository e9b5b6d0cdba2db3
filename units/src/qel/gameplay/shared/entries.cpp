// Written by CMake.
#include "src/qel/gameplay/shared/entries/ChallengeHub.cpp"
#include "src/qel/gameplay/shared/entries/EntryLook.cpp"
#include "src/qel/gameplay/shared/entries/EntryRow.cpp"
#include "src/qel/gameplay/shared/entries/HubMediator.cpp"
