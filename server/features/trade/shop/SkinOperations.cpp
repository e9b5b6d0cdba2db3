// Wearing the skins that the shop sells.

#include "database/DataReader.h"
#include "server/core/Call.h"
#include "server/core/Operations.h"
#include "server/core/Record.h"

namespace {

// Both values are on, so isOn() tells whether a skin is owned, worn or not.
constexpr int kSkinOwned = 1, kSkinWorn = 2;

// Returns the hero's look without a skin. After awakening this is the awakened look.
Value getOwnModel(const Record& player, std::string_view heroId) {
  const Value& hero = DataReader::requireRecordById("HeroBase", heroId);
  if (!player.get({"develop", "heroes", heroId, "awakeLevel"}).isOn()) return hero["BattleModel"];
  return DataReader::requireRecordById("HeroAwake", hero["Awake"])["Model"];
}

Value wearSkin(Call& call) {
  const Value& skin = call.record("Skin", "skinId");
  const bool isWorn = call.integer("isWorn", 0, 1) == 1;
  const std::string_view skinId = skin["Id"].text(), heroId = skin["Hero"].text();
  const RecordPath hero{"develop", "heroes", heroId};
  // The player needs the skin and also the hero it belongs to, whose model is changed below.
  call.require(call.player.get({"skins", skinId, "state"}).isOn() && call.player.get(hero), GS_NOT_USABLE);

  const Value skins = call.player["skins"];
  // Resets all owned skins of this hero and marks at most the chosen one as worn, so a hero never
  // wears two. Skins of other heroes aren't touched.
  for (const auto& [id, owned] : skins.entries())
    if (owned["state"].isOn() && DataReader::getDataByNameIdAndKey("Skin", id, "Hero").text() == heroId)
      call.player.update({"skins", id, "state"}, isWorn && id == skinId ? kSkinWorn : kSkinOwned);
  // Taking a skin off restores the hero's own look, which depends on whether the hero has been
  // awakened by now.
  call.player.set(hero / "modelId", isWorn ? skin["BattleModel"] : getOwnModel(call.player, heroId));
  return {};
}

}  // namespace

extern const Operations kSkinOperations = Operations().on(42207, wearSkin);
