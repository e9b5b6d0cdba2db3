#include "server/console/ConsoleCommand.h"

#include <sstream>

#include "database/DataReader.h"
#include "foundation/TimeUtil.h"

void ConsoleCommand::requireThat(bool isSo, int code, std::string_view why) {
  if (!isSo) throw Refusal{code, Value::map({{"text", why}})};
}

int64_t ConsoleCommand::number(std::string_view name, int64_t least, int64_t most) const {
  try {
    return integer(name, least, most);
  } catch (const Refusal&) {
    const std::string why = StringFormat("{} must be a number from {} to {}", name, least, most);
    throw Refusal{ConsoleProtocol::kOutOfBounds, Value::map({{"text", why}})};
  }
}

int64_t ConsoleCommand::level(std::string_view name) const {
  return number(name, 1, std::ssize(DataReader::getDataTable("PlayerLevel").entries()));
}

const Value& ConsoleCommand::find(std::string_view table, std::string_view name) const {
  const Value& found = DataReader::getRecordById(table, (*this)[name].asText());
  if (found) return found;
  const auto records = DataReader::getDataTable(table).entries();
  std::string why = StringFormat("{} must be an id of \"{}\", such as", name, table);
  for (const auto& [id, record] : records.first(std::min<size_t>(3, records.size()))) why += " " + id;
  throw Refusal{ConsoleProtocol::kUnknownId, Value::map({{"text", why}})};
}

std::vector<std::string> ConsoleCommand::split(std::string_view name, size_t most) const {
  std::vector<std::string> parts;
  std::istringstream all((*this)[name].asText());
  for (std::string part; parts.size() <= most && std::getline(all >> std::ws, part, ',');) parts.push_back(part);
  requireThat(!parts.empty() && parts.size() <= most, ConsoleProtocol::kOutOfBounds,
              StringFormat("{} must be 1 to {} values with commas between them", name, most));
  return parts;
}

std::string ConsoleCommand::moveClockTo(int64_t time) const {
  const auto describe = [](int64_t moment) { return TimeUtil::remoteDate("%Y-%m-%d %H:%M:%S", moment); };
  requireNow(time >= server.now(), "The clock only goes forward; it is " + describe(server.now()) + " already");
  server.shiftClock(time - server.now());
  return "It is " + describe(time) + " now";
}
