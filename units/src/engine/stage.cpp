// Written by CMake.
#include "src/engine/stage/RenderBack.cpp"
#include "src/engine/stage/Scheduler.cpp"
#include "src/engine/stage/Stage.cpp"
#include "src/engine/stage/StageLoop.cpp"
#include "src/engine/stage/StageProbe.cpp"
#include "src/engine/stage/TouchDispatcher.cpp"
#include "src/engine/stage/WindowPlace.cpp"
