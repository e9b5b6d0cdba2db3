// Written by CMake.
#include "server/features/trade/recruit/DrawUrn.cpp"
#include "server/features/trade/recruit/Draws.cpp"
#include "server/features/trade/recruit/PrizeRecruitOperations.cpp"
#include "server/features/trade/recruit/RateUpOperations.cpp"
#include "server/features/trade/recruit/RecruitOperations.cpp"
