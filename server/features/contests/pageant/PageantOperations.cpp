/*
 * Runs a contest of rounds with two sides each: players give presents, earn score rewards, read
 * the fan rankings and are paid when a round ends. The season object is built for a moment in time
 * and keeps the contest's totals, while the player's record keeps a share for each round and the
 * marks of rewards taken. A present goes into both, then raises a flag that leads to a push to
 * online players. The end of a round's calendar phase settles it by mail, and the final also seats
 * the throne, whose guards can then be worshipped.
 */
#include <algorithm>

#include "database/DataReader.h"
#include "qel/rules/PageantRules.h"
#include "qel/rules/RankType.h"
#include "qel/rules/ResultCode.h"
#include "server/core/Call.h"
#include "server/core/GameServer.h"
#include "server/core/Operations.h"
#include "server/core/Record.h"
#include "server/features/contests/pageant/PageantSeason.h"
#include "server/features/contests/pageant/PageantThrone.h"
#include "server/player/Payout.h"
#include "server/player/Shares.h"
#include "server/world/Board.h"
#include "server/world/Calendar.h"
#include "server/world/Count.h"
#include "server/world/Mail.h"
#include "server/world/Townsfolk.h"

namespace {

PageantSeason getRunningSeason(Call& call) { return PageantSeason(call.server, call.server.now()); }

int requireRound(Call& call) {
  const int round = PageantSeason::findRound(call.text("roundId"));
  call.require(round >= 0);
  return round;
}

// ---- A player's share in a round: {season, score, taken: the steps of its score rewards}

Value readRoundShare(const Record& player, const PageantSeason& season, int round) {
  // A share from another season counts as none, which resets scores without a sweep over the
  // players. The fresh share reaches the record when a caller writes it.
  const Value share = player.get({"pageant", "rounds", PageantSeason::getRoundId(round)});
  if (share["season"].asInt() == season.getRun()) return share;
  return Value::map({{"season", season.getRun()}, {"score", 0}, {"taken", Value::list()}});
}

void writeRoundShare(Record& player, int round, const Value& share) {
  player.set({"pageant", "rounds", PageantSeason::getRoundId(round)}, share);
}

bool isStepTaken(const Value& share, int64_t step) {
  return std::ranges::count(share["taken"].items(), Value(step)) > 0;
}

Value describePageant(Call& call) {
  const PageantSeason season = getRunningSeason(call);
  Value shares = Value::map();
  for (int round = 0; round < PageantSeason::kRounds; ++round)
    shares.set(PageantSeason::getRoundId(round), readRoundShare(call.player, season, round));
  Value described = season.describe();
  // In dailyReward, 1 means that the reward can still be taken and 2 that it can't.
  described.set("shares", shares)
      .set("dailyReward", Count(call.player, "PageantPreReward").getLeft() > 0 ? 1 : 2)
      .set("hasFreeRoses", Count(call.player, "PageantRoses").getLeft() > 0)
      .set("canReceiveReward", PageantThrone::hasLeftReward(call.player));
  return described;
}

// ---- The contest

void tellPageantNews(GameServer& server) {
  for (const std::string& rid : server.getOnlinePlayers()) server.push(rid, PageantRules::kNewsPush);
}

// Tells all games that presents were given. Each push makes open screens ask the server, so there is a pause after it,
// and what is given meanwhile is told then.
void tellOfPresents(GameServer& server) {
  constexpr int64_t kNewsPause = 5;
  const Ref<Record> news = server.getStore().findOrMake("pageantNews", "news");
  // With a push at 100 and a present at 102, the flag stays raised until a call at 105 or later.
  // Flag and time are kept in the store, where the tick and the present handler share them.
  if (!(*news)["isUntold"].isOn() || server.now() < (*news)["time"].asInt() + kNewsPause) return;
  news->set("isUntold", false);
  news->set("time", server.now());
  tellPageantNews(server);
}

Value takePreSeasonReward(Call& call) {
  Calendar::require(call.server, PageantSeason::kCalendar, "foreshow");
  Count(call.player, "PageantPreReward").use();
  const Value rewards = Payout::give(call.player, getRunningSeason(call).getConfig()["PreReward"]);
  return describePageant(call).set("loginReward", rewards);
}

Value givePresents(Call& call) {
  PageantSeason season = getRunningSeason(call);
  const int round = requireRound(call), side = static_cast<int>(call.integer("sideId", 1, 2));
  const Value& present = call.record("FlowerPresent", "itemId");
  const int64_t count = call.integer("count", 1, PageantRules::kMostPresents);
  // Checked before the charge, so a present outside the voting time costs nothing.
  call.require(season.getTimes(round).getStateAt(call.server.now()) == BeautyPageantPKState::kVote, GS_WRONG_TIME);
  Payout::charge(call.player, Payout::one(present["Id"], count));

  // The same points go to the side and to the player's own share. Five presents of popularity 10
  // give 50 to both.
  const int64_t points = present["Popularity"].asInt() * count;
  season.give(round, side, {call.player.getId(), points});
  Value share = readRoundShare(call.player, season, round);
  share.set("score", share["score"].asInt() + points);
  writeRoundShare(call.player, round, share);

  // Raised before the call below, which pushes at once if the pause is over and otherwise leaves
  // the flag for a tick.
  call.server.getStore().findOrMake("pageantNews", "news")->set("isUntold", true);
  tellOfPresents(call.server);
  return describePageant(call);
}

Value takeFreeRoses(Call& call) {
  Count(call.player, "PageantRoses").use();
  const Value rewards = Payout::give(call.player, "Pageant_Roses");
  return describePageant(call).set("rewards", rewards);
}

Value buyPageantPresents(Call& call) {
  const Value& present = call.record("FlowerPresent", "itemId");
  const int64_t count = call.integer("count", 1, PageantRules::kMostPresents);
  Payout::charge(call.player, Payout::one("IR_Diamond", present["Price"].asInt()), count);
  return Value::map({{"rewards", Payout::giveOrRefuse(call.player, Payout::one(present["Id"], count))}});
}

Value takeScoreReward(Call& call) {
  const int round = requireRound(call);
  const Value& steps = PageantSeason::getRoundConfig(round)["Steps"];
  const int64_t step = call.integer("step", 1, static_cast<int64_t>(steps.size()));
  Value share = readRoundShare(call.player, getRunningSeason(call), round);
  // Steps are numbered from 1, the list from 0. The vote state isn't checked, so a reached step
  // can still be taken after the voting while the season runs.
  call.require(share["score"].asInt() >= steps[step - 1]["score"].asInt(), GS_NOT_DONE);
  call.require(!isStepTaken(share, step), GS_TAKEN_ALREADY);
  share.edit("taken").add(step);
  writeRoundShare(call.player, round, share);
  const Value rewards = Payout::give(call.player, steps[step - 1]["reward"]);
  return describePageant(call).set("rewards", rewards);
}

Value listPageantFans(Call& call) {
  constexpr int64_t kMostRows = 100, kPageRows = 20;
  PageantSeason season = getRunningSeason(call);
  const int64_t type = call.integer("rankType", 1, 1000), first = call.integer("first", 1, kMostRows);
  // A page has at most 20 rows and ends at row 100 at the latest. From row 95 the last row may be
  // 100, not 114.
  const int64_t last = call.integer("last", first, std::min(first + kPageRows - 1, kMostRows));
  const bool ofServers = type == RankType::kBeautyPageantFansServer;
  // A season across servers has one ranking of persons and one of servers; other seasons have a
  // single ranking under its own type.
  call.require(season.isCross() ? ofServers || type == RankType::kBeautyPageantFansPerson
                                : type == RankType::kBeautyPageantFans);
  const std::string subId = call.text("subId"), &rid = call.player.getId();
  for (int round = 0; round < PageantSeason::kRounds; ++round)
    for (const int side : PageantRules::kSides) {
      // The board is found by trying rounds and sides until the id made from heroine and round
      // matches. A finalist not yet decided has an empty name and is passed over.
      const std::string heroine = season.getHeroine(round, side);
      if (heroine.empty() || subId != PageantRules::getFansId(heroine, PageantSeason::getRoundId(round))) continue;
      Board board = ofServers ? season.getFanServers(round, side) : season.getFans(round, side);
      Board::Row own;
      own.extra = PageantSeason::describeHome(rid);
      // In the server ranking, the player's own row is that of the home server.
      own.id = ofServers ? own.extra["serverId"].asText() : rid;
      Value page = board.describePage(first, last, own.id);
      if (!page["pr"]) page.set("pr", board.describe(own));
      return page.set("total", std::min(board.getTotal(), kMostRows));
    }
  throw Refusal{GS_WRONG_PARAMETERS};
}

// Gathers the rewards of steps reached but not taken into one mail. The steps are marked as taken
// as well, so they can't be claimed again by hand.
void mailUnclaimedSteps(const PageantSeason& season, int round, Record& player) {
  Value share = readRoundShare(player, season, round), rewards = Value::list();
  int64_t number = 0;
  for (const Value& step : PageantSeason::getRoundConfig(round)["Steps"].items()) {
    // The number rises in the first test, which runs for every step, so it stays in line with the
    // list even when a step is skipped.
    if (isStepTaken(share, ++number) || share["score"].asInt() < step["score"].asInt()) continue;
    share.edit("taken").add(number);
    const Value content = Payout::listOf(step["reward"]);
    for (const Value& reward : content.items()) rewards.add(reward);
  }
  if (rewards.size() == 0) return;
  writeRoundShare(player, round, share);
  Mail::send(player.getServer(), player.getId(), {.configId = "PageantScore", .rewards = rewards});
}

void payPageantRound(GameServer& server, PageantSeason& season, int round) {
  // Rank rewards go to the fans of both sides, medals to those of the winner. A player who gave to
  // both sides is met twice, but the second visit finds the steps already taken.
  for (const int side : PageantRules::kSides) {
    const Value heroine = Value::map({{"heroId", season.getHeroine(round, side)}});
    Board fans = season.getFans(round, side);
    fans.pay(PageantSeason::getRoundConfig(round)["RankReward"], {.configId = "PageantRank", .customData = heroine});
    const bool hasWon = season.getWinner(round) == side;
    for (const Board::Row& row : fans.getRows(1, fans.getTotal())) {
      // Townsfolk stand on the boards too, and are passed over here without looking for a player.
      const Ref<Record> fan = Townsfolk::isOne(row.id) ? Ref<Record>() : server.findPlayer(row.id);
      if (!fan) continue;
      mailUnclaimedSteps(season, round, *fan);
      Value medals = Value::list();
      // A place earns every medal whose Rank isn't below it: with ranks 1, 3 and 10, place 2 gets
      // the second and the third.
      for (const Value& medal : DataReader::getConfigValue("Flower101_BadgeShow").items())
        if (hasWon && row.place <= medal["Rank"].asInt()) medals.add(Payout::listOf(medal["Reward"])[0]);
      if (medals.size() > 0)
        Mail::send(server, row.id, {.configId = "PageantMedal", .customData = heroine, .rewards = medals});
    }
  }
}

void endPageantPhase(GameServer& server, const CalendarPhase& ended) {
  const int round = PageantSeason::findRound(ended.name);
  if (round < 0) return;
  // Built from the start of the ended phase, because the current time may already belong to the
  // next season.
  PageantSeason season(server, ended.start);
  // If townsfolk alone gave presents, the payment is left out, yet the final still seats the
  // throne.
  if (season.hasPersonGiven(round)) payPageantRound(server, season, round);
  if (round == PageantSeason::kFinal) PageantThrone(server).seat(season);
  tellPageantNews(server);
}

// ---- The throne

Value worshipGuard(Call& call) {
  PageantThrone throne(call.server);
  const std::string rid = call.text("rid");
  call.require(throne.isGuard(rid) && rid != call.player.getId(), GS_NOT_ALLOWED);
  Value worshipped = PageantThrone::listWorshipped(call.player);
  // The refusals come before the count is used, so a wrong or repeated choice doesn't spend a
  // worship.
  call.require(std::ranges::count(worshipped.items(), rid, &Value::text) == 0, GS_TAKEN_ALREADY);
  Count(call.player, "PageantWorship").use();
  worshipped.add(rid);
  call.player.set("pageant.worshipped", worshipped);
  throne.honour(rid);
  return throne.describe(call.player).set("reward", Payout::give(call.player, "Pageant_Worship"));
}

Value takeLeftReward(Call& call) {
  call.require(call.player.get("pageant.isWorshipped").isOn(), GS_NOT_DONE);
  Count(call.player, "PageantLeftReward").use();
  // With the flag lowered, another reward needs it raised again, whatever the count allows.
  call.player.set("pageant.isWorshipped", false);
  return Value::map({{"reward", Payout::give(call.player, DataReader::getConfigValue("Goddess_BeRespect_Reward"))}});
}

Value chooseGuardHeroine(Call& call) {
  PageantThrone throne(call.server);
  throne.chooseHeroine(call.player.getId(), call.text("heroId"));
  return throne.describe(call.player);
}

void letTownsfolkWorship(GameServer& server, const CalendarPhase&) { PageantThrone(server).letTownsfolkWorship(); }

void enthroneVeteran(Record& veteran) {
  Payout::give(veteran, "Pageant_Veteran");
  PageantThrone throne(veteran.getServer());
  throne.insertGuard(veteran.getId(), 3);
  throne.honour(veteran.getId());
}

}  // namespace

// The tick sends news held back by the pause, even if nobody gives another present.
extern const Operations kPageantOperations =
    Operations()
        .onTick(tellOfPresents)
        .lockedBy("FansClub")
        .on(42600, describePageant)
        .on(42601, takePreSeasonReward)
        .on(42602, givePresents)
        .on(42603, takeFreeRoses)
        .on(42604, buyPageantPresents)
        .on(42605, takeScoreReward)
        .on(42606, listPageantFans)
        .on(42607, [](Call& call) { return PageantThrone(call.server).describe(call.player); })
        .on(42608, worshipGuard)
        .on(42609, takeLeftReward)
        .on(42610, chooseGuardHeroine)
        .on(Calendar::kPhaseEnd, PageantSeason::kCalendar, endPageantPhase)
        .on(Calendar::kPhaseEnd, "Day", letTownsfolkWorship)
        .on(Shares::kVeteran, "pageant", Shares::kModes, enthroneVeteran);
