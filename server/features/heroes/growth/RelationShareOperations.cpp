// A player can show a hero's relations in the chat, as a snapshot. Each player's latest snapshots are kept in a record
// of their own.

#include "foundation/Json.h"
#include "qel/rules/heroes/HeroPrototype.h"
#include "server/core/Store.h"
#include "server/features/heroes/hero/Heroes.h"
#include "server/features/social/chat/ChatRooms.h"

namespace {

constexpr const char* kRelationShares = "relationShares";
constexpr int64_t kKeptRelationShares = 20;

Value shareRelations(Call& call) {
  const std::string heroId = Heroes::requireOwned(call);
  const Ref<Record> shares = call.server.getStore().findOrMake(kRelationShares, call.player.getId());
  const int64_t serial = shares->add("serial", 1);
  shares->set({"shares", std::to_string(serial)},
              Value::map({{"heroId", heroId},
                          {"nickname", call.player["nickname"]},
                          {"relations", call.player.get({"develop", "heroes", heroId, "relations"})}}));
  if (serial > kKeptRelationShares) shares->erase({"shares", std::to_string(serial - kKeptRelationShares)});
  return call.player.getId() + "-" + std::to_string(serial);
}

// Returns the snapshot as JSON, or "" if it isn't kept any more.
Value findRelationShare(Call& call) {
  const std::string id = call.text("id");
  const size_t dash = id.rfind('-');
  call.require(dash != std::string::npos);
  const Ref<Record> shares = call.server.getStore().find(kRelationShares, id.substr(0, dash));
  const Value snapshot = shares ? Value(shares->get({"shares", id.substr(dash + 1)})) : Value();
  return snapshot ? writeJson(snapshot) : "";
}

// A chat line may only show a snapshot of the player's own, and of a hero whom the player owns.
void checkRelationLine(Call& call, Value& params) {
  const std::string heroId = params["heroId"].asText(), id = params["id"].asText();
  const size_t dash = id.rfind('-');
  call.require(Heroes::owns(call.player, heroId) && id.substr(0, dash) == call.player.getId());
  const Ref<Record> shares = call.server.getStore().find(kRelationShares, call.player.getId());
  call.require(shares && shares->get({"shares", id.substr(dash + 1), "heroId"}) == heroId);
}

}  // namespace

extern const Operations kRelationShareOperations =
    Operations()
        .on(ChatRooms::kCheckLine, "Announce_Relation", checkRelationLine)
        .on(10670, findRelationShare)
        .lockedBy("Hero_Relation")
        .on(10669, shareRelations);
