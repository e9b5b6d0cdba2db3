/*
 * Completes each record with the shared fields and a timestamp before it goes to
 * `Statistics::write`. Time points wait in memory until `uploadLogs`, so they carry the fields and
 * the timestamp of the upload, not of the moment they were cached.
 */
#include "qel/base/systems/StatisticSystem.h"

#include <utility>
#include <vector>

#include "host/Reports.h"
#include "qel/base/server/GameServerAgent.h"

namespace {

Value gInfo;
std::vector<Value> gTimePoints;

}  // namespace

void StatisticSystem::send(Value record) {
  for (const auto& [name, value] : gInfo.entries()) record.set(name, value);
  record.set("ts", GameServerAgent::remoteTimeMillis());
  Statistics::write(record);
}

void StatisticSystem::send(std::initializer_list<Value::Entry> record) { send(Value::map(record)); }

void StatisticSystem::setInfo(std::string_view name, Value value) { gInfo.set(name, std::move(value)); }

void StatisticSystem::cacheTimePoint(const std::string& point, double seconds, Value more) {
  more.set("point", point).set("time", seconds);
  gTimePoints.push_back(std::move(more));
}

void StatisticSystem::uploadLogs(LogType type) {
  if (type != LogType::kClient) return;
  // The exchange empties the list first, so no point is sent twice.
  for (Value& point : std::exchange(gTimePoints, {})) send(std::move(point));
}
