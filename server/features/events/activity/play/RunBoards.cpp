#include "server/features/events/activity/play/RunBoards.h"

#include <algorithm>

#include "database/DataReader.h"
#include "qel/rules/ActivityRules.h"
#include "server/core/GameServer.h"
#include "server/world/Townsfolk.h"

namespace {

constexpr int64_t kTownStepSeconds = 3600;

}  // namespace

int64_t RunBoards::getTownScore(std::string_view rid, std::string_view calendarId, int64_t now, int64_t mostADay) {
  const CalendarPhase phase = Calendar::at(calendarId, now);
  const int64_t until = phase.index == 0 ? now : Calendar::at(calendarId, phase.runStart).end;
  const int64_t seconds = (until - phase.runStart) / kTownStepSeconds * kTownStepSeconds;
  const double zeal = Townsfolk::getRandom(rid, calendarId, phase.run * 1000 + mostADay % 997).random();
  return static_cast<int64_t>(zeal * zeal * zeal * double(mostADay * seconds) / ActivityRules::kDaySeconds);
}

void RunBoards::fillWithTownsfolk(Board& board, std::string_view calendarId, int64_t mostADay) {
  GameServer& server = board.getServer();
  if (board.getSubId() != std::to_string(Calendar::now(server, calendarId).run)) return;
  if (!board.needsFilling(kTownStepSeconds)) return;
  const auto all = Townsfolk::getAll();
  // One townsman in three takes part.
  for (size_t i = 0; i < all.size(); i += 3)
    if (const int64_t score = getTownScore(all[i].rid, calendarId, server.now(), mostADay))
      board.set(all[i].rid, {.score = score});
}

const Value& RunBoards::getSetting(std::string_view realId, std::string_view key) {
  return DataReader::requireRecordById("Activity", realId)["ActivityConfig"][key];
}

void RunBoards::pay(Board board, std::string_view realId, const BoardPrizes::FindReceivers& findReceivers) {
  const Value& bands = getSetting(realId, "RankReward");
  const Mail::Letter letter{.configId = "EventRank_" + std::string(realId),
                            .key = std::string(realId) + "Rank" + board.getSubId()};
  findReceivers ? BoardPrizes::pay(board, bands, letter, findReceivers) : board.pay(bands, letter);
}
