// Plays as a veteran who comes back after minutes or months, to a server that is switched off now and then. A season
// that can't be settled logs an error, which fails the test. This plays for years, and takes its time:
//   YEARS=5 ./test YearsTest
#include <array>
#include <cstdlib>
#include <map>

#include "database/DataReader.h"
#include "foundation/Format.h"
#include "server/core/Operations.h"
#include "server/world/Calendar.h"
#include "tests/support/Debts.h"
#include "tests/support/RandomMessages.h"
#include "tests/support/WorldTest.h"

namespace {

constexpr size_t kMostRows = 100;
// The ends of the phases in the order in which they were settled, by row of the calendar.
std::map<size_t, std::vector<int64_t>> gSettledEnds;

// Watches the end of each row's phases. A hook doesn't tell its function the key, so each row gets a function of its
// own.
template <size_t... kRows>
Operations watchRows(const std::vector<std::string>& rows, std::index_sequence<kRows...>) {
  using Watcher = void (*)(GameServer&, const CalendarPhase&);
  const std::array<Watcher, kMostRows> watchers = {
      [](GameServer&, const CalendarPhase& ended) { gSettledEnds[kRows].push_back(ended.end); }...};
  Operations watching;
  for (size_t i = 0; i < rows.size(); ++i) watching.on(Calendar::kPhaseEnd, rows[i], watchers.at(i));
  return watching;
}

class YearsTest : public WorldTest {
 protected:
  YearsTest() { gSettledEnds.clear(); }

  // Returns the rows of "Calendar" that repeat and that are the same for every player.
  static std::vector<std::string> listRows() {
    std::vector<std::string> rows;
    for (const auto& [id, row] : DataReader::getDataTable("Calendar").entries())
      if (!row["Start"].text().empty() && !row["Every"].text().empty()) rows.push_back(id);
    return rows;
  }

  static std::vector<int64_t> listEnds(const std::string& row, int64_t from, int64_t to) {
    std::vector<int64_t> ends;
    for (CalendarPhase phase = Calendar::at(row, from); phase.end <= to; phase = Calendar::at(row, phase.end))
      if (!phase.isGap()) ends.push_back(phase.end);
    return ends;
  }

  // Makes each request without parameters. Returns how many succeed.
  size_t askForEverything() {
    size_t granted = 0;
    for (const Operations* topic : Topics::getAll())
      for (const Operations::Entry& entry : topic->handlers) {
        const int code = server->ask(rid, entry.operation, Value::map()).resCode;
        EXPECT_NE(code, GS_SERVER_ERROR) << "operation " << entry.operation;
        granted += code == GS_SUCCESS;
      }
    return granted;
  }

  static double findOpenShare(const std::vector<std::string>& rows, int64_t dayStart) {
    const auto isOpenThatDay = [&](const std::string& row) {
      for (int64_t time = dayStart; time < dayStart + kDay; time += kHour)
        if (Calendar::at(row, time).isOpen) return true;
      return false;
    };
    return static_cast<double>(std::ranges::count_if(rows, isOpenThatDay)) / static_cast<double>(rows.size());
  }

  const std::string rid = person("veteran").getId();
};

}  // namespace

TEST_F(YearsTest, EverySeasonIsSettledOnceAndMostThingsCanAlwaysBePlayed) {
  const std::vector<std::string> rows = listRows();
  const Topics::Extra watching(watchRows(rows, std::make_index_sequence<kMostRows>()));
  const char* years = std::getenv("YEARS");
  const int64_t begin = server->now(), end = begin + (years ? std::atoi(years) * 365 : 15) * kDay;
  // Some things can be had only once, so the first round doesn't count.
  askForEverything();
  const size_t grantedAtFirst = askForEverything(), eventsAtFirst = server.player(rid)["activities"].size();

  RandomMessages random(5);
  while (server->now() < end && !HasFailure()) {
    const int64_t longest = random.pick<int64_t>({60, kHour, kDay, 3 * kDay, 10 * kDay, (end - begin) / 10});
    server->shiftClock(static_cast<int64_t>(random.below(static_cast<size_t>(longest))));
    if (random.oneIn(3)) restartServer();
    SCOPED_TRACE(StringFormat("on day {}", (server->now() - begin) / kDay));
    const size_t granted = askForEverything(), events = server.player(rid)["activities"].size();
    EXPECT_GE(granted, grantedAtFirst * 3 / 4) << "fewer requests succeed than on the first day";
    EXPECT_GE(events, eventsAtFirst / 2) << "fewer events run than on the first day";
    EXPECT_EQ(findDebts(server.player(rid)), "");
  }

  for (size_t i = 0; i < rows.size(); ++i)
    EXPECT_EQ(gSettledEnds[i], listEnds(rows[i], begin, server->now()))
        << "these phases of the calendar's row " << rows[i] << " weren't settled once each, in order";
  for (int64_t day = begin; day < end; day += kDay)
    ASSERT_GE(findOpenShare(rows, day), 0.75)
        << "too few rows of the calendar are open on day " << (day - begin) / kDay;
}
