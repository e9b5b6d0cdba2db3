#pragma once

#include "engine/nodes/Node.h"
#include "qel/assets/widgets/BaseWidget.h"

// A card of the lane runner. It is grey until its waiting time is over and the energy covers its cost.
class BreakoutSkillCard : public BaseWidget {
 public:
  enum class UseState { Removed = -1, Normal, InUse };

  using BaseWidget::BaseWidget;
  static Ref<Node> createWidgetNode();

  // Sets the card up with {`skillId`, `dmg`}. Call it once.
  void setupCardInfo(const Value& info, float activeTimeMs = 0, double energy = 0);
  void doEnergyChanged(double energy);
  bool isCanUse() const { return _useState == UseState::Normal && !_isDisabled; }
  bool getIsDisabled() const { return _isDisabled; }
  void willBeUsed();
  // Stops the card's waiting time for good.
  void pause() { _isPaused = true; }

  double getCost() const { return _cost; }
  int64_t getDamage() const { return _damage; }
  Size getSize() { return child("main")->getContentSize(); }

 protected:
  void onDispose() override;

 private:
  void wait(float seconds);
  void refreshDisabled();

  UseState _useState = UseState::Normal;
  double _cost = 0;
  int64_t _damage = 0;
  float _activeTime = 0, _waitedMs = 0;
  int _timer = 0;
  bool _isCovered = false, _isActivated = false, _isDisabled = true, _isPaused = false;
};
