// Written by CMake.
#include "src/qel/launch/login/view/LaunchLoading.cpp"
#include "src/qel/launch/login/view/LaunchPopups.cpp"
#include "src/qel/launch/login/view/LoginMediator.cpp"
#include "src/qel/launch/login/view/ServerListMediator.cpp"
