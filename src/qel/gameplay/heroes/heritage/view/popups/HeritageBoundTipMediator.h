#pragma once

#include "qel/base/view/QelPopupViewMediator.h"

class BagSystem;
class ButtonWidget;
class Clip;
class DevelopSystem;
class HeritageHall;
class HeritageHallSkill;
class HeritageSystem;

// A popup about a hall's skill: what it does now and at its highest level, and the button that activates or raises it.
// Opened with {`hallId`}.
class HeritageBoundTipMediator : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& data) override;
  void didFinishEnterTransition(ViewTransitionType transition) override;

 private:
  const HeritageHallSkill& getSkill() const;
  ButtonWidget* bindButton(std::string_view path, std::string_view textKey, Callback<void()> onClick);

  void refresh();
  void refreshBasicView();
  void refreshEffectList();
  // Adds the effects that the skill has at a level. `title` stands over the first of them, or `battleTitle` if the
  // skill has effects in battles only.
  void addEffectSection(int level, std::string_view title, std::string_view battleTitle);
  void addEffectPanel(const std::string& desc, std::string_view titleKey);
  void refreshCostView();
  void showCostItems();
  void clearActivationRedPoint();

  bool isValueShort() const;
  bool areItemsShort() const;
  void onClickActivate();
  void onClickLevelUp();
  void playLevelUp();
  void showSuccess();

  Inject<BagSystem> _bagSystem{this};
  Inject<DevelopSystem> _developSystem{this};
  Inject<HeritageSystem> _heritageSystem{this};
  const HeritageHall* _hall = nullptr;
  ButtonWidget* _levelUpButton = nullptr;
  Clip* _unlockClip = nullptr;
};
