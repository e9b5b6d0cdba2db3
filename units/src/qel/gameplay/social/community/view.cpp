// Written by CMake.
#include "src/qel/gameplay/social/community/view/ZTOperationMediator.cpp"
