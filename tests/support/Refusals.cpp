#include "tests/support/Refusals.h"

#include <gtest/gtest.h>

#include "foundation/Json.h"
#include "server/core/GameServer.h"

namespace {

void expectRefusal(GameServer& server, Record& player, const RefusalCase& refusal) {
  const testing::ScopedTrace trace(refusal.where.file_name(), static_cast<int>(refusal.where.line()), refusal.name);
  const Value params = parseJson(refusal.params), given = parseJson(refusal.given);
  ASSERT_TRUE(params.isMap() && given.isMap()) << "the JSON of this case is broken";
  for (const auto& [path, value] : given.entries()) player.set(path, value);
  // Lets the server follow up the values that were just set, so that the request isn't blamed for those changes.
  server.perform({});
  const Value before = player.getData();
  EXPECT_EQ(server.ask(player.getId(), refusal.operation, params).resCode, refusal.resCode);
  EXPECT_TRUE(player.getData() == before) << "the request was refused, but it has changed the player";
}

}  // namespace

void restorePlayer(Record& player, const Value& data) {
  const Value now = player.getData();
  for (const auto& [key, value] : now.entries())
    if (!data.has(key)) player.erase({key});
  for (const auto& [key, value] : data.entries())
    if (player[key] != value) player.set({key}, value);
}

void expectRefusals(GameServer& server, const std::string& rid, std::initializer_list<RefusalCase> cases) {
  const Ref<Record> player = server.findPlayer(rid);
  const Value original = player->getData();
  for (const RefusalCase& refusal : cases) {
    expectRefusal(server, *player, refusal);
    restorePlayer(*player, original);
  }
}
