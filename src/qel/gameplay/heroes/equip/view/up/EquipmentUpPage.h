#pragma once

#include "qel/assets/widgets/BaseWidget.h"
#include "qel/rules/equip/EquipGrowth.h"

class BagSystem;
class Clip;
class EquipItem;
class EquipSystem;
class EquipmentUpMediator;

// A page of "EquipmentUpView", 430 x 450 points. It is made when the player first chooses its tab.
class EquipmentUpPage : public BaseWidget {
 public:
  using BaseWidget::BaseWidget;

  // `heroId` is the hero who wears the piece, or "".
  void setupView(EquipmentUpMediator* parent, const std::string& heroId, const std::string& equipUid);
  // Shows everything anew and plays the page's entrance.
  void refreshView() override;
  // Called after the bag or the pieces have changed.
  virtual void refreshViewByResChange() = 0;
  // Called after the page's request has succeeded. The page calls `func` when it is time to celebrate.
  virtual void refreshPanelByUp(const Callback<void()>& func, const Event& event) = 0;

  Node* getMainPanel() const { return _main; }
  void setMainAnim(Clip* clip) { _mainAnim = clip; }
  void playMainAnim();
  // Returns the places of the arrows between the present values and the next ones.
  std::vector<Node*> getArrowNodes() const;
  void setBtnTouchEnable(bool isEnabled) { part("btn_up")->setTouchEnabled(isEnabled); }
  void clearAllRunningAnim();

 protected:
  // Called once, to set up buttons and listeners.
  virtual void onSetup() = 0;
  virtual void showAll() = 0;

  // There always is a piece, since the popup closes when the bag loses it.
  const EquipItem& getPiece() const;
  // Returns a node of the main panel. That lies in a slot of a clip, where `child` doesn't find it.
  Node* part(std::string_view path) const { return _main->child(path); }
  // Shows the attributes before and after the next step. If `after` is empty, only the present ones are shown.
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
