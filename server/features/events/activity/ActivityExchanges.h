#pragma once

#include "server/features/events/activity/Activities.h"

// The exchanges of an event of any kind: its rows of "ActivityExchange". The event keeps them under "exchangeList" as
// {amount, isReminding}. With `DailyReset` they are restocked each day.
namespace ActivityExchanges {

// Answers the sub-command {`exchangeId`, `exchangeAmount`} with {`reward`}.
Value exchange(Call& call, RunningActivity& activity);

}  // namespace ActivityExchanges
