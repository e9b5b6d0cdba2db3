// Snapshots of a hero's relations that a player shows in the chat. His latest are kept, in a record of their own.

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

// One that is gone is an empty text.
Value findRelationShare(Call& call) {
  const std::string id = call.text("id");
  const size_t dash = id.rfind('-');
  call.require(dash != std::string::npos);
  const Ref<Record> shares = call.server.getStore().find(kRelationShares, id.substr(0, dash));
  const Value snapshot = shares ? Value(shares->get({"shares", id.substr(dash + 1)})) : Value();
  return snapshot ? writeJson(snapshot) : "";
}

// Only a share of his own, of a hero that he has.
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
