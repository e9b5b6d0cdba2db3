/*
 * Works out what a kept card is worth and which cards may be used up to raise it. A card's effects
 * are summed into attributes, and these go through the same combat formula as a hero's.
 * `isMaterial` judges one material at a time, taking the required quality from
 * `getMaterialQuality`.
 */
#include "qel/rules/autoChess/CardLibraryRules.h"

#include "database/DataReader.h"
#include "foundation/Floor.h"
#include "qel/rules/attributes/HeroCombatFormula.h"
#include "qel/rules/autoChess/ChessCard.h"
#include "qel/rules/effects/Effects.h"

AttrValues CardLibraryRules::getAttributes(std::string_view cardId, int quality) {
  std::vector<AttrEffect> effects;
  for (const Value& effectId : DataReader::getDataByNameIdAndKey("AutoChessLib", cardId, "ChessData").items())
    AttrEffectFormula::appendEffects(effects, effectId.text(), quality);
  AttrValues sum;
  for (const AttrEffect& effect : effects) sum.add(effect.attrType, effect.attrNum);
  return sum;
}

int64_t CardLibraryRules::getPower(const AttrValues& attributes) {
  // Empty extra data means no stars, skills or souls and a rarity factor of 1, so the power
  // depends on the attributes and constants alone.
  return static_cast<int64_t>(tolerantFloor(HeroCombatFormula::getHeroCombat(attributes, {})));
}

int CardLibraryRules::getMaterialQuality(ComposeMaterialType type, int targetQuality) {
  // The copy to be raised is always one step below the target, such as 2 for a target of 3; the
  // other materials' qualities come from the target's row.
  if (type == ComposeMaterialType::kSelectId) return targetQuality - 1;
  const Value& costs = DataReader::requireRecordById("AutoChessQuality", std::to_string(targetQuality));
  return costs[type == ComposeMaterialType::kSameId ? "SameChessCost" : "SameStarCost"].asInt32();
}

bool CardLibraryRules::isMaterial(ComposeMaterialType type, std::string_view materialId, int materialQuality,
                                  std::string_view cardId, int targetQuality) {
  const ChessCardInfo *material = ChessCardInfo::find(materialId), *card = ChessCardInfo::find(cardId);
  // Unknown cards are turned away first, so the quality table is read only for cards that exist.
  if (!material || !card || materialQuality != getMaterialQuality(type, targetQuality)) return false;
  // Comparing pointers is enough, because `find` returns the same record for the same id.
  return type == ComposeMaterialType::kSameStar ? material->star == card->star : material == card;
}
