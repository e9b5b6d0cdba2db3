#pragma once

#include <optional>

#include "qel/base/view/QelAreaViewMediator.h"
#include "qel/gameplay/heroes/hero/view/strengthen/StrengthenTab.h"

class DevelopSystem;
class HeroBaseAttrWidget;
class HeroCombatRise;
class HeroProfiles;
class HeroRedPoints;
class HeroShowWidget;
class HeroSkillShowWidget;
class StrengthenHeroList;
class SystemKeeper;
class TopInfoWidget;

// The hero screen: all heroes at the left, the chosen one in the middle, and at the right the tabs that raise that
// hero. Opened with {`tabType` or `guideTabType`, `id` or `heroId`, `enterView`}. If `enterView` is "HeroShowView", the
// back button leads to the show tab before it closes the screen.
class StrengthenMediator : public QelAreaViewMediator {
 public:
  void onRegister() override;
  void setupUIViewHierarchy(const Value& data) override;
  void resumeWithData(const Value& data) override;
  void onRemove() override;

  // The tabs call the following methods.
  const Value& getEnterData() const { return _data; }
  HeroShowWidget* getHeroShowWidget() const { return _heroShow; }
  Node* getViewTipNode() { return child("tips"); }
  Node* getBackNode() const;
  void onClickBack();
  // Shows attributes and combat as they would be at that level. With `hasAction` a rise is animated.
  void previewViewByLevelUp(int level, bool hasAction);
  void refreshAllRedPoint();
  // Celebrates a step of growth with light, pulsing numbers, and the rise of the hero's combat.
  void showRise();
  // Like `showRise`, but also celebrates a new star.
  void showNewStar();
  // Opens the card of a skill, over everything else.
  void showSkillCard(std::string_view skillId, int level, bool isLock = false);

 private:
  void addTabButtons();
  std::string chooseFirstHero(const Value& data) const;
  bool hasTab(StrengthenViewType type) const;
  bool isTabOpen(StrengthenViewType type) const;
  void show(const std::string& heroId, StrengthenViewType type);
  void openPage(StrengthenViewType type);
  void showHero();
  void showTabButtons();
  void sendEatenItems();
  void setupClickEnvs();
  void reportSoon(std::vector<const char*> waits);

  void onSelectHero(const std::string& heroId);
  void onClickTab(StrengthenViewType type);
  void onClickHeroInfo();
  void openForHero(std::string_view viewName);
  void onPlayerSynchronized();

  Inject<HeroCombatRise> _combatRise{this};
  Inject<HeroRedPoints> _redPoints{this};
  Inject<HeroProfiles> _heroProfiles{this};
  Inject<DevelopSystem> _developSystem{this};
  Inject<SystemKeeper> _systemKeeper{this};
  Value _data;
  std::string _heroId;
  StrengthenViewType _tabType = StrengthenViewType::kShow;
  std::optional<int> _previewLevel;
  StrengthenTab* _tab = nullptr;
  TopInfoWidget* _topInfo = nullptr;
  StrengthenHeroList* _list = nullptr;
  HeroShowWidget* _heroShow = nullptr;
  HeroBaseAttrWidget* _baseAttr = nullptr;
  HeroSkillShowWidget* _skillCard = nullptr;
};
