#pragma once

#include "server/features/events/activity/Activities.h"

// An event's rows of "ActivityExchange", whatever its kind. They lie under "exchangeList" as {amount, isReminding},
// and are filled up each day with `DailyReset`.
namespace ActivityExchanges {

// The sub-command {`exchangeId`, `exchangeAmount`}, which answers {`reward`}.
Value exchange(Call& call, RunningActivity& activity);

}  // namespace ActivityExchanges
