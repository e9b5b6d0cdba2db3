// Written by CMake.
#include "server/features/campaign/stage/Campaign.cpp"
#include "server/features/campaign/stage/HeroPresentOperations.cpp"
#include "server/features/campaign/stage/PointBattles.cpp"
#include "server/features/campaign/stage/PointWins.cpp"
#include "server/features/campaign/stage/StageBoxOperations.cpp"
#include "server/features/campaign/stage/StageOperations.cpp"
#include "server/features/campaign/stage/StageWorldOperations.cpp"
