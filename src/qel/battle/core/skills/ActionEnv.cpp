/*
 * Gives the steps of a skill their view of the battle and their means to change it. Unit sets are
 * masks of cells, which selectors narrow and combine. Figures flow from loadUnit() snapshots
 * through the eval methods to the apply methods, which call the battle's systems with this run's
 * `_id`. Damage is summed by unit in `_hurts`, and delayed parts wait in `_calls` by due time.
 * Random draws are part of the battle's course, so changing their number or order changes what
 * follows. The last section only writes records and does nothing when the battle isn't recorded.
 */
#include "qel/battle/core/skills/ActionEnv.h"

#include <algorithm>
#include <cmath>
#include <stdexcept>

#include "qel/battle/core/attributes/HealthSystem.h"
#include "qel/battle/core/attributes/RageSystem.h"
#include "qel/battle/core/buffs/BuffSystem.h"
#include "qel/battle/core/field/FormationSystem.h"
#include "qel/battle/core/logic/CommonBattleLogic.h"
#include "qel/battle/core/skills/SkillWatcher.h"

// ---- who and what

BattleFighter& ActionEnv::actor() const {
  // The owner may also be a player or another entity, and then there is no acting fighter. Steps
  // that can run for such owners must not call this.
  BattleFighter* fighter = _owner->asFighter();
  if (!fighter) throw std::logic_error("External variable `ACTOR` is not provided.");
  return *fighter;
}

BattleFighter& ActionEnv::target() const {
  if (!_target) throw std::logic_error("External variable `TARGET` is not provided.");
  return *_target;
}

const SkillEvent& ActionEnv::event() const {
  if (!_event) throw std::logic_error("External variable `actor` is not provided.");
  return *_event;
}

int ActionEnv::runtime() const { return _context->library.runtime; }
int64_t ActionEnv::battleTime() const { return _context->coreBattleLogic->getLogicTime(); }

// The first caller fixes the type for the run. Pointers are compared, not texts, so one type has
// to pass the same address each time.
void ActionEnv::claimLocals(const char* type) {
  if (_localsType && _localsType != type) throw std::logic_error("the steps of this run keep two different structs");
  _localsType = type;
}

// The storage is allocated once and then overwritten, so a reference obtained from kept() shows
// the new values after another call.
void ActionEnv::keep(const UnitValues& values) {
  if (!_kept) _kept = std::make_unique<UnitValues>();
  *_kept = values;
  _hasKept = true;
}

const UnitValues& ActionEnv::kept() const {
  if (!_hasKept) throw std::logic_error("no step of this run has kept a snapshot");
  return *_kept;
}

// A fighter's side comes first, then a player's. For other owners the result is kNoSide, which
// unitsOfSide() and enemyUnits() turn into an empty set.
Side ActionEnv::getSide() const {
  if (const BattleFighter* fighter = _owner->asFighter()) return fighter->getSide();
  const BattlePlayer* player = _owner->asPlayer();
  return player ? player->getSide() : kNoSide;
}

// ---- units

namespace {

// A row is three neighbouring bits, one for each column.
constexpr uint32_t kOneRow = 0b111;

// Rows count from 1 to 4. Row 2 gives 0b111000, and the second copy, shifted by kMostPlaces, is
// the same row of the other side. Callers that want one side must mask the result.
constexpr uint32_t cellsOfRow(int row) {
  const uint32_t cells = kOneRow << 3 * (row - 1);
  return cells | cells << BattleField::kMostPlaces;
}
// Sets one bit in each of the four rows: column 2 gives 0b010010010010, again for both sides.
constexpr uint32_t cellsOfColumn(int column) {
  const uint32_t cells = 0b001001001001u << (column - 1);
  return cells | cells << BattleField::kMostPlaces;
}

// Returns the first `count` reachable units in the order of `before`.
template <class Before>
ActionEnv::UnitList firstBy(int count, Units units, Before before) {
  ActionEnv::UnitList sorted;
  for (BattleFighter& unit : units)
    if (unit.isReachable()) sorted.push_back(&unit);
  // The sort is stable, so units that compare equal stay in the order in which the set is walked
  // and the choice is repeatable.
  std::stable_sort(sorted.begin(), sorted.end(), before);
  while (sorted.size() > count) sorted.pop_back();
  return sorted;
}

// Returns a unit's `attribute`, plus its `against` for each kind of fighter that the opponent is.
double rateAgainst(const BattleFighter& opponent, const std::array<double, kAttributeCount>& values,
                   bool hasCoAttributes, Attribute attribute, Attribute against) {
  double value = values[attribute];
  // This return is needed for snapshots: without co-attributes loadUnit() copies only the values
  // before kCoAttributesBegin, so the later ones must not be read.
  if (!hasCoAttributes) return value;
  // Visits the set bits from the lowest up, clearing one each time. Tags 0b101 add the values at
  // `against` + 0 and `against` + 2.
  for (uint32_t tags = opponent.getCoTags(); tags; tags &= tags - 1) value += values[against + std::countr_zero(tags)];
  return value;
}

}  // namespace

Units ActionEnv::allUnits() const { return unitsOn(~0u); }
Units ActionEnv::unitsOfSide(Side side) const { return unitsOn(side == kNoSide ? 0 : BattleField::maskOf(side)); }
Units ActionEnv::friendUnits() const { return unitsOfSide(getSide()); }
Units ActionEnv::enemyUnits() const {
  // The side is tested first because kNoSide has no opposite to ask for.
  return getSide() == kNoSide ? unitsOn(0) : unitsOfSide(opposeBattleSide(getSide()));
}

Units ActionEnv::oneself(const BattleFighter& unit) const { return unitsOn(unit.getCellMask()); }
Units ActionEnv::colOf(const BattleFighter& unit) const {
  return unitsOn(BattleField::maskOf(unit.getSide()) & cellsOfColumn(unit.getColumn()));
}
Units ActionEnv::rowOf(const BattleFighter& unit) const {
  return unitsOn(BattleField::maskOf(unit.getSide()) & cellsOfRow(unit.getRow()));
}
// Counts steps along rows and columns, so diagonal units are left out and the unit itself, at
// distance 0, is included. From row 2, column 2 the others are rows 1 and 3 of that column and
// columns 1 and 3 of that row.
Units ActionEnv::neighborsOf(const BattleFighter& unit) const {
  return where([&](const BattleFighter& other) {
    return other.getSide() == unit.getSide() &&
           std::abs(other.getRow() - unit.getRow()) + std::abs(other.getColumn() - unit.getColumn()) <= 1;
  });
}
// Joins the rows with higher numbers and cuts them with the unit's own column, which also limits
// them to its side. From row 2 that leaves rows 3 and 4; from row 4 it leaves nothing.
Units ActionEnv::backOf(const BattleFighter& unit) const {
  uint32_t behind = 0;
  for (int row = unit.getRow() + 1; row <= 4; ++row) behind |= cellsOfRow(row);
  return colOf(unit) & unitsOn(behind);
}

Units ActionEnv::frontRow() const { return unitsOn(cellsOfRow(1)); }
// Takes in everything behind row 1, so rows 2 to 4 and not just the last one.
Units ActionEnv::backRow() const { return unitsOn(~cellsOfRow(1)); }

// Each side is searched on its own, so the result may hold row 1 of one side and row 3 of the
// other. The `break` ends only the search through the current side's rows. Cut the result with a
// side's units to get a single row.
Units ActionEnv::firstNonEmptyRow() const {
  uint32_t cells = 0;
  for (Side side : {kBattleSideA, kBattleSideB})
    for (int row = 1; row <= 4; ++row)
      if (const uint32_t found = unitsOfSide(side).getCells() & cellsOfRow(row)) {
        cells |= found;
        break;
      }
  return unitsOn(cells);
}
// The same search from row 4 forwards. On a side with one occupied row it finds the same units as
// firstNonEmptyRow().
Units ActionEnv::lastNonEmptyRow() const {
  uint32_t cells = 0;
  for (Side side : {kBattleSideA, kBattleSideB})
    for (int row = 4; row >= 1; --row)
      if (const uint32_t found = unitsOfSide(side).getCells() & cellsOfRow(row)) {
        cells |= found;
        break;
      }
  return unitsOn(cells);
}

Units ActionEnv::isAlive() const {
  return where([](const BattleFighter& unit) { return !unit.isDying(); });
}
Units ActionEnv::isReachable() const {
  return where([](const BattleFighter& unit) { return unit.isReachable(); });
}
Units ActionEnv::isFemale() const {
  return where([](const BattleFighter& unit) { return unit.isFemale(); });
}
Units ActionEnv::isMale() const {
  return where([](const BattleFighter& unit) { return !unit.isFemale(); });
}
Units ActionEnv::isTank() const {
  return where([](const BattleFighter& unit) { return unit.getTrait() == "TANK"; });
}
Units ActionEnv::marked(Name tag) const {
  return where([tag](const BattleFighter& unit) { return unit.isMarked(tag); });
}
Units ActionEnv::underSect(Name sect) const {
  return where([sect](const BattleFighter& unit) { return unit.getSect() == sect; });
}
Units ActionEnv::hasBuff(const BuffFilter& filter) const {
  return where([&](const BattleFighter& unit) { return unit.getBuffs().has(filter); });
}

Units ActionEnv::randomN(int count, Units units) {
  // One random number is drawn for each chosen unit, whatever the set is.
  const uint32_t all = (units & isReachable()).getCells();
  uint32_t left = all;
  for (; count > 0 && left; --count) {
    uint32_t drawn = left;
    // The number drawn, from 1 up, says which remaining unit is taken. With `left` 0b10110 and a
    // draw of 2, the lowest bit is cleared once, and the lowest bit of 0b10100 picks 0b100. That
    // leaves 0b10010 for the next round.
    for (int place = random(std::popcount(left)); place > 1; --place) drawn &= drawn - 1;
    left ^= drawn & -drawn;
  }
  // The bits missing from `left` are the chosen ones. Being a set, the result doesn't keep the
  // order of the draws.
  return unitsOn(all ^ left);
}

// The property is read anew at each comparison, so it must give the same value throughout the sort
// and must not draw random numbers.
ActionEnv::UnitList ActionEnv::highest(int count, Units units, UnitProperty property) const {
  return firstBy(count, units, [&](const auto* a, const auto* b) { return property(*a) > property(*b); });
}
ActionEnv::UnitList ActionEnv::lowest(int count, Units units, UnitProperty property) const {
  return firstBy(count, units, [&](const auto* a, const auto* b) { return property(*a) < property(*b); });
}

// ---- damage, healing, chance

UnitValues ActionEnv::loadUnit(const BattleFighter& unit) const {
  UnitValues values;
  values.unit = &unit;
  values.hp = unit.getHealth().getHp();
  values.hpRatio = unit.getHealth().getHpRatio();
  values.shield = unit.getHealth().getShield();
  values.rp = unit.getRage().getRp();
  const FightAttributes& attributes = unit.getAttributes();
  values.hasCoAttributes = attributes.hasCoAttributes();
  const int count = values.hasCoAttributes ? kAttributeCount : kCoAttributesBegin;
  std::copy_n(attributes.getValues().begin(), count, values.attributes.begin());
  return values;
}

Damage ActionEnv::evalDamage(const UnitValues& attacker, const UnitValues& defender) {
  return evalDamage(attacker, defender, _skill->getDamageFactors());
}

Damage ActionEnv::evalDamage(const UnitValues& attacker, const UnitValues& defender,
                             BattleSkill::DamageFactors factors) {
  const SkillKind kind = _skill->getKind();
  auto rate = [](const UnitValues& unit, const UnitValues& opponent, Attribute attribute, Attribute against) {
    return rateAgainst(*opponent.unit, unit.attributes, unit.hasCoAttributes, attribute, against);
  };
  // The attributes for single skill kinds lie in the order of the kinds, so the distance from
  // kUniqueSkill is the offset from `first`. Kinds outside the range get 0.
  auto forSkill = [kind](const UnitValues& unit, Attribute first) {
    return kind >= kUniqueSkill && kind <= kCard3Skill ? unit.attributes[first + static_cast<int>(kind) - kUniqueSkill]
                                                       : 0;
  };

  const double atkrate = rate(attacker, defender, kAttrAtkrate, kAttrCoAtkrate);
  const double defrate = rate(defender, attacker, kAttrDefrate, kAttrCoDefrate);
  // Neither value can fall below 0, however strong the weakening is.
  const double atk = std::max(attacker[kAttrAtk] * (1 + atkrate) * (1 - defender[kAttrAtkweaken]), 0.0);
  const double def = std::max(defender[kAttrDef] * (1 + defrate) * (1 - attacker[kAttrDefweaken]), 0.0);

  Damage damage;
  // With k1 = k2 = 1, k3 = 0 and no skill bonus, atk 300 against def 100 gives 300 * 300 / 400 =
  // 225. The test prevents 0 / 0 when both are 0, and it also withholds k3 and the flat bonus from
  // an attacker without attack.
  if (atk > 0)
    damage.val = factors.k1 * factors.k2 * atk * atk / (atk + def) + factors.k3 + forSkill(attacker, kAttrSkillhurtval);
  // Protection can't take off more than nine tenths: a hurt rate of 0.2 against 1.5 would give
  // -0.3 and is raised to 0.1. The skill's own rates below have a separate floor.
  damage.val *= std::max(0.1, 1 + rate(attacker, defender, kAttrHurtrate, kAttrCoHurtrate) -
                                  rate(defender, attacker, kAttrUnhurtrate, kAttrCoUnhurtrate));
  damage.val *= std::max(0.1, 1 + forSkill(attacker, kAttrSkillhurt) - forSkill(defender, kAttrSkillunhurt));
  damage.val *= 1 + _context->coreBattleLogic->getComboHurtRate(attacker.unit->getSide());
  // Both conditions use the health ratios of the snapshots: the first looks at a weak defender,
  // the second at the attacker's own low health. Both can apply to the same hit.
  if (defender.hpRatio < attacker[kAttrSlaythreshold]) damage.val *= 1 + attacker[kAttrSlayfactor];
  if (attacker.hpRatio < attacker[kAttrFatalthreshold]) damage.val *= 1 + attacker[kAttrFatalfactor];

  // Both numbers are always drawn, so that an attribute never changes the random numbers that follow.
  const double critical = _context->random.random(), blocked = _context->random.random();
  damage.crit = critical < rate(attacker, defender, kAttrCritrate, kAttrCoCritrate) -
                               rate(defender, attacker, kAttrUncritrate, kAttrCoUncritrate);
  damage.block = blocked < rate(defender, attacker, kAttrBlockrate, kAttrCoBlockrate) -
                               rate(attacker, defender, kAttrUnblockrate, kAttrCoUnblockrate);
  // A hit can be critical and blocked at once. Without strength attributes 225 then becomes 225 *
  // 1.5 * 0.5 = 168.75.
  if (damage.crit) damage.val *= 1.5 + rate(attacker, defender, kAttrCritstrg, kAttrCoCritstrg);
  if (damage.block) damage.val *= std::max(0.1, 0.5 - rate(defender, attacker, kAttrBlockstrg, kAttrCoBlockstrg));
  return damage;
}

SkillHurts ActionEnv::applyHPDamage(BattleFighter& unit, Damage damage, double lowerLimit, bool ignoresShield) {
  // A delayed hit may land after its target has lost its cell; it then does nothing and isn't
  // added to the sums.
  if (!unit.getCell()) return {};
  // Has to be read before the damage, which may be what kills the unit. A killing hit thus still
  // causes reflection and absorption, while a hit on a unit already dying doesn't.
  const bool wasAlive = !unit.isDying();
  BattleFighter* attacker = _owner->asFighter();
  const HurtRecord hurt = dealDamage(unit, damage, lowerLimit, ignoresShield);
  // Both effects need an acting fighter and skip harm to oneself. They are based on the raw
  // damage, not on the effective part that is returned.
  if (wasAlive && attacker && attacker != &unit) {
    _context->healthSystem->performReflection(*attacker, unit, static_cast<double>(hurt.raw), _id);
    _context->healthSystem->performAbsorption(*attacker, unit, static_cast<double>(hurt.raw), _id);
  }
  return {hurt.deadly, static_cast<double>(hurt.eft), hurt.crit};
}

// Unlike applyHPDamage() this spares units that are already dying, is allowed to kill, and sets
// off neither reflection nor absorption.
SkillHurts ActionEnv::applyFinishingBlow(BattleFighter& unit, double value) {
  if (!unit.getCell() || unit.isDying()) return {};
  const HurtRecord hurt = dealDamage(unit, {value}, HealthSystem::kMayKill, false);
  return {hurt.deadly, static_cast<double>(hurt.eft), hurt.crit};
}

HurtRecord ActionEnv::dealDamage(BattleFighter& unit, Damage damage, double lowerLimit, bool ignoresShield) {
  const HurtRecord hurt = _context->healthSystem->performHealthDamage(
      _owner->asFighter(), unit, {damage.val, damage.crit, damage.block, lowerLimit, ignoresShield, {}}, _id);
  addHurt(unit, hurt);
  return hurt;
}

// Keeps one entry for each unit: amounts add up and flags stay set once a hit has set them. Hits
// of 100 and 50, the second critical, leave `eft` 150 and `crit` true.
void ActionEnv::addHurt(BattleFighter& unit, const HurtRecord& hurt) {
  UnitHurts* sum = std::find_if(_hurts.begin(), _hurts.end(), [&](const UnitHurts& h) { return h.unit == &unit; });
  if (sum == _hurts.end()) sum = &_hurts.push_back({&unit, 0, 0, false, false});
  sum->deadly += hurt.deadly;
  sum->eft += static_cast<double>(hurt.eft);
  sum->crit |= hurt.crit;
  sum->survived |= hurt.survived;
}

void ActionEnv::applyHPMultiDamage(BattleFighter& unit, Damage damage, std::initializer_list<Hit> hits,
                                   double lowerLimit, bool ignoresShield) {
  // Shares aren't scaled to add up to 1: 200 with shares 0.3 and 0.7 makes hits of 60 and 140, and
  // larger shares deal more in total.
  for (const Hit& hit : hits) {
    const Damage part = damage * hit.share;
    if (hit.ms <= 0)
      applyHPDamage(unit, part, lowerLimit, ignoresShield);
    else
      delayCall(hit.ms, [&unit, part, lowerLimit, ignoresShield](ActionEnv& env) {
        env.applyHPDamage(unit, part, lowerLimit, ignoresShield);
      });
  }
}

// The flat `kAttrCureval` is added after the rate and isn't scaled by it. With k1 0.5, attack 400,
// k2 20, a rate of 0.1 and a flat 30 this is 220 * 1.1 + 30 = 272.
double ActionEnv::evalRecovery(const UnitValues& healer, const UnitValues& healee, double k1, double k2) const {
  return (k1 * healer[kAttrAtk] + k2) * (1 + healee[kAttrBecuredrate]) + healee[kAttrCureval];
}

// The healer is null when the owner isn't a fighter; applyHPHeal() names one explicitly instead.
void ActionEnv::applyHPRecovery(BattleFighter& unit, double recovery) {
  if (unit.getCell()) _context->healthSystem->performHealthRecovery(_owner->asFighter(), unit, recovery, false, _id);
}

void ActionEnv::applyHPMultiRecovery(BattleFighter& unit, double recovery, std::initializer_list<Hit> parts) {
  for (const Hit& hit : parts) {
    const double part = recovery * hit.share;
    if (hit.ms <= 0)
      applyHPRecovery(unit, part);
    else
      delayCall(hit.ms, [&unit, part](ActionEnv& env) { env.applyHPRecovery(unit, part); });
  }
}

void ActionEnv::applyHPHeal(BattleFighter& healer, BattleFighter& unit, double recovery) {
  if (unit.getCell()) _context->healthSystem->performHealthRecovery(&healer, unit, recovery, false, _id);
}

// Covers only what has landed so far; hits still waiting in the run's delayed calls are missing.
SkillHurts ActionEnv::sumSkillHurts(const ActionEnv& run, Side side) {
  SkillHurts sum;
  for (const UnitHurts& hurts : run._hurts) {
    if (hurts.unit->getSide() != side) continue;
    sum.deadly += hurts.deadly;
    sum.eft += hurts.eft;
    sum.crit |= hurts.crit;
  }
  return sum;
}

// Draws even for a chance of 0 or 1, so the chance doesn't shift the later random numbers. A
// watcher that makes chances certain turns a failed test into a success, but not for a chance of
// 0.
bool ActionEnv::probTest(double chance) {
  if (_context->random.random() < chance) return true;
  return _context->skillWatcher && chance > 0 && _context->skillWatcher->areChancesCertain();
}

// Reads the units' present attributes, not snapshots. Base 0.5 with rate 0.2 against resistance
// 0.4 gives 0.4, and `extra` is added untouched. Resistance can bring the first part down to 0 but
// not below.
double ActionEnv::evalProbValue1(const BattleFighter& actor, const BattleFighter& unit, double base,
                                 double extra) const {
  auto rate = [](const BattleFighter& one, const BattleFighter& other, Attribute attribute, Attribute against) {
    const FightAttributes& attributes = one.getAttributes();
    return rateAgainst(other, attributes.getValues(), attributes.hasCoAttributes(), attribute, against);
  };
  const double own = rate(actor, unit, kAttrEffectrate, kAttrCoEffectrate);
  const double resistance = rate(unit, actor, kAttrUneffectrate, kAttrCoUneffectrate);
  return base * std::max(0.0, 1 + own - resistance) + extra;
}

// Leaves out the target's resistance and the co-attributes, so the second unit has no influence.
double ActionEnv::evalProbValue2(const BattleFighter& actor, const BattleFighter&, double base) const {
  return base * (1 + actor.getAttributes()[kAttrEffectrate]);
}

// ---- rage and energy

void ActionEnv::applyRP(BattleFighter& unit, double points) {
  _context->rageSystem->performRecovery(unit, points, _id);
}
void ActionEnv::applyRPDown(BattleFighter& unit, double points) {
  _context->rageSystem->performDamage(unit, points, _id);
}
double ActionEnv::evalRPDamage(const UnitValues& attacker, double base) const {
  return base * (1 + attacker[kAttrEffectstrg]);
}
double ActionEnv::evalRPRecovery(const UnitValues& healee, double base) const {
  return base * (1 + healee[kAttrRprecvrate]);
}

double ActionEnv::getEnergy(const BattlePlayer& player) const { return player.getEnergy(); }
void ActionEnv::increaseEnergy(BattlePlayer& player, double energy) { player.changeEnergy(energy); }
void ActionEnv::decreaseEnergy(BattlePlayer& player, double energy) { player.changeEnergy(-energy); }
void ActionEnv::delayIncreaseEnergy(int ms, BattlePlayer& player, double energy) {
  delayCall(ms, [&player, energy](ActionEnv& env) { env.increaseEnergy(player, energy); });
}

// ---- buffs

BuffObject* ActionEnv::applyBuff(BattleEntity& target, const BuffConfig& config) {
  // Only fighters are tested for reach; players and other entities pass. Callers must expect null
  // when a fighter can't be reached.
  const BattleFighter* unit = target.asFighter();
  if (unit && !unit->isReachable()) return nullptr;
  return _context->buffSystem->applyBuffOnTarget(target, config, _owner, _id);
}

int ActionEnv::dispelBuff(BattleEntity& target, const BuffFilter& filter, Name display) {
  const BattleFighter* unit = target.asFighter();
  return unit && !unit->isReachable() ? 0 : _context->buffSystem->dispelBuffsOnTarget(target, filter, display, _id);
}

int ActionEnv::dispelBuff(BattleEntity& target, const BuffFilter& filter, int atMost, Name display) {
  const BattleFighter* unit = target.asFighter();
  return unit && !unit->isReachable()
             ? 0
             : _context->buffSystem->dispelSomeBuffsOnTarget(target, filter, atMost, display, _id);
}

int ActionEnv::resetBuffsTiming(BattleEntity& target, const BuffFilter& filter) {
  return _context->buffSystem->resetBuffsTiming(target, filter);
}

void ActionEnv::applyOverLord(const UnitValues& attacker, BattleFighter& unit) {
  const int stacks = countBuffs(unit, "OSKE");
  if (stacks >= 8) return;
  // The name follows the count before this stack is added: stacks 1 to 3 are OverLord, 4 to 7
  // DoubleOverLord, and the eighth is TripleOverLord.
  const Name display = stacks < 3 ? Name("OverLord") : stacks < 7 ? Name("DoubleOverLord") : Name("TripleOverLord");
  applyBuff(unit, {.display = display,
                   .group = "OSKE",
                   .limit = 8,
                   .tags = {"BUFF", "ATKUP", "OSKE"},
                   .effects = {raises(kAttrCritrate, 0.06 * (1 + attacker[kAttrEffectstrg]))}});
}

void ActionEnv::applyRandDebuff(BattleFighter& unit) {
  constexpr Attribute kLowered[] = {kAttrAtkrate, kAttrDefrate, kAttrHurtrate};
  // random(3) gives 1 to 3, hence the - 1. The draw comes before applyBuff() tests the reach, so
  // it is used up even when no buff results.
  const Attribute attribute = kLowered[random(3) - 1];
  applyBuff(unit, {.times = endRounds(2), .tags = {"DEBUFF"}, .effects = {lowers(attribute, 0.15)}});
}

// ---- state of units, cards

void ActionEnv::transfigure(BattleFighter& unit, Name figureState, const Value& figure) {
  // The change comes first in the condition, so it happens without a recorder too. The description
  // is taken afterwards and thus shows the new form.
  if (!unit.transfigure(figureState, figure) || !_context->recorder) return;
  TransfigureRecord record;
  record.act = _id;
  // Assigns only the base part of the record, so `act` stays as set above.
  static_cast<UnitDescription&>(record) = unit.describe();
  _context->recorder.record(unit, std::move(record));
}

void ActionEnv::setSect(BattleFighter& unit, Name sect) { unit.setSect(sect); }
void ActionEnv::flee(int ms) { _context->formationSystem->flee(actor(), ms, _id); }

// Null means that the unit's window holds no card with this id, so test the result before passing
// it to renewSkillCard().
const SkillCard* ActionEnv::getSkillCardPrototype(const BattleFighter& unit, Name cardId) const {
  for (const SkillCard& card : unit.getCardWindow().getAllCards())
    if (card.getId() == cardId) return &card;
  return nullptr;
}

// The renewal draws on the battle's random numbers, and the changes are recorded only after it is
// done.
void ActionEnv::renewSkillCard(BattleFighter& unit, const SkillCard& prototype) {
  unit.getCardWindow().renew(prototype, _context->random);
  unit.getOwner().recordCardChanges(unit);
}

void ActionEnv::offsetComboHurt(double rate) { _context->coreBattleLogic->offsetComboHurtRate(rate); }

ActionEnv::DelayedCall& ActionEnv::addCall(int ms) {
  DelayedCall& call = _context->skillSystem->getSkillExecutor().newCall();
  // A negative delay counts as 0, so a call can't become due in the past.
  call.due = _now + std::max(ms, 0);
  DelayedCall** place = &_calls;
  while (*place && (*place)->due <= call.due) place = &(*place)->next;
  call.next = *place;
  *place = &call;
  return call;
}

// ---- for the battle scene alone

bool ActionEnv::isRecording() const { return static_cast<bool>(_context->recorder); }

// Side A lies in zone -1 and side B in zone 1, with the row as depth and the column as the last
// coordinate.
BattlePos ActionEnv::unitPos(const BattleFighter& unit) const {
  return {unit.getSide() == kBattleSideA ? -1.0 : 1.0, static_cast<double>(unit.getRow()),
          static_cast<double>(unit.getColumn())};
}

// A given zone is negated. With zone 0 the sign of `x` picks the half and its size is the depth: x
// = -2 lands in zone 1 at depth 2, and x = 2 in zone -1 at depth 2.
BattlePos ActionEnv::fixedPos(double zone, double x, double y) const {
  if (zone != 0) return {-zone, x, y};
  if (x == 0) return {0, 0, y};
  return x < 0 ? BattlePos{1, -x, y} : BattlePos{-1, x, y};
}

// The record goes to the owner's timeline, not the unit's; the unit is only named by its id.
void ActionEnv::assignRoles(const BattleFighter& unit, Name role) {
  if (!isRecording()) return;
  AddRoleRecord record;
  static_cast<RoleRecord&>(record) = {_id, unit.getId(), std::string(role.text())};
  _context->recorder.record(*_owner, std::move(record));
}
void ActionEnv::assignRoles(Units units, Name role) {
  if (!isRecording()) return;
  for (const BattleFighter& unit : units) assignRoles(unit, role);
}
void ActionEnv::unassignRoles(const BattleFighter& unit, Name role) {
  if (!isRecording()) return;
  DelRoleRecord record;
  static_cast<RoleRecord&>(record) = {_id, unit.getId(), std::string(role.text())};
  _context->recorder.record(*_owner, std::move(record));
}

// Depth 0 means the middle between the sides; other depths lie in the enemy's half. For side A and
// depth 3 the position is {1, 3, 2}, in the middle column.
void ActionEnv::assignRolesAll(double depth, const char* clip) {
  if (!isRecording()) return;
  assignRoles(enemyUnits(), "target");
  const double enemyZone = getSide() == kBattleSideA ? 1 : -1;
  performSkill(depth == 0 ? BattlePos{0, 0, 2} : BattlePos{enemyZone, depth, 2}, clip);
}

void ActionEnv::perform(BattleFighter& unit, Animation animation) {
  if (isRecording()) _context->recorder.record(unit, PerformRecord{_id, std::move(animation)});
}

// The animation builders return nothing when the battle isn't recorded, so steps can nest them
// without testing first. A negative `ms` here means the skill's runtime.
Animation ActionEnv::createSkillAnimation(BattlePos position, const char* clip, int ms) const {
  if (!isRecording()) return {};
  return sequence({moveTo(position, ms < 0 ? runtime() : ms), animation(clip)});
}

Animation ActionEnv::animation(const char* clip, int ms, int startFrame, int loops) const {
  if (!isRecording()) return {};
  Value node = Value::map({{"type", "anim"}, {"name", clip}});
  // Only values that differ from the defaults are written: a duration from 0 up, a start frame
  // other than 0 and a loop count other than 1.
  if (ms >= 0) node.set("dur", ms);
  if (startFrame) node.set("start", startFrame);
  if (loops != 1) node.set("loop", loops);
  return node;
}

Animation ActionEnv::moveTo(BattlePos position, int ms, Animation onTheWay) const {
  if (!isRecording()) return {};
  Value node =
      Value::map({{"type", "move"}, {"dst", Value::list({position.zone, position.x, position.y})}, {"dur", ms}});
  if (!onTheWay.isNothing()) node.set("anim", std::move(onTheWay));
  return node;
}

Animation ActionEnv::parallel(std::initializer_list<Animation> animations) const {
  if (!isRecording()) return {};
  return Value::map({{"type", "parallel_seq"}, {"subActions", Value::list(animations)}});
}
Animation ActionEnv::sequence(std::initializer_list<Animation> animations) const {
  if (!isRecording()) return {};
  return Value::map({{"type", "seq"}, {"subActions", Value::list(animations)}});
}
Animation ActionEnv::delayAnimation(int ms, Animation animation) const {
  if (!isRecording()) return {};
  return Value::map({{"type", "delay"}, {"delay", ms}, {"action", std::move(animation)}});
}

// Each line is a pair of text key and duration, so the text itself isn't part of the record.
void ActionEnv::speak(const BattleFighter& unit, std::initializer_list<Bubble> bubbles, int delay) {
  if (!isRecording()) return;
  SpeakRecord record{_id, Value::list(), delay};
  for (const Bubble& bubble : bubbles) record.lines.add(Value::list({bubble.textKey, bubble.ms}));
  _context->recorder.record(unit, std::move(record));
}

void ActionEnv::playVFX(const BattleFighter& unit, const char* anim, const BattlePlayer& receiver) {
  if (isRecording()) _context->recorder.record(unit, PlayVFXRecord{_id, anim, receiver.getId()});
}

void ActionEnv::flame(const BattleFighter& unit, const char* color, int ms) {
  if (isRecording()) _context->recorder.record(unit, FlameRecord{_id, color, ms});
}

// Goes to the owner's timeline, so it works for a player's skill as well, where actor() would
// throw.
void ActionEnv::applyGrabEffect() {
  if (isRecording()) _context->recorder.record(*_owner, GrabRecord{_id});
}
