/*
 * Lets the base class build an enemy, then multiplies its health, attack and defence by factors
 * that depend on a combat power. The factors are worked out once, in the constructor, and used for
 * each fighter that the builder makes.
 */
#include "qel/battle/session/challenge/EquipRobotFighterBuilder.h"

#include "database/DataReader.h"
#include "foundation/Floor.h"

EquipRobotFighterBuilder::Factors EquipRobotFighterBuilder::calcRobotAttrFactors(double combatPower) {
  const auto thresholdOf = [](const Value* row) { return (*row)["Id"].asNumber(); };
  const Value *lower = nullptr, *upper = nullptr;
  // Looks at each row, so the order of the table doesn't matter. A row whose threshold equals the
  // combat power counts as the lower one, which makes the ratio 0 and its factors exact.
  for (const auto& [id, row] : DataReader::getDataTable("RobotAttr").entries()) {
    const double threshold = thresholdOf(&row);
    if (threshold <= combatPower && (!lower || threshold > thresholdOf(lower))) lower = &row;
    if (threshold > combatPower && (!upper || threshold < thresholdOf(upper))) upper = &row;
  }
  // An empty table leaves the factors at 1, so the enemies keep their numbers.
  if (!lower && !upper) return {};
  if (!lower) lower = upper;
  if (!upper) upper = lower;
  // A power of 1250 between the rows 1000 and 2000 gives 0.25, so "Hp" values of 2 and 4 become
  // 2.5. Outside the table both pointers are the same row, and the division would be by zero.
  const double ratio =
      lower == upper ? 0 : (combatPower - thresholdOf(lower)) / (thresholdOf(upper) - thresholdOf(lower));
  const auto between = [&](const char* column) {
    return (*lower)[column].asNumber() + ((*upper)[column].asNumber() - (*lower)[column].asNumber()) * ratio;
  };
  return {between("Hp"), between("Attack"), between("Defence")};
}

std::optional<FighterData> EquipRobotFighterBuilder::buildFighterData(const std::string& protoId,
                                                                      const BattleConfig& battleConfig,
                                                                      int wave) const {
  std::optional<FighterData> fighter = RobotFighterBuilder::buildFighterData(protoId, battleConfig, wave);
  if (!fighter) return fighter;
  // Health is rounded down to a whole number, while attack and defence keep their fractions.
  fighter->hp = tolerantFloor(fighter->hp * _robotAttrFactors.hp);
  fighter->hpMax = tolerantFloor(fighter->hpMax * _robotAttrFactors.hp);
  fighter->attributes[kAttrAtk] *= _robotAttrFactors.attack;
  fighter->attributes[kAttrDef] *= _robotAttrFactors.defence;
  return fighter;
}
