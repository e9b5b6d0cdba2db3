#pragma once

#include <string>
#include <vector>

#include "qel/base/view/QelPopupViewMediator.h"

class Clip;
class DevelopSystem;
class SystemKeeper;

// The popup for a new level of the player: what they gained, and which features have opened or open next. Opens with
// {`levelupBackup`: {`level`, `power`, `recoveryPowerLimit`}}, the values before the new level.
class PlayerLevelupMediator : public QelPopupViewMediator {
 public:
  void onRegister() override;
  void enterWithData(const Value& data) override;
  void onTouchMaskLayer() override { onClickClose(); }

 protected:
  void onDispose() override;

 private:
  // Returns the records of the features that the new levels have opened, with `isUnlock` and `tips` added. If there are
  // none, returns the next ones to open.
  std::vector<Value> getUnlockSystem(const Value& backup) const;
  // Returns all features that are still locked, as `getUnlockSystem` does, the next one first.
  std::vector<Value> getLockSystemList() const;

  void showAnim(const Value& backup);
  void fillPart(const char* part, const char* labels, const char* slot, const std::string& before,
                const std::string& now);
  void playParts();
  void showSystems(const std::vector<Value>& systems);
  Ref<Node> createCell(const Value& system);
  void showContinueTip();
  void onEntered();
  void onClickClose();

  Inject<DevelopSystem> _developSystem{this};
  Inject<SystemKeeper> _systemKeeper{this};
  Clip* _clip = nullptr;
  bool _mayClose = false;
};
