// Written by CMake.
#include "src/qel/utils/loading/CommonLoadingMediator.cpp"
#include "src/qel/utils/loading/LoadingMediator.cpp"
#include "src/qel/utils/loading/LoadingTask.cpp"
#include "src/qel/utils/loading/LoadingWidget.cpp"
