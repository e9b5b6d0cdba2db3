// The prize recruit: an event with pools that hold a limited number of each prize, and a board of who has drawn most. A
// run holds `curPrizePoolId`, `score` and `taken`: for each pool, how many of each prize are gone.

#include <algorithm>

#include "database/DataReader.h"
#include "foundation/Lots.h"
#include "qel/rules/RankType.h"
#include "qel/rules/RewardType.h"
#include "server/features/events/activity/Activities.h"
#include "server/features/trade/recruit/Draws.h"
#include "server/player/Shares.h"
#include "server/world/Board.h"
#include "server/world/Calendar.h"
#include "server/world/Townsfolk.h"

namespace {

constexpr const char *kPrizeEvent = "PRIZERECRUIT", *kPrizeCalendar = "Recruit_Prize";

// Returns the settings of the event whose turn this run is.
const Value& getPrizeSettings(const CalendarPhase& run) {
  const auto events = Activities::getRowsOfType(kPrizeEvent).items();
  return (*std::ranges::find(events, run.variant,
                             [](const Value& event) { return event["Variant"].text(); }))["ActivityConfig"];
}

int64_t findPosition(const Value& list, const Value& item) {
  return std::ranges::find(list.items(), item) - list.items().begin();
}

void beginPrizeRun(RunningActivity& event) {
  event.set("curPrizePoolId", event.getSetting("prizePools")[0]);
  Draws::grantDailyDraw(event);
}

// Opens the next pool. The last pool is filled again instead.
void openNextPrizePool(RunningActivity& event) {
  const Value track = event.getSetting("prizePools"), current = event.get("curPrizePoolId");
  if (const Value& next = track[findPosition(track, current) + 1])
    event.set("curPrizePoolId", next);
  else
    event.set({"taken", current.text()}, Value::list());
}

// Returns the index of each prize, as often as the prize is left.
std::vector<size_t> listLotsLeft(const Value& prizes, const Value& taken) {
  std::vector<size_t> lots;
  for (size_t i = 0; i < prizes.size(); ++i)
    lots.insert(lots.end(), static_cast<size_t>(std::max<int64_t>(0, prizes[i]["count"].asInt(1) - taken[i].asInt())),
                i);
  return lots;
}

Value takePrizes(RunningActivity& event, const Value& pool, size_t number) {
  const Value &prizes = pool["Rewards"], before = event.get({"taken", pool["Id"].text()});
  std::vector<size_t> lots = listLotsLeft(prizes, before);
  Parameters::require(lots.size() >= number, GS_NONE_LEFT);
  Lots::shuffle(lots);
  lots.resize(number);

  Value drawn = Value::list(), taken = Value::list();
  for (size_t lot : lots) {
    const Value& code = prizes[lot]["code"];
    drawn.add(
        Value::map({{"type", RewardKind::find(code.text())->type}, {"code", code}, {"amount", prizes[lot]["amount"]}}));
  }
  for (size_t i = 0; i < prizes.size(); ++i) taken.add(before[i].asInt() + std::ranges::count(lots, i));
  event.set({"taken", pool["Id"].text()}, taken);
  // The first prize is the grand one. Once it is drawn, the next pool opens.
  if (taken[0].isOn()) openNextPrizePool(event);
  return drawn;
}

Value drawPrizes(Call& call, RunningActivity& event) {
  const Value& card = call.record("DrawCard", "drawId");
  const Value& pool = DataReader::requireRecordById("DrawPrizePool", event.get("curPrizePoolId"));
  call.require(std::ranges::count(pool["DrawCardId"].items(), card["Id"]) > 0);
  Draws::payInEvent(event, findPosition(event.getSetting("drawCardId"), card["Id"]), Draws::Coupons::kWholeOnly);
  const int64_t number = card["Number"].asInt();
  const Value drawn = takePrizes(event, pool, static_cast<size_t>(number));
  const int64_t score = event.add("score", number * event.getSetting("onceScore").asInt());
  Board(call.server, RankType::kLimitRecruit, event.getRun()).set(call.player.getId(), {.score = score});
  return Draws::give(call.player, card, drawn);
}

// Adds some of the stronger townsfolk. They draw evenly over the run, a few of them a lot.
void fillPrizeBoard(Board& board) {
  const CalendarPhase run = Calendar::now(board.getServer(), kPrizeCalendar);
  if (board.getSubId() != std::to_string(run.run) || !board.needsFilling(3600)) return;
  const double passed = static_cast<double>(std::min(board.getServer().now(), run.runEnd) - run.runStart) /
                        static_cast<double>(run.runEnd - run.runStart);
  const Value &settings = getPrizeSettings(run), &town = settings["townsfolk"];
  Random random = Townsfolk::getRandom("town", kPrizeEvent, run.run);
  const auto rids = Townsfolk::drawNearLevel(town["level"].asInt(), static_cast<size_t>(town["count"].asInt()), random);
  for (const std::string& rid : rids) {
    const double keenness = random.random();
    const auto draws = static_cast<int64_t>(passed * town["mostDraws"].asNumber() * keenness * keenness) + 1;
    board.set(rid, {.score = draws * settings["onceScore"].asInt()});
  }
}

// A player whose score is too low for the bracket of their rank gets the best lower bracket for which it is enough.
void payPrizeRanks(GameServer& server, const CalendarPhase& ended) {
  std::vector<Value> brackets;
  for (const Value& id : getPrizeSettings(ended)["ActivityTimeLimit"].items())
    brackets.push_back(DataReader::requireRecordById("ActivityTimeLimit", id));
  Board board(server, RankType::kLimitRecruit, ended.run);
  for (const Board::Row& row : board.getRows(1, brackets.back()["Rank"][1].asInt())) {
    const auto earned = std::ranges::find_if(brackets, [&](const Value& bracket) {
      return row.place <= bracket["Rank"][1].asInt() && row.score >= bracket["Score"].asInt();
    });
    if (earned == brackets.end()) continue;
    Mail::send(server, row.id,
               {.configId = "RecruitRank",
                .customData = Value::map({{"rank", row.place}, {"score", row.score}}),
                .rewards = (*earned)["Reward"]});
  }
}

void giveVeteranFirstPrizes(Record& veteran) {
  for (RunningActivity& event : Activities::findByType(veteran, kPrizeEvent)) {
    event.set({"taken", event.get("curPrizePoolId").text()}, Value::list({1, 1, 2, 1}));
    openNextPrizePool(event);
    const int64_t score = event.add("score", 5 * event.getSetting("onceScore").asInt());
    Board(veteran.getServer(), RankType::kLimitRecruit, event.getRun()).set(veteran.getId(), {.score = score});
  }
}

}  // namespace

extern const Operations kPrizeRecruitOperations =
    Operations()
        .on(Activities::kBegin, kPrizeEvent, beginPrizeRun)
        .on(Activities::kNewDay, kPrizeEvent, Draws::grantDailyDraw)
        .on(Activities::kAct, "PRIZERECRUIT:101", drawPrizes)
        .on(Board::kFill, RankType::kLimitRecruit, fillPrizeBoard)
        .on(Calendar::kPhaseEnd, kPrizeCalendar, payPrizeRanks)
        .on(Shares::kVeteran, "prizeRecruit", Shares::kEvents, giveVeteranFirstPrizes);
