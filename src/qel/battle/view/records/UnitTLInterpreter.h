#pragma once

#include "qel/battle/view/records/TLInterpreter.h"

class BattleGroundLayer;
class BattleMainMediator;
class BattleOpLayer;
class BattleRole;
class BattleShow;

// Shows a fighter's timeline: how the fighter enters, acts, is hit, changes and falls.
class UnitTLInterpreter : public TLInterpreter {
 public:
  explicit UnitTLInterpreter(BattleViewContext* context);

 protected:
  std::span<const Handler> getHandlers() const override;

 private:
  void enter(const NewUnitRecord& record);
  void fillCards(const FillSCardRecord& record);
  void showCardStatus(const SCardStatRecord& record);
  void beginSkill(const BeginSkillRecord& record);
  void endSkill(const EndSkillRecord& record);
  void addRole(const AddRoleRecord& record);
  void delRole(const DelRoleRecord& record);
  void perform(const PerformRecord& record);
  void speak(const SpeakRecord& record);
  void playVFX(const PlayVFXRecord& record);
  void burn(const FlameRecord& record);
  void grab(const GrabRecord& record);
  void hurt(const HurtRecord& record);
  void reflect(const ReflectedRecord& record);
  void cure(const CuredRecord& record);
  // Shows only a number: absorbing comes with each blow, and the glow of a cure would hide the fighter.
  void absorb(const AbsorbRecord& record) { showCure(record); }
  void addBuff(const AddBuffRecord& record);
  void clrBuff(const ClrBuffRecord& record);
  void clrBuffs(const ClrBuffsRecord& record);
  void syncRage(const SynRpRecord& record);
  void refresh(const RefreshRecord& record);
  void drop(const DropRecord& record);
  void transfigure(const TransfigureRecord& record);
  void die(const DiedRecord& record);
  void revive(const RevivedRecord& record);
  void leave(const LeftRecord& record);

  // Returns the fighter, or null if they have fallen for good, have left or never entered.
  BattleRole* findRole(std::string_view event);
  void showCure(const CureRecord& record);
  void refreshBuffs(BattleRole& role);

  BattleMainMediator* _screen;
  BattleGroundLayer* _ground;
  BattleOpLayer* _opLayer;
  BattleShow* _show;
  bool _isGone = false, _isMissed = false;
};
