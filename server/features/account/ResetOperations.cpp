#include "database/DataReader.h"
#include "qel/rules/ResetUtils.h"
#include "server/core/Call.h"
#include "server/core/Operations.h"
#include "server/player/Resets.h"

namespace {

constexpr const char* kDocument = "reset";
constexpr int kResetPush = 1501;

// Brings a player's counters up to date; gives whether any started over.
bool resetDue(GameServer& server, Record& player) {
  Ref<Record> state = server.getStore().findOrMake(kDocument, player.getId());
  const int64_t now = server.now(), last = (*state)["checkedAt"].asInt();
  if (last == 0) Resets::begin(server, player);
  Value due = (*state)["due"];
  for (const auto& [id, entry] : DataReader::getDataTable("Reset").entries()) {
    const auto next = ResetUtils::getNextRefreshTime(last + 1, entry["ResetSystem"]);
    if (last == 0 || !next || *next > now) continue;
    Resets::run(server, player, id);
    due.add(id);
  }
  const bool isAnyDue = due.size() > (*state)["due"].size();
  // Only then: this runs every second, and each change is written to the disk.
  if (isAnyDue || last == 0) state->set("checkedAt", now);
  if (isAnyDue) state->set("due", due);
  return isAnyDue;
}

Value getResetData(Call& call) {
  resetDue(call.server, call.player);
  Ref<Record> state = call.server.getStore().findOrMake(kDocument, call.player.getId());
  Value ids = (*state)["due"];
  state->set("due", Value::list());
  return Value::map({{"needResetIds", ids.isNothing() ? Value::list() : ids}, {"resetResult", Value::map()}});
}

void resetAtLogin(Call& call, Value&) {
  resetDue(call.server, call.player);
  // The login tells everything anyway.
  call.server.getStore().findOrMake(kDocument, call.player.getId())->set("due", Value::list());
}

void tellOnlinePlayers(GameServer& server) {
  for (const std::string& rid : server.getOnlinePlayers())
    if (Ref<Record> player = server.findPlayer(rid); player && resetDue(server, *player)) server.push(rid, kResetPush);
}

}  // namespace

extern const Operations kResetOperations =
    Operations().on(10601, getResetData).onLogin(resetAtLogin).onTick(tellOnlinePlayers);
