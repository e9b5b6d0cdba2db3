#pragma once

#include "qel/base/view/QelAreaViewMediator.h"
#include "qel/gameplay/heroes/imprint/controller/NewSchoolImprintSystem.h"

class CostLineWidget;
class IconGridWidget;
class ImprintSlotWidget;
class TextFloatWidget;

// The screen where a piece in a slot eats other pieces to gain levels. Opened with {`schoolIndex`, `slotIndex`}. Each
// tap on the food renews the preview.
class SchoolImprintStrengMediator : public QelAreaViewMediator {
 public:
  void setupUIViewHierarchy(const Value& data) override;

 private:
  const ImprintPoint& getSlot() const { return _imprintSystem->getSlotInfo(_schoolIndex, _slotIndex); }
  ImprintRules::Preview makePreview() const;

  void setupSlots();
  void onClickSlot(int slotIndex);
  void showSlot();
  // Lists all that the piece may eat, and chooses the pieces with these uids.
  void showFood(const Value& chosenUids = {});
  void showTick(Node* icon, int index) const;
  void onClickFood(Node* icon, int index);
  void showPreview();

  bool checkCanGrow();
  void onClickFill();
  void onClickStrengthen();
  std::vector<SignetRecord> listChosen() const;
  void askBeforeEating();
  void strengthen();
  void onStrengthened(const SignetRecord& before, int chordBefore);
  void onRiseShown(const Event& event);

  Inject<BagSystem> _bagSystem{this};
  Inject<DevelopSystem> _developSystem{this};
  Inject<NewSchoolImprintSystem> _imprintSystem{this};
  int _schoolIndex = 1, _slotIndex = 1;
  NewSchoolImprintSystem::Choice _food;
  std::vector<ImprintSlotWidget*> _slots;
  IconGridWidget* _grid = nullptr;
  CostLineWidget* _cost = nullptr;
  TextFloatWidget* _floats = nullptr;
};
