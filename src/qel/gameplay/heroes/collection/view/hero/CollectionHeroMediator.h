#pragma once

#include "qel/base/view/QelAreaViewMediator.h"

class CollectionSystem;
class DevelopSystem;
class FavorFoodWidget;
class FavorSecretWidget;
class HeroCombatRise;
class HeroLookups;
class HeroStoriesWidget;

// An owned hero's page of the collection. Opened with {`heroId`, `tabType`: a `Tab`}. Arrows lead to the other owned
// heroes.
class CollectionHeroMediator : public QelAreaViewMediator {
 public:
  enum Tab { kFoods = 1, kSecrets, kStories };

  void setupUIViewHierarchy(const Value& data) override;
  void resumeWithData(const Value& data) override;

 private:
  template <class Panel>
  Panel* addPanel();
  void setupTabs(int firstTab);
  void showTab(int tab);
  void showHero();
  void showRank();
  void showSecrets();
  void turn(int steps);
  void onClickLeft() { turn(-1); }
  void onClickRight() { turn(1); }
  void onFoodMade();
  void onSecretsUnlocked(const Event& event);
  void onSecretOpened(const Event& event);
  void onStoryRead(const Event& event);

  Inject<CollectionSystem> _collectionSystem{this};
  Inject<DevelopSystem> _developSystem{this};
  Inject<HeroCombatRise> _combatRise{this};
  Inject<HeroLookups> _heroLookups{this};
  FavorFoodWidget* _foods = nullptr;
  FavorSecretWidget* _secrets = nullptr;
  HeroStoriesWidget* _stories = nullptr;
  std::string _heroId;
  // The hero whose secrets the server was last asked to light up. The player may turn to another hero meanwhile.
  std::string _unlockingHeroId;
  int _tab = kFoods;
};
