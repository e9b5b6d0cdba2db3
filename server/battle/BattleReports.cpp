/*
 * Keeps battles not as recordings but as what it takes to fight them again. `keep` stores each
 * battle's setup, inputs and outcome under a new number, and `watch` simulates them anew and
 * refuses the report if the outcome differs. To readers, a report that is missing, emptied or
 * expired is equally gone. Apart from this, `tellWhenSeen` puts news off in one shared record,
 * where it waits until `tellSeen` finds it due.
 */
#include "server/battle/BattleReports.h"

#include "server/battle/Battles.h"
#include "server/battle/Referee.h"
#include "server/core/Call.h"
#include "server/world/Townsfolk.h"

namespace {

constexpr const char* kReportKind = "battleReport";

// A report without `until` doesn't expire. One whose `until` equals the present second already
// has.
bool hasExpired(const GameServer& server, const Value& report) {
  return report.has("until") && report["until"].asInt() <= server.now();
}

// Returns the news that `tellWhenSeen` has put off, by number: {gameEnv, news, at: when they are due}.
Ref<Record> findUnseen(GameServer& server) { return server.getStore().findOrMake("town", "unseenBattles"); }

// Returns the report without its battles, which are by far its largest part, or `Value()` if it is gone.
Value glanceAtReport(GameServer& server, const std::string& id) {
  constexpr std::string_view kKeys[] = {"time", "until", "watchers", "info"};
  const Value report = server.getStore().glance(kReportKind, id, kKeys);
  return report.empty() || hasExpired(server, report) ? Value() : report;
}

Value packCourse(const FoughtBattle& course) {
  return Value::map({{"battle", course.battle}, {"inputs", course.inputs}, {"isWon", course.isWon}});
}

// Fights a packed battle to its end and returns what a player needs to watch it. Fails with
// `GS_NO_SUCH_REPORT` if the inputs can't be replayed, the fight takes too long or its outcome
// isn't the kept one.
Value recordCourse(const Value& course) {
  const Ref<DualPlayerBattleSession> session = Battles::makeSession(course["battle"], true);
  // Stands outside the `if` so that it lives through the simulation, and after `session` so that
  // it is destroyed first.
  std::optional<Referee> referee;
  if (course.has("inputs")) {
    // A newer version of the server may fight the battle differently from the one that kept the report.
    Parameters::require(referee.emplace(*session).replay(course["inputs"]), GS_NO_SUCH_REPORT);
  }
  // The limit on frames ends a fight that would otherwise go on forever.
  for (BattleSimulator& simulator = session->getBattleSimulator(); simulator.step();)
    Parameters::require(simulator.getFrame() <= Referee::kMostFrames, GS_NO_SUCH_REPORT);
  const auto [result, winners] = session->getBattleResultAndWinnerIds();
  // Only a win of side A counts as won, so any other result needs `isWon` to be off.
  Parameters::require((result == kBattleSideAWin) == course["isWon"].isOn(), GS_NO_SUCH_REPORT);
  const auto [challenger, defender] = session->getParticipantPlayers();
  const Value players = Value::map({{"challenger", challenger->getId()}, {"defender", defender->getId()}});
  return Value::map({{"records", session->dumpRecords()},
                     {"playersInfo", players},
                     {"result", result},
                     {"winners", winners},
                     {"statist", session->getResultSummary()["statist"]}});
}

}  // namespace

std::string BattleReports::keep(GameServer& server, const std::vector<FoughtBattle>& courses, const Terms& terms) {
  const std::string id = std::to_string(server.getStore().findOrMake("counter", "reports")->add("count", 1));
  const Ref<Record> report = server.getStore().findOrMake(kReportKind, id);
  Value kept = Value::list();
  for (const FoughtBattle& course : courses) kept.add(packCourse(course));
  report->set("courses", kept);
  report->set("time", terms.foughtAt > 0 ? terms.foughtAt : server.now());
  if (terms.info) report->set("info", terms.info);
  // Counts from now, even if `foughtAt` lies earlier: 7 days give now + 604800. With 0 days there
  // is no `until`, and `dropExpired` passes the report over.
  if (terms.keepDays > 0) report->set("until", server.now() + terms.keepDays * 86400);
  // With no watchers the key stays absent, which `mayWatch` takes as open to everyone. `publish`
  // relies on the same rule.
  for (const std::string& rid : terms.watchers) report->set({"watchers", rid}, true);
  return id;
}

void BattleReports::publish(GameServer& server, const std::string& id) {
  if (const Ref<Record> report = server.getStore().find(kReportKind, id)) report->erase("watchers");
}

void BattleReports::drop(GameServer& server, const std::string& id) {
  if (const Ref<Record> report = server.getStore().find(kReportKind, id)) report->clear();
}

Value BattleReports::findInfo(GameServer& server, const std::string& id) {
  const Value report = glanceAtReport(server, id);
  return report ? Value(report["info"]).set("reportId", id).set("recordTime", report["time"]) : Value();
}

bool BattleReports::mayWatch(const Record& player, const std::string& id) {
  const Value report = glanceAtReport(player.getServer(), id);
  return report && (!report.has("watchers") || report["watchers"].has(player.getId()));
}

Value BattleReports::watch(const Record& player, const std::string& id) {
  Parameters::require(mayWatch(player, id), GS_NO_SUCH_REPORT);
  GameServer& server = player.getServer();
  // `find` needs no check here, since `mayWatch` has just seen the report.
  const Value kept = server.getStore().find(kReportKind, id)->get("courses");
  Value courses = Value::list();
  for (const Value& course : kept.items()) courses.add(recordCourse(course));
  return findInfo(server, id).set("courses", courses);
}

Value BattleReports::record(const FoughtBattle& fought) { return recordCourse(packCourse(fought)); }

void BattleReports::tellWhenSeen(const Record& attacker, const std::vector<FoughtBattle>& courses,
                                 std::string_view gameEnv, const Value& news) {
  GameServer& server = attacker.getServer();
  // For townsfolk the news isn't put off but told at once.
  if (Townsfolk::isOne(attacker.getId())) return kSeen.run(gameEnv, server, news);
  // The game also needs time to open each battle.
  constexpr int64_t kMoreMs = 5000;
  // Battles of 30 and 40 seconds give 35000 + 45000 ms, so the news is due 80 seconds from now.
  int64_t ms = 0;
  for (const FoughtBattle& course : courses) ms += course.getDurationMs() + kMoreMs;
  const int64_t number = server.getStore().findOrMake("counter", "unseenBattles")->add("count", 1);
  findUnseen(server)->set({std::to_string(number)},
                          Value::map({{"gameEnv", gameEnv}, {"news", news}, {"at", server.now() + ms / 1000}}));
}

void BattleReports::tellSeen(GameServer& server) {
  const Value unseen = findUnseen(server)->getData();
  for (const auto& [number, battle] : unseen.entries()) {
    if (battle["at"].asInt() > server.now()) continue;
    // Erased before the hook runs, so that a hook which comes back here doesn't tell the same news
    // twice.
    findUnseen(server)->erase({number});
    kSeen.run(battle["gameEnv"].text(), server, battle["news"]);
  }
}

// Only clears out old data: readers check `until` themselves, so it doesn't matter to them how
// late this runs.
void BattleReports::dropExpired(GameServer& server) {
  for (const std::string& id : server.getStore().findIds(kReportKind, "until", server.now())) drop(server, id);
}
