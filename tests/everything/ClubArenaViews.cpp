/*
 * Pairs three club arena views with sample data. Two samples are fixed values; the report list is
 * a function, because its times count back from the server's clock.
 */
#include "foundation/Json.h"
#include "qel/base/server/GameServerAgent.h"
#include "tests/everything/ViewSamples.h"

namespace {

// Makes the report of a fight that the player has won.
Value makeClubArenaReport() {
  return parseJson(R"({"reportId":"1","themeId":"ClubArenaTheme02","isAttackerWin":true,"isWin":true,
    "attackerInfo":{"nickname":"AutumnSparrow","headImg":"H001","level":58,"combat":48200},
    "defenderInfo":{"nickname":"BambooPebble","headImg":"H003","level":61,"combat":46100},
    "attackerRankRaise":7,"attackerRankResult":38,"defenderRankRaise":-7,"reward":[{"code":"IR_ClubArena","amount":20}]})");
}

const ViewSample kClubArenaResult("ClubArenaResultView", makeClubArenaReport());
const ViewSample kClubArenaReports("ClubArenaReportView", [](QelGame&) {
  // Both reports were recorded 4000 seconds ago, a little over an hour. The second differs only in
  // `isAttackerWin`, so the list shows both values.
  const Value report = makeClubArenaReport().set("recordTime", GameServerAgent::remoteTimestamp() - 4000);
  return Value::map({{"reports", Value::list({report, Value(report).set("isAttackerWin", false)})}});
});
const ViewSample kClubArenaBuy("ClubArenaBuyTimeTipView", Value::map({{"diamond", 20}}));

}  // namespace
