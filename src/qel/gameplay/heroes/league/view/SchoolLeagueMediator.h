#pragma once

#include "qel/assets/widgets/TabController.h"
#include "qel/base/view/QelAreaViewMediator.h"
#include "qel/gameplay/heroes/league/model/SchoolLeague.h"

class DevelopSystem;
class HeroLookups;
class SchoolLeagueSystem;
class TabBtnWidget;

// A tab for each league, a banner for each of its heroes, and at the right what it gives.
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

  // Whose request is under way, and how his league stood before it.
  std::string _askedHeroId;
  std::optional<LeagueRecord> _before;
};
