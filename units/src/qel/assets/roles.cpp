// Written by CMake.
#include "src/qel/assets/roles/AutoChessCard.cpp"
#include "src/qel/assets/roles/Faces.cpp"
#include "src/qel/assets/roles/RoleFactory.cpp"
#include "src/qel/assets/roles/RoleFigure.cpp"
