#pragma once

#include "foundation/Format.h"
#include "qel/rules/ConsoleProtocol.h"
#include "server/core/Call.h"
#include "server/core/ServerHook.h"

// One command of the developer console. Its values are typed text: one that doesn't fit refuses it, and says why.
class ConsoleCommand : public Call {
 public:
  using Call::Call;

  // Key: the op. Gives one line on what it has done.
  static inline const ServerHook<std::string(ConsoleCommand& command)> kRun{"ConsoleCommand::kRun",
                                                                            HookName::kOneForEachKey};

  int64_t number(std::string_view name, int64_t least, int64_t most) const;
  int64_t count(int64_t least = 1) const { return number("count", least, 9'999'999); }
  // A player's.
  int64_t level(std::string_view name) const;
  const Value& find(std::string_view table, std::string_view name) const;
  // Those that commas keep apart.
  std::vector<std::string> split(std::string_view name, size_t most) const;
  bool isGiven(std::string_view name) const { return !(*this)[name].asText().empty(); }

  // Forward only. What lies between is settled before the next request.
  std::string moveClockTo(int64_t time) const;

  static void requireThat(bool isSo, int code, std::string_view why);
  static void requireNow(bool isSo, std::string_view why) { requireThat(isSo, ConsoleProtocol::kNotNow, why); }
};
