/*
 * Builds a fighter from its data and keeps what is derived from it up to date. The constructor
 * fills the components, takes the first figure and then adds the skills. Later changes of figure,
 * school or cell all end in refreshCoTags, which makes the mask of kinds anew. Revival runs in
 * three stages: chances add to a pool of health, prepareForReviving copies the pool, and revive
 * spends the copy.
 */
#include "qel/battle/core/field/BattleFighter.h"

#include <algorithm>

#include "foundation/Floor.h"
#include "qel/battle/core/players/BattlePlayer.h"
#include "qel/battle/core/records/BattleRecords.h"

namespace {

constexpr Name kInitialFigure = "INITIAL";

// The cost decides the slot: 2000 gives kCard2Skill. A cost such as 1500 gives kNoSkillKind, so
// the card is still added but can't be found by kind.
SkillKind cardKindOf(int cost) {
  if (cost == 1000) return kCard1Skill;
  if (cost == 2000) return kCard2Skill;
  return cost == 3000 ? kCard3Skill : kNoSkillKind;
}

bool isSectTag(Name tag) { return tag.text().starts_with("SECT"); }

}  // namespace

BattleFighter::BattleFighter(const FighterData& data, BattlePlayer& owner, const SkillLibrary& library)
    : BattleEntity(kFighter, data.id),
      _data(data),
      _owner(owner),
      _side(owner.getSide()),
      _breakEnergyCost(data.breakCost) {
  _attributes.setup(data.attributes, data.hpMax);
  _health.setup(data.hp, data.hpMax);
  _rage.setup(data.rp, data.rpMax, data.rageRate, data.rageRules);
  // The fighter has no cell yet, so the mask gets neither a front nor a back bit until setCell
  // runs.
  takeFigure(data);

  const SkillsData& skills = data.skills;
  // Pointers to the skills are kept, so the list must not move.
  _skills.reserve(3 + skills.cards.size() + skills.passive.size());
  if (skills.regular) addSkill(*skills.regular, kRegularSkill, library);
  if (skills.debut) addSkill(*skills.debut, kDebutSkill, library);
  if (skills.unique) addSkill(*skills.unique, kUniqueSkill, library);
  setupCards(library);
  for (const SkillData& passive : skills.passive) addSkill(passive, kPassiveSkill, library);
}

BattleSkill& BattleFighter::addSkill(const SkillData& data, SkillKind kind, const SkillLibrary& library) {
  BattleSkill& skill = _skills.emplace_back(data, kind, *this, library);
  // Passive skills are only in the list. If two skills share a kind, such as two cards that cost
  // 1000, the later one takes the slot.
  if (kind != kNoSkillKind && kind != kPassiveSkill) _activeSkills[kind] = &skill;
  return skill;
}

// Sorts pointers, as the data is const. Costs 3000, 1000, 2000 become 1000, 3000, 2000 after the
// first round and 1000, 2000, 3000 after the second.
void BattleFighter::setupCards(const SkillLibrary& library) {
  FixedList<const SkillData*, SkillCardWindow::kMostCards> cards;
  for (const SkillData& card : _data.skills.cards) cards.push_back(&card);
  // Cards of one cost stay in the order of the data.
  for (int i = 1; i < cards.size(); ++i)
    for (int k = i; k > 0 && cards[k]->cost < cards[k - 1]->cost; --k) std::swap(cards[k], cards[k - 1]);
  for (const SkillData* card : cards) _cardWindow.addCard({card, &addSkill(*card, cardKindOf(card->cost), library)});
}

void BattleFighter::setCell(int cellNo) {
  _cell = cellNo;
  // Cell 0 means off the field. The last real cell is kept, so row and column can still be asked
  // for.
  if (cellNo) _lastCell = cellNo;
  refreshCoTags();
}

void BattleFighter::refreshCoTags() {
  // The mask starts afresh, so no bit of an earlier figure, school or cell stays behind.
  _coTags = 1u << (isFemale() ? kCoFEMALE : kCoMALE);
  auto add = [&](CoTag tag) {
    if (tag != kNoCoTag) _coTags |= 1u << tag;
  };
  add(coTagOf(getTrait()));
  if (_cell) add(getRow() == 1 ? kCoFRONT : kCoBACK);
  // Only the first speciality and the first school among the tags count.
  auto addFirst = [&](CoTag from, CoTag to) {
    // Relies on the values of CoTag: all kinds of one group must lie between from and to.
    for (Name tag : _tags) {
      const CoTag coTag = coTagOf(tag);
      if (coTag >= from && coTag <= to) return add(coTag);
    }
  };
  addFirst(kCoSOCIAL, kCoNATURE);
  addFirst(kCoSECT1, kCoSECT8);
}

// With the tags A and SECT1, setting SECT2 leaves A and SECT2. This lasts until the next change of
// figure, because takeFigure loads school and tags again.
void BattleFighter::setSect(Name sect) {
  FighterTags tags;
  for (Name tag : _tags)
    if (!isSectTag(tag)) tags.add(tag);
  tags.add(sect);
  _tags = tags;
  _sect = sect;
  refreshCoTags();
}

const BattleSkillAction* BattleFighter::getActiveSkillAction(SkillKind kind) const {
  const BattleSkill* skill = _activeSkills[kind];
  return skill ? skill->getEntryAction(_figureState) : nullptr;
}

Name BattleFighter::checkRegularAction() const {
  if (!getActiveSkillAction(kRegularSkill)) return "NoSkill";
  if (_status.hasStatus(kBEDazed) || _status.hasStatus(kBEFrozen)) return "ActorInBadState";
  return {};
}

// Unlike the regular action, this one is also stopped by kBESilent. Rage is tested last, so a
// dazed fighter without full rage reports "ActorInBadState".
Name BattleFighter::checkUniqueSkill() const {
  if (!getActiveSkillAction(kUniqueSkill)) return "NoSkill";
  if (_status.hasStatus(kBEDazed) || _status.hasStatus(kBEFrozen) || _status.hasStatus(kBESilent))
    return "ActorInBadState";
  return _rage.isFull() ? Name() : Name("RPNotEnough");
}

int BattleFighter::getBreakEnergyCost() { return static_cast<int>(tolerantFloor(_breakEnergyCost.value())); }

// Keeps only the address, so the figure must live as long as it is in use. It is either _data or
// the one that _otherFigure owns.
void BattleFighter::takeFigure(const Figure& figure) {
  _figure = &figure;
  _sect = figure.sect;
  _tags = {};
  for (Name tag : figure.tags) _tags.add(tag);
  refreshCoTags();
}

bool BattleFighter::transfigure(Name figureState, const Value& figure) {
  if (figureState == _figureState) return false;
  if (figureState == kInitialFigure) {
    // Point _figure back at _data before the other figure is freed.
    takeFigure(_data);
    _otherFigure.reset();
  } else {
    if (!figure.isMap()) return false;
    // The copy starts from _data and not from the present figure, so nothing of an earlier
    // transfiguration is carried over.
    auto other = std::make_unique<Figure>(_data);
    fields::readFields(figure, *other);
    takeFigure(*other);
    // Moving the pointer leaves the figure at its address, so _figure stays valid. The figure that
    // was held before is freed here, when nothing points to it any more.
    _otherFigure = std::move(other);
  }
  _figureState = figureState;
  return true;
}

// Negative amounts count as 0 here and in decRevivalChance, so the same arguments take back what
// they added.
void BattleFighter::incRevivalChance(double hp, double hpRatio) {
  ++_revivalChances;
  _revivalHp += std::max(hp, 0.0);
  _revivalHpRatio += std::max(hpRatio, 0.0);
}

void BattleFighter::decRevivalChance(double hp, double hpRatio) {
  if (_revivalChances == 0) return;
  --_revivalChances;
  _revivalHp -= std::max(hp, 0.0);
  _revivalHpRatio -= std::max(hpRatio, 0.0);
}

// A negative limit means no limit. With a limit of 1, a fighter that has been revived once stays
// dead.
bool BattleFighter::willRevive(int maxRevivalTimes) const {
  return _revivalChances > 0 && (maxRevivalTimes < 0 || _revivedTimes < maxRevivalTimes);
}

// Call this before FormationSystem::excludeDeadFighters, which tells the dead from the reviving by
// _isReviving.
void BattleFighter::prepareForReviving() {
  // The buffs that allow a revival end when the fighter dies, so the health that they give is kept here.
  _isReviving = true;
  _preparedHp = _revivalHp;
  _preparedHpRatio = _revivalHpRatio;
}

void BattleFighter::revive() {
  if (!_isReviving) return;
  _isReviving = false;
  ++_revivedTimes;
  _rage.setRp(0);
  _cardWindow.reset();
  // Adding 0.5 before the floor rounds to the nearest whole number: 100 plus 0.25 of 1003 is
  // 350.75, which gives 351. The result is held between 1 and the maximum, so even a chance
  // without health brings the fighter back.
  const double hp = tolerantFloor(_preparedHp + _preparedHpRatio * _health.getMaxHp() + 0.5);
  _health.setHp(std::max(std::min(hp, _health.getMaxHp()), 1.0));
}

Value BattleFighter::calcDroppingItems() {
  Value items;
  // _droppedItems has 64 bits, so only the first 64 accessories can drop.
  for (size_t i = 0; i < std::min<size_t>(_data.accessories.size(), 64); ++i) {
    const Value& packet = _data.accessories[i];
    // With hpRatio 0.5 and a maximum of 1000, the packet is due at 500 health or less. One heavy
    // blow can make several due at once.
    const bool isDue = packet.has("hpRatio") && packet["hpRatio"].asNumber() * _health.getMaxHp() >= _health.getHp();
    if (!isDue || _droppedItems >> i & 1) continue;
    _droppedItems |= uint64_t{1} << i;
    items.add(packet);
  }
  return items;
}

// Looks come from the present figure, while proto, level and the innerAttr fields come from the
// data and outlast a transfiguration.
UnitDescription BattleFighter::describe() const {
  UnitDescription description;
  description.id = getId();
  description.figure = _figureState.text();
  description.name = _figure->name;
  description.proto = _data.proto.text();
  description.model = _figure->model;
  description.quality = _figure->quality;
  description.rarity = _figure->rarity;
  description.level = _data.level;
  description.star = _figure->star;
  description.innerAttrPage = _data.innerAttrPage;
  description.innerAttrFull = _data.innerAttrFull;
  description.side = _side;
  description.trait = getTrait().text();
  for (Name tag : _tags) description.tags.emplace_back(tag.text());
  description.hp = static_cast<int64_t>(_health.getHp());
  description.hpMax = static_cast<int64_t>(_health.getMaxHp());
  description.rp = _rage.getRp();
  description.rpMax = _rage.getMaxRp();
  // Side A is at -1 and the other side at 1, followed by row and column.
  description.pos = {_side == kBattleSideA ? -1.0 : 1.0, static_cast<double>(getRow()),
                     static_cast<double>(getColumn())};
  description.hasUniqueSkill = getActiveSkillAction(kUniqueSkill) != nullptr;
  return description;
}

void BattleFighter::visitState(StateVisitor& visit) const {
  visit("cell", _cell);
  visit("isVisible", _isVisible);
  visit("figure", _figureState.getHash());
  visit("sect", _sect.getHash());
  _health.visitState(visit);
  _rage.visitState(visit);
  _status.visitState(visit);
  _attributes.visitState(visit);
  _cardWindow.visitState(visit);
  visit("uniqueSkills", _uniqueSkillExecTimes);
  visit("revivalChances", _revivalChances);
  visit("revived", _revivedTimes);
  visit("isReviving", _isReviving);
  visit("droppedItems", _droppedItems);
}
