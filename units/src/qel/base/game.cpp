// Written by CMake.
#include "src/qel/base/game/CCSViewFactory.cpp"
#include "src/qel/base/game/ContextStartupCommand.cpp"
#include "src/qel/base/game/ErrorReports.cpp"
#include "src/qel/base/game/LostConnection.cpp"
#include "src/qel/base/game/QelGame.cpp"
#include "src/qel/base/game/QelGameContext.cpp"
#include "src/qel/base/game/StartupModule.cpp"
