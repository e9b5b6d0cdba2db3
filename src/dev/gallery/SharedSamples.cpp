/*
 * Fills the structures of the shared ranking, reward, purchase and battle screens with invented
 * values. makeRankRow and makeRewards are the building blocks for several samples, so a change to
 * them shows on more than one screen. Heads and hero icons still come from the game's own data.
 * Callbacks answer at once, without a server.
 */
#include "dev/gallery/SharedSamples.h"

#include "qel/assets/icons/IconFactory.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/base/server/ServerClock.h"

namespace SharedSamples {
namespace {

// Derives a row from its rank. Rank 6 gives "Mira", level 74, no club since 6 is divisible by 3,
// the value 90780 and the second value "54". The rank must not be negative, and the table
// "PlayerHead" needs at least one row, because both serve to compute an index.
RankRow makeRankRow(int64_t rank) {
  static constexpr const char* kNames[] = {"RedIronHawk", "Mira", "QuietStormTiger", "Old Ben", "BlueCloudFox"};
  const std::vector<std::string> heads = ConfigReader::getKeysOfTable("PlayerHead");
  RankRow row = RankRow::fromServer(Value::map({{"rank", rank},
                                                {"nickname", kNames[rank % 5]},
                                                {"headImg", heads[static_cast<size_t>(rank) % heads.size()]},
                                                {"level", 80 - rank},
                                                {"clubName", rank % 3 ? "Night Owls" : ""},
                                                {"value", 99000 - 1370 * rank}}));
  // Goes with the second column, which makeBoard calls "Floor".
  row.values.push_back(std::to_string(60 - rank));
  return row;
}

}  // namespace

// The size sets both amounts and variety: 1 gives gold, 2 and 3 add diamonds, and from 4 on there
// is power too. Size 4 makes 8000 gold, 80 diamonds and 40 power.
Value makeRewards(int64_t size) {
  Value rewards = Value::list({Value::map({{"code", "IR_Gold"}, {"amount", 2000 * size}})});
  if (size > 1) rewards.add(Value::map({{"code", "IR_Diamond"}, {"amount", 20 * size}}));
  if (size > 3) rewards.add(Value::map({{"code", "IR_Power"}, {"amount", 10 * size}}));
  return rewards;
}

// Both ends of the requested range are included, so 1 to 20 gives 20 rows. The player's own row is
// that of rank 17 whichever page is asked for. At rank 50 the made-up numbers are still positive,
// with level 30 and a second value of 10.
RankBoard makeBoard(const std::string& name) {
  auto requestPage = [](int64_t first, int64_t last, const RankBoard::Deliver& deliver) {
    RankPage page{.own = makeRankRow(17)};
    for (int64_t rank = first; rank <= last; ++rank) page.rows.push_back(makeRankRow(rank));
    deliver(page);
  };
  return {.name = name, .columns = {"Score", "Floor"}, .requestPage = requestPage, .mostRows = 50};
}

// A band starts with its first and last rank; the final one has 0 as its end and a text of its
// own. The own rank, 7, lies in the band from 4 to 10. The end is given in seconds, hence the
// division, and is a good 55 hours away.
RankRewardPage makeRewardPage(const std::string& name) {
  return {.name = name,
          .bands = {{1, 1, makeRewards(9)},
                    {2, 2, makeRewards(7)},
                    {3, 3, makeRewards(5)},
                    {4, 10, makeRewards(3)},
                    {11, 0, makeRewards(1), "From 500 points"}},
          .ownRank = 7,
          .endsAt = ServerClock::nowMs() / 1000 + 200000};
}

RankBoards makeBoards() {
  return {.boards = {makeBoard("Today"), makeBoard("Season")}, .onRules = [] {}};
}

RankRewards makeRankRewards() { return {.pages = {makeRewardPage("Today"), makeRewardPage("Season")}}; }

// The price for 1, 2 and 3 times is 50, 150 and 300, so each further one adds 50 more than the one
// before. With 1 of 6 bought, 5 remain, which is fewer than mostAtOnce allows.
BuyTimes makeBuyTimes() {
  return {.text = "Another challenge in the arena. Each one today costs a little more.",
          .priceOf = [](int64_t times) { return 25 * times * (times + 1); },
          .bought = 1,
          .most = 6,
          .mostAtOnce = 10,
          .ticket = "IR_Power",
          .onBuy = [](BuyTimes::Order, const Callback<void()>& done) { done(); }};
}

// The icons differ in quality alone, 21 against 30. The names and the rows are fixed texts, so
// they have to be edited along with the qualities.
BeforeAfter makeBeforeAfter() {
  return {.title = "Evolved!",
          .before = IconFactory::createHeroIcon(Value::map({{"id", "H001"}, {"quality", 21}, {"star", 2}})),
          .after = IconFactory::createHeroIcon(Value::map({{"id", "H001"}, {"quality", 30}, {"star", 2}})),
          .nameBefore = "Green +1",
          .nameAfter = "Blue",
          .rows = {{"Combat", "4210", "5380"},
                   {"Attack", "312", "398"},
                   {"Defence", "140", "171"},
                   {"Health", "2950", "3720"}},
          .note = "A new skill can be learned."};
}

// One of the three goals is missed, so that both states of a star can be seen.
BattleReport makeVictory() {
  return {.hasWon = true,
          .stars = {{"Win the battle", true}, {"Lose no more than one hero", true}, {"Win within 90 seconds", false}},
          .fighters = {{"H001", 18400}, {"H003", 12950}, {"H006", 4100}},
          .rewards = makeRewards(4),
          .choices = {{"btn_again", "Again"}}};
}

// A victory moves the rank from 17 to 12 and the score up by 22; a defeat keeps the rank and takes
// 9 points. The meter's text and its end value are written separately and must agree, as "62/100"
// and 0.62 do. From the rank rows just the heads are used.
BattleReport makeDuel(bool hasWon) {
  return {.hasWon = hasWon,
          .own = {{"Mira", "Combat 52.3K", makeRankRow(1).head}},
          .rival = {{"QuietStormTiger", "Combat 49.8K", makeRankRow(2).head}},
          .changes = {{"Rank", "17", hasWon ? "12" : "17"}, {"Score", "1240", hasWon ? "1262" : "1231", !hasWon}},
          .meter = {{"To the next tier", hasWon ? "62/100" : "31/100", 0.4f, hasWon ? 0.62f : 0.31f}},
          .rewards = makeRewards(hasWon ? 2 : 1)};
}

}  // namespace SharedSamples
