#pragma once

#include "qel/base/view/QelPopupViewMediator.h"

class BagSystem;
class ButtonWidget;
class Clip;
class DevelopSystem;
class HeritageHall;
class HeritageHallSkill;
class HeritageSystem;

// A hall's skill, {`hallId`}: what it does now and at its highest level, and the button that activates or raises it.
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
  // The title goes to the first panel; to a battle effect's it is the second one.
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
