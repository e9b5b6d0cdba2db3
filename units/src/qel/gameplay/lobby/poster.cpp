// Written by CMake.
#include "src/qel/gameplay/lobby/poster/PosterModule.cpp"
#include "src/qel/gameplay/lobby/poster/controller/PailiantuSystem.cpp"
#include "src/qel/gameplay/lobby/poster/model/PailiantuContext.cpp"
