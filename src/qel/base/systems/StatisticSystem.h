#pragma once

#include <string>
#include <string_view>

#include "foundation/Value.h"

// The game's statistics: what players do, and how long the steps of the launch take.
//
//   StatisticSystem::send({{"type", "clickpoint"}, {"point", "click_login"}});
namespace StatisticSystem {

void send(Value record);
void send(std::initializer_list<Value::Entry> record);

// Adds a field to every later record, such as `rid` or `server`.
void setInfo(std::string_view name, Value value);
// Notes how many seconds a step of the launch took. `uploadLogs(LogType::kClient)` sends it.
void cacheTimePoint(const std::string& point, double seconds, Value more = {});

enum class LogType { kViewStay, kUpdate, kClient };
void uploadLogs(LogType type);

}  // namespace StatisticSystem
