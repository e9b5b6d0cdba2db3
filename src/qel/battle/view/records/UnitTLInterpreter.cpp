#include "qel/battle/view/records/UnitTLInterpreter.h"

#include "engine/anim/Clip.h"
#include "engine/nodes/Actions.h"
#include "foundation/Log.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/base/text/Strings.h"
#include "qel/battle/view/BattleMainMediator.h"
#include "qel/battle/view/BattleViewContext.h"
#include "qel/battle/view/BattleViewEvents.h"
#include "qel/battle/view/cards/BattleOpLayer.h"
#include "qel/battle/view/field/BattleGroundLayer.h"
#include "qel/battle/view/field/BattleRoleSkillAction.h"
#include "qel/battle/view/field/BattleShow.h"
#include "qel/utils/qelAudio.h"

namespace {

constexpr float kNumberSize = 30;
constexpr Color kGood = Color::hex(0x7cc4ff), kBad = Color::hex(0xff8a7a);

}  // namespace

UnitTLInterpreter::UnitTLInterpreter(BattleViewContext* context)
    : TLInterpreter(context),
      _screen(context->get<BattleMainMediator>()),
      _ground(context->get<BattleGroundLayer>()),
      _opLayer(context->get<BattleOpLayer>()),
      _show(context->get<BattleShow>()) {}

std::span<const TLInterpreter::Handler> UnitTLInterpreter::getHandlers() const {
  using Unit = UnitTLInterpreter;
  static constexpr Handler kHandlers[] = {
      on<&Unit::hurt>(),     on<&Unit::syncRage>(),    on<&Unit::perform>(),        on<&Unit::beginSkill>(),
      on<&Unit::endSkill>(), on<&Unit::addRole>(),     on<&Unit::delRole>(),        on<&Unit::addBuff>(),
      on<&Unit::clrBuff>(),  on<&Unit::clrBuffs>(),    on<&Unit::cure>(),           on<&Unit::absorb>(),
      on<&Unit::reflect>(),  on<&Unit::fillCards>(),   on<&Unit::showCardStatus>(), on<&Unit::enter>(),
      on<&Unit::die>(),      on<&Unit::revive>(),      on<&Unit::leave>(),          on<&Unit::speak>(),
      on<&Unit::playVFX>(),  on<&Unit::burn>(),        on<&Unit::grab>(),           on<&Unit::refresh>(),
      on<&Unit::drop>(),     on<&Unit::transfigure>(),
  };
  return kHandlers;
}

BattleRole* UnitTLInterpreter::findRole(std::string_view event) {
  if (_isGone) return nullptr;
  BattleRole* role = _ground->getRoleObject(getId());
  if (!role && !std::exchange(_isMissed, true))
    logWarning("the records tell \"{}\" of {}, who isn't on the field: passed over", event, getId());
  return role;
}

void UnitTLInterpreter::enter(const NewUnitRecord& record) {
  NewUnitRecord unit = record;
  unit.id = getId();
  BattleRole* role = _ground->addRole(unit);
  if (unit.how == "SUBSTITUTE")
    role->land();
  else if (unit.how != "START")
    role->runIn(0);
  if (role->isMine()) _opLayer->refreshSkillCards(role->getModel(), 0);
  _screen->onRoleEntered(*role);
}

void UnitTLInterpreter::fillCards(const FillSCardRecord& record) {
  BattleRole* role = findRole(record.kEvent);
  if (role && role->isMine()) _opLayer->fillSkillCards(role->getModel(), record);
}

void UnitTLInterpreter::showCardStatus(const SCardStatRecord& record) {
  BattleRole* role = findRole(record.kEvent);
  if (role && role->isMine()) _opLayer->setSkillCardStatus(getId(), record);
}

void UnitTLInterpreter::beginSkill(const BeginSkillRecord& record) {
  BattleRole* role = findRole(record.kEvent);
  if (!role) return;
  auto action = make<BattleRoleSkillAction>(record.act);
  action->state = BattleRoleSkillState::Perform;
  action->skillType = record.type;
  action->skillId = record.skill;
  action->actionName = record.action;
  action->actorId = getId();
  getContext().addSkillAction(record.act, action);
  _show->beginSkill(*role, record);
}

void UnitTLInterpreter::endSkill(const EndSkillRecord& record) {
  for (const auto& [id, role] : _ground->getRoles()) role->endSkill(record.act);
  _show->endSkill(record.act);
  getContext().delSkillAction(record.act);
}

void UnitTLInterpreter::addRole(const AddRoleRecord& record) {
  BattleRoleSkillAction* action = getContext().getSkillAction(record.act);
  BattleRole* target = _ground->getRoleObject(record.unit);
  if (!action || !target) return;
  const bool isNew = !action->getTargets().count(record.unit);
  action->addFlagForRole(record.unit, record.role);
  BattleRole* actor = _ground->getRoleObject(getId());
  if (isNew && actor && actor->isMine() != target->isMine()) target->activateNums(record.act);
}

void UnitTLInterpreter::delRole(const DelRoleRecord& record) {
  BattleRoleSkillAction* action = getContext().getSkillAction(record.act);
  if (!action) return;
  action->delFlagForRole(record.unit, record.role);
  BattleRole* target = _ground->getRoleObject(record.unit);
  if (target && !action->getTargets().count(record.unit)) target->subActivateNums(record.act);
}

void UnitTLInterpreter::perform(const PerformRecord& record) {
  if (BattleRole* role = findRole(record.kEvent)) role->perform(record.act, record.anim);
}

void UnitTLInterpreter::speak(const SpeakRecord& record) {
  if (BattleRole* role = findRole(record.kEvent)) _ground->getTalk().add(*role, record.lines, record.delay / 1000.0);
}

void UnitTLInterpreter::playVFX(const PlayVFXRecord& record) {
  if (BattleRole* role = findRole(record.kEvent)) _show->playEnergyVFX(*role, record);
}

void UnitTLInterpreter::burn(const FlameRecord& record) {
  BattleRole* role = findRole(record.kEvent);
  if (!role) return;
  Ref<Clip> flame = Clip::create(record.color == "pale" ? "palefire_fight" : "burn_fight", kBattleClips);
  flame->setScale(0.8f);
  if (record.color == "yellow") flame->setColorTransform({1, 1, 0.4f, 1});
  flame->setPosition(0, 36);
  role->getView()->addChild(flame, 1);
  flame->runAction(
      getContext().pace(act::sequence({act::delay(static_cast<float>(record.dur) / 1000), act::removeSelf()})));
}

void UnitTLInterpreter::grab(const GrabRecord& record) {
  BattleRoleSkillAction* action = getContext().getSkillAction(record.act);
  if (!action) return;
  for (const auto& [roleId, flags] : action->getTargets())
    if (BattleRole* target = _ground->getRoleObject(roleId)) target->showHurt(true);
  _ground->jolt(5);
}

void UnitTLInterpreter::hurt(const HurtRecord& record) {
  BattleRole* role = findRole(record.kEvent);
  if (!role) return;
  BattleRoleModel& model = role->getModel();
  if (record.shldVal) model.setShieldValue(static_cast<double>(*record.shldVal));
  model.setHp(record.val);
  // Damage that a status does bit by bit has small numbers and no blow.
  const bool isBlow = record.reason.empty() || record.reason == Name("BREAK_SHIELD");
  if (record.immune) {
    _ground->showWord(*role, Strings::get("Battle_Immune"), kGood);
  } else if (record.survived) {
    _ground->showWord(*role, Strings::get("Battle_HeldOn"), Color::hex(0xffd45c));
  }
  if (record.shldCost > 0) _ground->showNumber(*role, "zd_buffshuzi", StringFormat("{}", record.shldCost), 24, true);
  const std::string amount = StringFormat("{}", record.eft);
  if (record.eft > 0) {
    if (record.crit)
      _ground->showNumber(*role, "zd_baoji", amount, kNumberSize * 1.5f);
    else if (record.block)
      _ground->showNumber(*role, "zd_gedang", amount, kNumberSize * 0.8f, true);
    else
      _ground->showNumber(*role, "zd_diaoxue", amount, isBlow ? kNumberSize : kNumberSize * 0.75f, !isBlow);
  }
  if (isBlow && !record.immune) {
    role->showHurt(record.crit || record.deadly);
    _ground->playClip(record.crit ? "crit_fight" : "hit_fight", role->getChestPosition(), record.crit ? 0.42f : 0.36f);
    if (record.crit) _ground->jolt(7);
    if (record.block && !model.getBlockInfo(record.act)) {
      model.addBlockInfo(record.act);
      _ground->playClip("shield_fight", role->getChestPosition(), 0.4f);
    }
    qelAudio::play(record.crit ? "Se_Battle_Hit_Hard" : record.block ? "Se_Battle_Hit_Light" : "Se_Battle_Hit");
  }
  _show->addHurt(*role, record);
  if (record.final) _screen->slowDownFinalBlow();
}

void UnitTLInterpreter::reflect(const ReflectedRecord& record) {
  BattleRole* role = findRole(record.kEvent);
  if (!role) return;
  if (record.shldVal) role->getModel().setShieldValue(static_cast<double>(*record.shldVal));
  role->getModel().setHp(record.val);
  if (record.eft > 0)
    _ground->showNumber(*role, "zd_diaoxue", StringFormat("{}", record.eft), kNumberSize * 0.75f, true);
  role->showHurt(false);
}

void UnitTLInterpreter::showCure(const CureRecord& record) {
  BattleRole* role = findRole("Cured");
  if (!role) return;
  role->getModel().setHp(record.val);
  if (record.eft <= 0) return;
  _ground->showNumber(*role, "zd_huixue", StringFormat("+{}", record.eft),
                      record.crit ? kNumberSize * 1.2f : kNumberSize * 0.9f);
}

void UnitTLInterpreter::cure(const CuredRecord& record) {
  showCure(record);
  BattleRole* role = findRole(record.kEvent);
  if (role && record.eft > 0) _ground->playClip("heal_fight", role->getChestPosition(), 0.6f);
}

void UnitTLInterpreter::refreshBuffs(BattleRole& role) {
  role.refreshBuffs();
  if (role.isMine()) _opLayer->refreshBuffState(role.getModel());
}

void UnitTLInterpreter::addBuff(const AddBuffRecord& record) {
  BattleRole* role = findRole(record.kEvent);
  if (!role) return;
  const bool isKnown = role->getModel().getBuffInfo(record.id) != nullptr;
  role->getModel().addBuff(record);
  refreshBuffs(*role);
  getContext().dispatch(Event(EVT_BATTLE_APPLYBUFF, Value::map({{"roleId", getId()}, {"id", record.id}})));
  const BattleRoleModel::Buff* buff = role->getModel().getBuffInfo(record.id);
  if (!isKnown && !buff->displays.empty()) _show->announceBuff(*role, buff->displays.front());
}

void UnitTLInterpreter::clrBuff(const ClrBuffRecord& record) {
  BattleRole* role = findRole(record.kEvent);
  if (!role) return;
  role->getModel().clrBuff(record);
  refreshBuffs(*role);
  getContext().dispatch(Event(EVT_BATTLE_REMOVEBUFF, Value::map({{"roleId", getId()}, {"id", record.id}})));
}

void UnitTLInterpreter::clrBuffs(const ClrBuffsRecord& record) {
  BattleRole* role = findRole(record.kEvent);
  if (!role) return;
  if (record.all) role->getModel().clrAllBuffs();
  for (const EndedBuff& buff : record.buffs) role->getModel().clrBuff(buff);
  refreshBuffs(*role);
  _show->announceBuff(*role, record.disp);
  getContext().dispatch(Event(EVT_BATTLE_CLEARBUFFS, Value::map({{"roleId", getId()}})));
}

void UnitTLInterpreter::syncRage(const SynRpRecord& record) {
  if (BattleRole* role = findRole(record.kEvent)) role->getModel().setRp(record.val);
}

void UnitTLInterpreter::refresh(const RefreshRecord& record) {
  BattleRole* role = findRole(record.kEvent);
  if (!role) return;
  BattleRoleModel& model = role->getModel();
  if (record.hpMax) model.setMaxHp(*record.hpMax);
  if (record.rpMax) model.setMaxRp(*record.rpMax);
  if (record.hp) model.setHp(*record.hp);
  if (record.rp) model.setRp(*record.rp);
}

void UnitTLInterpreter::drop(const DropRecord& record) {
  if (BattleRole* role = findRole(record.kEvent)) _show->dropLoot(*role, record.items);
}

void UnitTLInterpreter::transfigure(const TransfigureRecord& record) {
  BattleRole* role = findRole(record.kEvent);
  if (!role) return;
  UnitDescription unit = record;
  unit.id = getId();
  role->changeFigure(unit);
  _ground->playClip("crit_fight", role->getChestPosition(), 0.8f);
}

void UnitTLInterpreter::die(const DiedRecord& record) {
  BattleRole* role = findRole(record.kEvent);
  if (!role) return;
  _isGone = !record.revive;
  role->die(record.revive);
  _ground->playClip("dust_fight", role->getView()->getPosition(), 0.8f);
  if (role->isMine()) _opLayer->onRoleDied(role->getModel(), record.revive);
  if (!record.revive) getContext().dispatch(Event(EVT_BATTLE_UNIT_DEADLY, Value::map({{"roleId", getId()}})));
}

void UnitTLInterpreter::revive(const RevivedRecord& record) {
  BattleRole* role = findRole(record.kEvent);
  if (!role) return;
  role->getModel().setHp(record.hp);
  role->getModel().setRp(record.rp);
  role->revive();
  _ground->playClip("heal_fight", role->getChestPosition(), 0.8f);
  if (role->isMine()) _opLayer->onRoleRevived(role->getModel());
}

void UnitTLInterpreter::leave(const LeftRecord& record) {
  BattleRole* role = findRole(record.kEvent);
  if (!role) return;
  _isGone = true;
  role->runOff(record.dur / 1000.0);
  if (role->isMine()) _opLayer->onRoleDied(role->getModel(), false);
}
