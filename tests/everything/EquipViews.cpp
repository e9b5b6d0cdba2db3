#include "foundation/Json.h"
#include "qel/base/game/QelGame.h"
#include "qel/gameplay/heroes/equip/controller/EquipSystem.h"
#include "qel/gameplay/heroes/equip/view/parts/EquipParts.h"
#include "qel/gameplay/player/bag/controller/BagSystem.h"
#include "tests/everything/ViewSamples.h"
#include "vosk/Injector.h"

namespace {

// Returns an enchanted piece of equipment. The veteran's first ones belong to their strongest hero.
const EquipItem& findEnchantedPiece(QelGame& game, size_t number = 0) {
  const auto isEnchanted = [](const EquipItem& piece) { return !piece.getMagicBadgeId().empty(); };
  return *game.getInjector()->getInstance<EquipSystem>()->getEquipBag()->getEquips(isEnchanted).at(number);
}

Value nameEnchantedPiece(QelGame& game) {
  return Value::map({{"equipUid", findEnchantedPiece(game).getUid()}, {"heroId", "H015"}});
}

const ViewSample kEquipDetail("EquipmentDetailView", nameEnchantedPiece);
const ViewSample kEquipUp("EquipmentUpView", nameEnchantedPiece);
const ViewSample kEquipDecompose("EquipmentDecomposeTipsView", nameEnchantedPiece);
const ViewSample kEquipMaterial("EquipmentStarUpSelectView", nameEnchantedPiece);
const ViewSample kEquipAdvice("RecommandEquipView", Value::map({{"heroId", "H001"}}));
const ViewSample kEquipSuccess("EquipmentUpSuccessView", parseJson(R"({"viewType":2,
    "oldData":{"id":"E003","level":40,"star":2,"maxLevel":40,"attrList":[{"attrType":"ATK","attrNum":388}]},
    "newData":{"id":"E003","level":40,"star":3,"maxLevel":50,"attrList":[{"attrType":"ATK","attrNum":420}]}})"));
const ViewSample kEquipBadges("EquipmentMagicBadgeListView", [](QelGame& game) {
  return Value::map({{"equipMagicBadgeId", "IM_Badge_7_2"},
                     {"badgeList", EquipParts::listBadges(*game.getInjector()->getInstance<BagSystem>())}});
});
const ViewSample kEquipRoll("EquipmentMagicAttrResultView", [](QelGame& game) {
  return nameEnchantedPiece(game)
      .set("badgeData", Value::map({{"id", "IM_Badge_4_4"}, {"goldConsume", 12000}}))
      .set("oldEffect", findEnchantedPiece(game).getAttachMagicEffect())
      .set("newEffect", findEnchantedPiece(game, 1).getAttachMagicEffect());
});

}  // namespace
