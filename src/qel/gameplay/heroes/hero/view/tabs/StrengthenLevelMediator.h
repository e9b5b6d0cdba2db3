#pragma once

#include <optional>

#include "qel/gameplay/heroes/hero/view/strengthen/StrengthenTab.h"

class DevelopSystem;
class EatItemWidget;
class SystemKeeper;
class TextFloatWidget;

// The level tab: exp items raise the hero up to the player's level, special ones somewhat beyond. What an item gives is
// previewed at once, but the items are sent to the server in batches.
class StrengthenLevelMediator : public StrengthenTab {
 public:
  using StrengthenTab::StrengthenTab;
  void refreshView() override;

 protected:
  void onSetup() override;
  void onHeroChanged() override;
  void onDispose() override;

 private:
  EatItemWidget* bindItems(std::string_view path, bool isSpecial);
  void refreshProgrView(int64_t exp, int64_t targetExp, bool isForced);
  void refreshLevelLabel(int level, bool isAnimated);
  void refreshStudyTips();
  void refreshRedPoint();
  void closeRedPoint();
  void forgetPreview();
  void sendChangeLevelMessage();
  void onBatchAnswered();
  // Opens the stage that gives exp items.
  void onClickExpStage();
  void onClickSuperBtn();
  void onClickTouchCatcher();
  void hideAllTipNode();

  Inject<DevelopSystem> _developSystem{this};
  Inject<SystemKeeper> _systemKeeper{this};
  EatItemWidget *_items = nullptr, *_specialItems = nullptr;
  TextFloatWidget* _expTips = nullptr;
  WeakRef<Node> _superBtn;
  WeakRef<Hero> _previewed;
  std::optional<int> _shownLevel;
  std::pair<int64_t, int64_t> _shownExp;
  int _openBatches = 0;
};
