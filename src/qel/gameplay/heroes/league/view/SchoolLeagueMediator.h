#pragma once

#include "qel/assets/widgets/TabController.h"
#include "qel/base/view/QelAreaViewMediator.h"
#include "qel/gameplay/heroes/league/model/SchoolLeague.h"

class DevelopSystem;
class HeroLookups;
class SchoolLeagueSystem;
class TabBtnWidget;

// The screen of the leagues: a tab for each league, a banner for each of its heroes, and on the right what it gives.
class SchoolLeagueMediator : public QelAreaViewMediator {
 public:
  void setupUIViewHierarchy(const Value& data) override;

 private:
  void setupTabs();
  TabAnswer onClickTab(Node*, TouchEventType type, int tab);
  void refresh();
  void showSide(const LeagueRecord& league);
  void fillCard(Node* card, const LeagueRecord& league, const std::string& heroId);

  void onClickHero(const std::string& heroId);
  void onHeroRecorded();

  Inject<DevelopSystem> _developSystem{this};
  Inject<HeroLookups> _heroLookups{this};
  Inject<SchoolLeagueSystem> _leagueSystem{this};
  std::vector<std::string> _leagueIds;
  std::string _leagueId;
  TabBtnWidget* _tabs = nullptr;

  // The hero whose request is under way, and the hero's league as it was before.
  std::string _askedHeroId;
  std::optional<LeagueRecord> _before;
};
