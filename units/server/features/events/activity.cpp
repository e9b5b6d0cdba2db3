// Written by CMake.
#include "server/features/events/activity/Activities.cpp"
#include "server/features/events/activity/ActivityExchangeOperations.cpp"
#include "server/features/events/activity/ActivityOperations.cpp"
#include "server/features/events/activity/ActivityRuns.cpp"
#include "server/features/events/activity/ActivityTaskOperations.cpp"
#include "server/features/events/activity/DoubleDropOperations.cpp"
#include "server/features/events/activity/FestivalOperations.cpp"
#include "server/features/events/activity/RunningActivity.cpp"
