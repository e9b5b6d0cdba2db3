// Runs the commands of the developer console, and defines those that set the clock and give back used tries.
// `GameServer` decides who may use them.
#include "foundation/Json.h"
#include "foundation/Log.h"
#include "foundation/TimeUtil.h"
#include "server/console/ConsoleCommand.h"
#include "server/core/Accounts.h"
#include "server/core/Operations.h"
#include "server/world/Count.h"

namespace {

Value runCommand(Call& call) {
  call.require(call.server.holdsConsoleRight(call.player.getId()), GS_NOT_ALLOWED);
  const int64_t op = call.integer("op", 0, INT32_MAX);
  const auto run = ConsoleCommand::kRun.find(std::to_string(op));
  ConsoleCommand::requireThat(run, ConsoleProtocol::kUnknownOp, StringFormat("There is no command {}", op));
  logInfo("console: {} sends {} with {}", call.player.getId(), op, writeJson(call["values"]).substr(0, 500));
  ConsoleCommand command(call.server, call.player, call["values"]);
  const std::string text = run(command);
  return Value::map({{"text", text}, {"now", call.server.nowMs()}});
}

// Moves the server's clock to the typed time. All servers of the list share it, so `gsIds` is only checked.
std::string setServerTime(ConsoleCommand& command) {
  constexpr int64_t kFarthest = 400 * 86400;
  for (const std::string& id : command.split("gsIds", 100))
    command.requireThat(std::ranges::any_of(Accounts::getServers().items(),
                                            [&](const Value& one) { return one["sec"].asText() == id; }),
                        ConsoleProtocol::kUnknownId,
                        "gsIds must name servers, such as " + Accounts::getServers()[0]["sec"].asText());
  const std::string text = command["time"].asText();
  const int64_t time = TimeUtil::remoteTime(TimeUtil::parseDateTime(text));
  command.requireThat(
      TimeUtil::remoteDate("%Y-%m-%d %H:%M:%S", time) == text && time <= command.server.now() + kFarthest,
      ConsoleProtocol::kOutOfBounds, "time must read like 2030-05-04 12:00:00, at most 400 days on");
  return command.moveClockTo(time);
}

std::string restartCounts(ConsoleCommand& command) {
  Count::restartAll(command.player);
  return "All counts start over";
}

}  // namespace

extern const Operations kConsoleOperations = Operations()
                                                 .on(ConsoleProtocol::kCommand, runCommand)
                                                 .on(ConsoleCommand::kRun, 451, setServerTime)
                                                 .on(ConsoleCommand::kRun, 453, restartCounts);
