#pragma once

#include <optional>

#include "server/core/Call.h"
#include "server/core/ServerHook.h"
#include "server/features/events/activity/RunningActivity.h"

// Events: rows of "Activity" that run by the calendar, for each person for whom events are open. A kind joins by its
// `Type`, with those hooks that it needs:
//
//   Value smash(Call& call, RunningActivity& eggs) {
//     eggs.takeOnce({"smashed", std::to_string(call.integer("index", 0, 8))});
//     return Value::map({{"rewards", Payout::give(call.player, eggs.getSetting("prize"))}});
//   }
//   Operations().on(Activities::kAct, "GOLDEGG:101", smash).on(Activities::kNewDay, "GOLDEGG", closeEggs)
//
// Rows of "ActivityTask" and "ActivityExchange" come with any kind; see ActivityTasks.h and ActivityExchanges.h.
namespace Activities {

// Key: the `Type`, a colon and the sub-command. Lock, time and `ClientCondition` are checked; the call reads the
// sub-command's own fields.
inline const ServerHook<Value(Call& call, RunningActivity& activity)> kAct{"Activities::kAct",
                                                                           HookName::kOneForEachKey};

// The key of the following is the `Type`; without one, every event.

// What a run starts with.
inline const ServerHook<void(RunningActivity& activity)> kBegin{"Activities::kBegin"};
// On his first visit of each later game day of the run.
inline const ServerHook<void(RunningActivity& activity)> kNewDay{"Activities::kNewDay"};
// His game asks for this event: copy in what players share.
inline const ServerHook<void(RunningActivity& activity)> kRefresh{"Activities::kRefresh"};
// The run is over. Gives what he earned and didn't take, which is mailed; or nothing. This comes when he is next
// there, so pay ranks at `Calendar::kPhaseEnd`.
inline const ServerHook<Value(RunningActivity& activity)> kEnd{"Activities::kEnd"};

// By its id, or by the real id for the present run; a child also by its own id. Nothing unless it runs.
std::optional<RunningActivity> find(Record& player, std::string_view id);
// Those that run and whose `ClientCondition` he meets.
std::vector<RunningActivity> findByType(Record& player, std::string_view type);
// For operations of a kind's own: refuses the call unless he may play it now.
RunningActivity require(Record& player, std::string_view id, std::string_view childId = {});

// After somebody else has changed his share: his game asks anew.
void tellChanged(Record& player);

// The records of a table whose column `Activity` holds this real id.
const Value& getRowsOf(std::string_view table, std::string_view realId);
// Those of "Activity" of one kind.
const Value& getRowsOfType(std::string_view type);

// Ends the runs that are over and begins those that are due. The server does so; a request needn't.
void renew(Record& player);
void renewIfDue(Record& player);

}  // namespace Activities
