// Written by CMake.
#include "src/qel/launch/login/controller/DirectLogin.cpp"
#include "src/qel/launch/login/controller/LoginService.cpp"
#include "src/qel/launch/login/controller/LoginSteps.cpp"
#include "src/qel/launch/login/controller/LoginSystem.cpp"
#include "src/qel/launch/login/model/Login.cpp"
#include "src/qel/launch/login/model/ServerInfo.cpp"
