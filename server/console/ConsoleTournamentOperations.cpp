#include "server/console/ConsoleCommand.h"
#include "server/core/Operations.h"
#include "server/features/contests/tournament/Heats.h"
#include "server/world/Calendar.h"

namespace tournament {
namespace {

Heat requireShownHeat(const ConsoleCommand& command) {
  const std::optional<Heat> heat = Heats::findOnShow(command.player);
  command.requireNow(heat.has_value(), "No heat is left today");
  return *heat;
}

// Changes the player's entry in the heat to which they have applied. Refuses the command if they haven't applied today,
// or if the teams for the round `openRound` are locked already.
void setEntrantField(const ConsoleCommand& command, int openRound, std::string_view field, const Value& value) {
  const std::optional<Heat> heat = Heats::findToday(command.player, "applied");
  command.requireNow(heat.has_value(), "Apply to a heat first");
  command.requireNow(heat->countLocked() < openRound, "It is too late for that in this heat");
  heat->getRecord().set({"field", std::to_string(heat->findEntrant(command.player.getId())), field}, value);
}

std::string beginNextDay(ConsoleCommand& command) {
  return command.moveClockTo(Calendar::now(command.server, "Day").end);
}

std::string endApplying(ConsoleCommand& command) {
  return command.moveClockTo(requireShownHeat(command).getSchedule().getApplyEnd());
}

std::string beginFirstBattle(ConsoleCommand& command) {
  return command.moveClockTo(requireShownHeat(command).getSchedule().getTimes(1).fightTime);
}

std::string giveBye(ConsoleCommand& command) {
  setEntrantField(command, 1, "hasBye", true);
  return "You win the first round without a fight";
}

std::string strengthenFighters(ConsoleCommand& command) {
  Value factors = Value::list();
  for (int round = 1; round <= kLastRound; ++round) factors.add(10);
  setEntrantField(command, kLastRound, "factors", factors);
  return "Your fighters are ten times as strong in this heat";
}

std::string passRounds(ConsoleCommand& command) {
  const Heat heat = requireShownHeat(command);
  const auto passed = static_cast<int>(command.number("velocity", 1, kLastRound));
  const int last = std::min(std::max(1, heat.getRound()) + passed - 1, kLastRound);
  return command.moveClockTo(heat.getSchedule().getTimes(last).endTime);
}

std::string tellHeat(ConsoleCommand& command) {
  Heats::settle(command.server);
  const Heat heat = requireShownHeat(command);
  if (heat.getRound() == 0) return "The heat takes applications";
  if (heat.isOver()) return "The heat is over";
  const int own = heat.findEntrant(command.player.getId());
  const Value match = heat.findMatch(heat.getRound(), own);
  const Value rival = heat.getField()[match[match["atk"] == own ? "def" : "atk"].asInt32()];
  return StringFormat("{}, round {}: {}", heat.getRound() > kPreliminaryRounds ? "Finals" : "Preliminaries",
                      heat.getRound(), match ? "you meet " + rival["nickname"].asText() : "you have no match");
}

std::string jumpInHeat(ConsoleCommand& command) {
  const HeatSchedule schedule = requireShownHeat(command).getSchedule();
  if (!command.isGiven("mode")) return command.moveClockTo(schedule.getTimes(kLastRound).startTime);
  return command.moveClockTo(
      schedule.getTimes(command.number("mode", 0, 1) == 0 ? kPreliminaryRounds : kLastRound).endTime);
}

}  // namespace
}  // namespace tournament

extern const Operations kConsoleTournamentOperations =
    Operations()
        .on(ConsoleCommand::kRun, 259, tournament::giveBye)
        .on(ConsoleCommand::kRun, 261, tournament::beginNextDay)
        .on(ConsoleCommand::kRun, 262, tournament::endApplying)
        .on(ConsoleCommand::kRun, 263, tournament::beginFirstBattle)
        .on(ConsoleCommand::kRun, 264, tournament::passRounds)
        .on(ConsoleCommand::kRun, 267, tournament::strengthenFighters)
        .on(ConsoleCommand::kRun, 268, tournament::tellHeat)
        .on(ConsoleCommand::kRun, 270, tournament::jumpInHeat);
