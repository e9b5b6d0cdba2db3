#pragma once

#include "foundation/Format.h"
#include "qel/rules/ConsoleProtocol.h"
#include "server/core/Call.h"
#include "server/core/ServerHook.h"

// A command of the developer console. Its values are typed text. If one doesn't fit, the command is refused with a
// reason.
class ConsoleCommand : public Call {
 public:
  using Call::Call;

  // Carries out a command, and returns one line that says what it has done. The key is the command's number.
  static inline const ServerHook<std::string(ConsoleCommand& command)> kRun{"ConsoleCommand::kRun",
                                                                            HookName::kOneForEachKey};

  int64_t number(std::string_view name, int64_t least, int64_t most) const;
  int64_t count(int64_t least = 1) const { return number("count", least, 9'999'999); }
  // Returns a level for players, from 1 to the highest one.
  int64_t level(std::string_view name) const;
  // Returns the record of the table whose id the value holds.
  const Value& find(std::string_view table, std::string_view name) const;
  // Returns the parts of a value that has commas between them. Refuses the command if there are none or more than
  // `most`.
  std::vector<std::string> split(std::string_view name, size_t most) const;
  bool isGiven(std::string_view name) const { return !(*this)[name].asText().empty(); }

  // Moves the server's clock forward, and returns a line with the new time. Phases that end by then are settled before
  // the next request. Refuses the command if the time has passed already.
  std::string moveClockTo(int64_t time) const;

  static void requireThat(bool isSo, int code, std::string_view why);
  static void requireNow(bool isSo, std::string_view why) { requireThat(isSo, ConsoleProtocol::kNotNow, why); }
};
