#include "foundation/Json.h"
#include "server/core/Call.h"
#include "server/core/Operations.h"
#include "server/player/Flags.h"

namespace {

constexpr size_t kMostFlags = 2000, kMostBytes = 100 * 1024;
constexpr size_t kLongestKey = 100, kLongestText = 1000;
constexpr int kTooMany = 30004;

Value saveData(Call& call) {
  for (const auto& [key, value] : call.map("updateData").entries()) {
    call.require(!key.empty() && key.size() <= kLongestKey && !value.isMap() && !value.isList() &&
                 value.text().size() <= kLongestText);
    call.player.set({"customData", key}, value);
  }
  const Value flags = call.player["customData"];
  call.require(flags.size() <= kMostFlags && writeJson(flags).size() <= kMostBytes, kTooMany);
  return {};
}

Value getData(Call& call) { return Value::map({{"customData", call.player["customData"]}}); }

Value deleteData(Call& call) {
  for (const Value& key : call.list("delData").items()) call.player.erase({"customData", key.text()});
  return {};
}

void dropOrphans(Call& call, Value&) {
  const Value flags = call.player["customData"];
  for (const auto& [key, value] : flags.entries())
    for (const auto& [kind, hasThing] : Flags::kHasThing.getAll())
      if (key.starts_with(kind) && !hasThing(call.player, key.substr(kind.size())))
        call.player.erase({"customData", key});
}

}  // namespace

extern const Operations kCustomDataOperations = Operations()
                                                    .on(10602, saveData)
                                                    .on(10603, getData)
                                                    .on(10604, deleteData)
                                                    .onLogin(dropOrphans)
                                                    .splitting("customData");
