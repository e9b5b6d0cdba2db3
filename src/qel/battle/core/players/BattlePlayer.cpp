#include "qel/battle/core/players/BattlePlayer.h"

#include <algorithm>

#include "qel/battle/core/field/BattleFighter.h"
#include "qel/battle/core/logic/CommonBattleLogic.h"

BattlePlayer::BattlePlayer(std::shared_ptr<const PlayerData> data, Side side, BattleContext& context)
    : BattleEntity(kPlayer, data->id),
      _data(std::move(data)),
      _side(side),
      _context(context),
      _refreshChances(_data->forceRefreshChances) {
  _energy.initWithData(_data->energy);
}

BattlePlayer::~BattlePlayer() = default;

// ---- fighters

Units BattlePlayer::getFightersInCellsOrder() const { return {_context.field, _context.field.getUnits(_side)}; }

BattleFighter* BattlePlayer::getFighterById(Name id) const {
  for (const auto& fighter : _fighters)
    if (fighter->getName() == id) return fighter.get();
  return nullptr;
}

BattleFighter& BattlePlayer::addFighter(const FighterData& data) {
  return *_fighters.emplace_back(std::make_unique<BattleFighter>(data, *this, _context.library));
}

BattleFighter* BattlePlayer::confirmPrimaryTarget(int cellNo, BattleFighter* target) {
  _targetCellNo = cellNo;
  if (target != _target) {
    _target = target;
    if (_context.recorder) _context.recorder.record(*this, TrgtRecord{target ? target->getId() : ""});
  }
  return target;
}

// ---- energy

double BattlePlayer::getEnergy() const { return _energy.getEnergy(_context.coreBattleLogic->getLogicTime()); }

void BattlePlayer::changeEnergy(double amount) {
  _energy.change(amount, _context.coreBattleLogic->getLogicTime());
  recordEnergyStatus();
}

void BattlePlayer::resetEnergy(double energy) {
  _energy.setEnergy(energy, _context.coreBattleLogic->getLogicTime());
  recordEnergyStatus();
}

void BattlePlayer::setEnergyReservoirState(EnergyReservoir::State state) {
  _energy.setState(state, _context.coreBattleLogic->getLogicTime());
  recordEnergyStatus();
}

void BattlePlayer::gainEnergyFromRival() {
  const double gain = _energy.calcRivalGain();
  if (gain > 0) changeEnergy(gain);
}

void BattlePlayer::recordEnergyStatus() {
  if (!_context.recorder) return;
  SynERecord record{getEnergy(), {}, _energy.getSpeed() == 0};
  if (!record.isPaused) record.speed = _energy.getSpeed();
  _context.recorder.record(*this, std::move(record));
}

// ---- cards

bool BattlePlayer::refreshAllSkillCards() {
  if (!_isRefreshingEnabled) return false;
  int alive = 0;
  for (const BattleFighter& fighter : getFightersInCellsOrder()) alive += !fighter.isDying();
  if (alive == 0) return false;
  const int size = std::clamp(kVisibleCards / alive, 1, 3);
  bool hasChanged = false;
  for (BattleFighter& fighter : getFightersInCellsOrder()) {
    if (fighter.isDying()) continue;
    hasChanged |= fighter.getCardWindow().refresh(size, _context.random);
    recordCardChanges(fighter);
  }
  return hasChanged;
}

void BattlePlayer::recordCardChanges(BattleFighter& fighter) {
  SkillCardWindow& window = fighter.getCardWindow();
  const uint32_t changes = window.takeChanges();
  if (!changes || !_context.recorder) return;
  FillSCardRecord record;
  record.size = window.getMaxIndex();
  for (int index = 1; index <= window.getMaxIndex(); ++index) {
    if (!(changes >> (index - 1) & 1)) continue;
    FillSCardRecord::Slot slot{index, {}};
    if (const SkillCard* card = window.getCard(index)) {
      slot.card = SkillCardInfo{std::string(card->getId().text()),
                                fighter.getFigure().model,
                                fighter.getId(),
                                card->getPrimeCost(),
                                getActualCost(fighter, *card),
                                std::string(card->data->feature.text())};
    }
    record.cards.push_back(std::move(slot));
  }
  _context.recorder.record(fighter, std::move(record));
}

void BattlePlayer::setCardStatus(BattleFighter& fighter, int index, CardStatus status) {
  const SkillCard* card = fighter.getCardWindow().getCard(index);
  if (!card) return;
  fighter.getCardWindow().setStatus(index, status);
  if (_context.recorder)
    _context.recorder.record(fighter,
                             SCardStatRecord{index, std::string(card->getId().text()), std::string(nameOf(status))});
}

int BattlePlayer::getActualCost(const BattleFighter& fighter, const SkillCard& card) const {
  return card.getPrimeCost() + (fighter.getStatus().hasStatus(kBENumbed) ? 1000 : 0);
}

Name BattlePlayer::checkCard(const BattleFighter& fighter, int index) const {
  const SkillCard* card = fighter.getCardWindow().getCard(index);
  if (!card || card->status != CardStatus::kCSNormal) return "CardGone";
  const StatusComponent& status = fighter.getStatus();
  if (fighter.isDying() || !fighter.getCell() || status.hasStatus(kBEDazed) || status.hasStatus(kBEFrozen) ||
      fighter.getCardWindow().isSealed(*card))
    return "ActorInBadState";
  if (!card->skill->getEntryAction(fighter.getFigureState())) return "NoSkill";
  return energyIsEnough(getActualCost(fighter, *card)) ? Name() : Name("EnergyNotEnough");
}

void BattlePlayer::useRefreshChance() {
  --_refreshChances;
  if (_context.recorder) _context.recorder.record(*this, UpdateRefreshChancesRecord{_refreshChances});
}

// ---- combo cool-down

void BattlePlayer::restartComboCD() {
  if (_data->comboCD <= 0) return;
  _isInComboCD = true;
  _comboCDEnd = _context.coreBattleLogic->getLogicTime() + _data->comboCD;
  if (_context.recorder) _context.recorder.record(*this, StartComboCDRecord());
}

void BattlePlayer::update(int64_t logicTime) {
  _heroCards.update(logicTime);
  if (!_isInComboCD || logicTime < _comboCDEnd) return;
  _isInComboCD = false;
  if (_context.recorder) _context.recorder.record(*this, EndComboCDRecord());
}

void BattlePlayer::visitState(StateVisitor& visit) const {
  visit("wave", _wave);
  visit("target", _target ? _target->getCell() : 0);
  visit("targetCell", _targetCellNo);
  _energy.visitState(visit);
  visit("refreshChances", _refreshChances);
  visit("comboCDEnd", _isInComboCD ? _comboCDEnd : 0);
  if (!_data->candidates.empty()) _heroCards.visitState(visit);
}
