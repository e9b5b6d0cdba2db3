#pragma once

#include "qel/assets/widgets/BaseWidget.h"
#include "qel/rules/equip/EquipGrowth.h"

class BagSystem;
class Clip;
class EquipItem;
class EquipSystem;
class EquipmentUpMediator;

// One page of "EquipmentUpView", 430 x 450. It is made when its tab is first chosen.
class EquipmentUpPage : public BaseWidget {
 public:
  using BaseWidget::BaseWidget;

  // The hero is the piece's wearer, or empty.
  void setupView(EquipmentUpMediator* parent, const std::string& heroId, const std::string& equipUid);
  // Draws all anew, and comes in again.
  void refreshView() override;
  // After the bag or the pieces have changed.
  virtual void refreshViewByResChange() = 0;
  // After the page's own request has succeeded; `func` follows when it has all been shown.
  virtual void refreshPanelByUp(const Callback<void()>& func, const Event& event) = 0;

  Node* getMainPanel() const { return _main; }
  void setMainAnim(Clip* clip) { _mainAnim = clip; }
  void playMainAnim();
  // Those between "now" and "after".
  std::vector<Node*> getArrowNodes() const;
  void setBtnTouchEnable(bool isEnabled) { part("btn_up")->setTouchEnabled(isEnabled); }
  void clearAllRunningAnim();

 protected:
  // Once: buttons and listeners.
  virtual void onSetup() = 0;
  virtual void showAll() = 0;

  // The host closes before its piece is gone.
  const EquipItem& getPiece() const;
  // A node of the main panel, which lies in a slot of the clip.
  Node* part(std::string_view path) const { return _main->child(path); }
  // Without `after` only as they are.
  void showAttributes(const std::vector<EquipAttr>& now, const std::vector<EquipAttr>& after);

  Inject<BagSystem> _bagSystem{this};
  Inject<EquipSystem> _equipSystem{this};
  EquipmentUpMediator* _parent = nullptr;
  std::string _heroId, _equipUid;

 private:
  using BaseWidget::setupView;

  Node* _main = nullptr;
  Clip* _mainAnim = nullptr;
};
