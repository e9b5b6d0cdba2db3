// Written by CMake.
#include "server/features/player/account/AccountOperations.cpp"
#include "server/features/player/account/ChangesOperations.cpp"
#include "server/features/player/account/CustomDataOperations.cpp"
#include "server/features/player/account/LanguagePackages.cpp"
#include "server/features/player/account/PlayerInfoOperations.cpp"
#include "server/features/player/account/ResetOperations.cpp"
#include "server/features/player/account/SettingOperations.cpp"
