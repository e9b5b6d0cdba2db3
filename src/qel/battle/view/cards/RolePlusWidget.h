#pragma once

#include <functional>
#include <vector>

#include "engine/stage/Scheduler.h"
#include "qel/battle/view/cards/SkillCardWidget.h"
#include "qel/battle/view/field/BattleRoleModel.h"

class BattleMainMediator;
class RoleListWidget;

// One of the player's fighters on the bottom bar: its skill cards, its rage, and its unique skill once the rage
// is full.
class RolePlusWidget : public BaseWidget, public SkillCardOwner {
 public:
  static constexpr float kHeight = 116, kCardStep = 90;

  RolePlusWidget(BattleViewContext* context, const Ref<BattleRoleModel>& model);

  const std::string& getRoleId() const { return _model->getRoleId(); }
  BattleRoleModel& getDataModel() const { return *_model; }
  BattleViewContext* getViewContext() const override { return _context; }

  // At rest, and now: it grows and shrinks with its slots.
  Size getStaticSize() const { return widthOf(static_cast<float>(_slots)); }
  Size getCurrentSize() const { return widthOf(_shownSlots); }
  void processAnim();
  void endAnim();

  // Light runs over its cards as they join the row.
  void playEntrance();
  // Slots that changed. Gives whether the size did.
  bool fillCards(const FillSCardRecord& record);
  SkillCardWidget* getCard(int idx) const;
  using CardVisitor = std::function<void(Node* slot, SkillCardWidget* card, int idx)>;
  void visitCards(const CardVisitor& visitor) const;

  void refreshBuffState();
  void refreshRage();
  void setSCardDisabled(bool isDisabled);
  void setUniqueDisabled(bool isDisabled);
  bool getDisabled() const { return _isDisabled; }
  // The unique skill is ready and shows it.
  bool getSuperAnimVisible() const { return _isUniqueReady; }
  // During a rival's combo: tapping a card breaks it, for that many points of energy.
  void setBreakState(bool isOn, int cost);
  void showBreakable(double energy);
  // A guide keeps the player from using this fighter.
  void setLocked(bool isLocked);
  // The fighter has fallen and will come back.
  void setDimmed(bool isDimmed);

  // What the player's taps do.
  void callSkillEvent(SkillCardWidget& card);
  void callUniqueEvent();

  void onCardVisible(SkillCardWidget&, bool) override {}
  void releaseCard(SkillCardWidget& card) override;

 protected:
  void onDispose() override;

 private:
  static Size widthOf(float slots) { return {kCardStep * slots + 10, kHeight}; }
  void placeParts();
  bool isUsable() const { return !_isDimmed && !_isLocked; }
  // Cards that break a combo can be played, whatever closes the others.
  bool areCardsClosed() const { return (_isDisabled && !_isBreaking) || !isUsable(); }
  void onTouchCard(int idx, Node* slot, TouchEventType type);

  BattleViewContext* _context;
  Ref<BattleRoleModel> _model;
  int _slots = 0, _breakCost = 0;
  float _shownSlots = 0;
  struct Slot {
    Ref<Node> node;
    Ref<SkillCardWidget> card;
  };
  std::vector<Slot> _cardSlots;
  Ref<class Panel> _frame;
  Ref<class RageStrip> _rage;
  Ref<Node> _uniqueButton, _breakBadge;
  Ref<ScheduledTask> _sizing;
  bool _isDisabled = false, _isUniqueDisabled = false, _isUniqueReady = false, _isBreaking = false, _isDimmed = false;
  bool _isLocked = false;
};
