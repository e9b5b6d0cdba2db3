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

// Goes with every later record: `rid`, `server`.
void setInfo(std::string_view name, Value value);
// How many seconds a step took; sent with the next upload.
void cacheTimePoint(const std::string& point, double seconds, Value more = {});

enum class LogType { kViewStay, kUpdate, kClient };
void uploadLogs(LogType type);

}  // namespace StatisticSystem
