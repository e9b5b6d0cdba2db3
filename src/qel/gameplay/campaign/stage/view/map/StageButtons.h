#pragma once

#include "qel/gameplay/campaign/stage/view/map/StageScreenPart.h"

class BeautyStrategySystem;
class DevelopSystem;
class HeroLookups;
class HeroPresentWidget;
class HeroRedPoints;
class HomeGifts;
class RankSystem;
class StageBoxes;
class TaskSystem;

// The buttons around the map: the ways to other features, "take all", the elite raid, and the next hero present.
class StageButtons : public StageScreenPart {
 public:
  using StageScreenPart::StageScreenPart;

  void refreshView() override;
  // Closes the gaps that hidden buttons leave. On the hard stage, the button of the line-up is one of them.
  void pack();

  // Opens the heroes' screen. Without data it opens on the tab that suits the player.
  void openHeroes(Value data);
  void onClickEmbattle();
  // Returns the button to which the announcement of a new feature flies, or null if it has none here.
  Node* getNewSyatemTarget(std::string_view featureId);

 protected:
  void userInject() override;

 private:
  Node* wire(std::string_view path, void (StageButtons::*onClick)());
  void setupTopButtons();
  void setupBottomButtons();
  void addStageHeroPresents();
  bool hasHeroRedPoint() const;
  // Returns true if the feature is open. If not, tells the player why.
  bool isOpen(std::string_view featureId);

  void onClickHero() { openHeroes({}); }
  void onClickArtifact();
  void onClickRank();
  void onClickOneKey();
  void onClickSuperWipe();
  void onClickFlowerTask();
  void onClickBeautyStrategy();

  Inject<BeautyStrategySystem> _beautyStrategySystem{this};
  Inject<DevelopSystem> _developSystem{this};
  Inject<HeroLookups> _heroLookups{this};
  Inject<HeroRedPoints> _heroRedPoints{this};
  Inject<HomeGifts> _homeGifts{this};
  Inject<RankSystem> _rankSystem{this};
  Inject<StageBoxes> _boxes{this};
  Inject<TaskSystem> _taskSystem{this};
  std::vector<Node*> _topButtons, _bottomButtons;
  HeroPresentWidget* _heroPresentWidget = nullptr;
};
