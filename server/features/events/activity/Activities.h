#pragma once

#include <optional>

#include "server/core/Call.h"
#include "server/core/ServerHook.h"
#include "server/features/events/activity/RunningActivity.h"

// Events: rows of "Activity" that run by the calendar, for each person to whom events are open. A feature adds a kind
// of event by its `Type`, with the hooks that the kind needs:
//
//   Value smash(Call& call, RunningActivity& eggs) {
//     eggs.takeOnce({"smashed", std::to_string(call.integer("index", 0, 8))});
//     return Value::map({{"rewards", Payout::give(call.player, eggs.getSetting("prize"))}});
//   }
//   Operations().on(Activities::kAct, "GOLDEGG:101", smash).on(Activities::kNewDay, "GOLDEGG", closeEggs)
//
// Rows of "ActivityTask" and "ActivityExchange" come with any kind; see ActivityTasks.h and ActivityExchanges.h.
namespace Activities {

// Answers a sub-command of a kind. The key is the `Type`, a colon and the sub-command's number. Lock, time and
// `ClientCondition` have been checked. `call` holds the sub-command's own fields.
inline const ServerHook<Value(Call& call, RunningActivity& activity)> kAct{"Activities::kAct",
                                                                           HookName::kOneForEachKey};

// The key of the following hooks is a `Type`. A function without a key runs for every event, but never with `kRefresh`.

// Runs when a run begins, to set what it starts with.
inline const ServerHook<void(RunningActivity& activity)> kBegin{"Activities::kBegin"};
// Runs on the player's first visit on each later game day of the run.
inline const ServerHook<void(RunningActivity& activity)> kNewDay{"Activities::kNewDay"};
// Runs when the player's game asks for the event. The function can copy data into it that all players share, such as
// the progress of a club.
inline const ServerHook<void(RunningActivity& activity)> kRefresh{"Activities::kRefresh"};
// Runs when the run is over. Returns what the player earned and didn't take, which is then mailed, or `Value()`. It
// runs only when the player is next there, so pay ranks at `Calendar::kPhaseEnd`.
inline const ServerHook<Value(RunningActivity& activity)> kEnd{"Activities::kEnd"};

// Returns a running event, or std::nullopt if it doesn't run. `id` is the id of a run, such as "Festival%%%12", or the
// "real id": that of the row of "Activity", which stands for the present run. A child of an event has an id of its own.
std::optional<RunningActivity> find(Record& player, std::string_view id);
// Returns the player's running events of a kind, without those whose `ClientCondition` the player doesn't meet.
std::vector<RunningActivity> findByType(Record& player, std::string_view type);
// For a kind's own operations: returns a running event, or its child. Refuses the request unless the player may play it
// now.
RunningActivity require(Record& player, std::string_view id, std::string_view childId = {});

// Call it when somebody else has changed the player's part of an event. The player's game then asks for it anew.
void tellChanged(Record& player);

// Returns the records of a table whose column `Activity` holds this real id. For the table "Activity" itself, these are
// the event's children.
const Value& getRowsOf(std::string_view table, std::string_view realId);
// Returns the records of "Activity" that have this `Type`.
const Value& getRowsOfType(std::string_view type);

// `renew` ends the runs that are over and begins those that are due. `renewIfDue` does so only if there are any. The
// server calls them; a request needn't.
void renew(Record& player);
void renewIfDue(Record& player);

}  // namespace Activities
