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

// The schools' books, with a tab for each school. It always opens on the first one.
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
  // Returns a panel of the layout. The panels lie in slots of the entrance clip.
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
  // Plays a flash if the chord has risen since the player last saw it.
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
  // The slot that the button "Strengthen" leads to while the arrow is shown; -1 otherwise.
  int _arrowSlotIndex = -1;
  // The values that are shown, by attribute type.
  Value _shownValues = Value::map();
  std::vector<ImprintSlotWidget*> _slotViewList;
  TabBtnWidget* _tabs = nullptr;
  TextFloatWidget* _floats = nullptr;
};
