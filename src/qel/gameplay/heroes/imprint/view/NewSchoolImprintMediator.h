#pragma once

#include "qel/assets/widgets/TabController.h"
#include "qel/base/view/QelAreaViewMediator.h"

class Clip;
class DevelopSystem;
class ImprintSlotWidget;
class NewSchoolImprintItemModel;
class NewSchoolImprintSystem;
class TabBtnWidget;
class TextFloatWidget;
namespace story {
class StoryDirector;
}

// The schools' books, a tab for each; always the first one to begin with.
class NewSchoolImprintMediator : public QelAreaViewMediator {
 public:
  void onRegister() override;
  void enterWithData(const Value& data) override;
  void resumeWithData(const Value& data) override;

 private:
  enum class RiseCheck { kNone, kShowRises };

  NewSchoolImprintItemModel& getSchool() const;
  bool isSchoolLocked(int schoolIndex) const;
  Clip* getEntrance() const;
  // A part of the layout, which the entrance clip carries.
  Node* part(std::string_view name);

  void setupEntrance();
  void setupPanels();
  void setupSlots();
  void setupTabs();
  void setupGuide();

  TabAnswer onClickTab(Node*, TouchEventType type, int schoolIndex);
  void refreshAllSlots();
  void refreshSlot(int slotIndex);
  void refreshAttrPanel(RiseCheck check);
  void showRises(const Value& before);
  void refreshChordPanel();
  void refreshBook();
  void refreshArrow();
  // Notes that the player has seen the chord.
  void playAnim();

  void onPieceChanged(const Event& event);
  void onAwakened();
  void onRedPointsChanged();
  void onClickBook();
  void onClickRules();
  void onClickGuide();
  void onClickDraw();
  void onClickStrengthen();

  Inject<DevelopSystem> _developSystem{this};
  Inject<NewSchoolImprintSystem> _imprintSystem{this};
  Inject<story::StoryDirector> _storyDirector{this};
  int _schoolIndex = 1;
  // The slot that "Strengthen" leads to while the arrow shows; else -1.
  int _arrowSlotIndex = -1;
  // By attribute type.
  Value _shownValues = Value::map();
  std::vector<ImprintSlotWidget*> _slotViewList;
  TabBtnWidget* _tabs = nullptr;
  TextFloatWidget* _floats = nullptr;
};
