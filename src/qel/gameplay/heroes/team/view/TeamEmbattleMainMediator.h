#pragma once

#include "qel/gameplay/heroes/team/view/EmbattleMediator.h"

class SystemKeeper;
class TabBtnWidget;

// The teams of the team book, a tab for each row of "EmbattleTab" that is open: {`tabType`}.
//
// With `onlyShowMainStage` or `isOnlyShow` it edits one team:
//   `teamType`, `env`
//   `battleField`, `maxHeroNumber` (a list for two waves), `showStoolHero`, `maxStoolNum`; else the type's own
//   `viewName`: "SpStageTeamView", "ArenaSpecialTeamView" (two waves), "ArenaTripleTeamLineupView" (three teams)
//   `showSaveBtn`, `forceSave`, `showScreenBtn`, `hideSchool`, `hideRestraintNode`, `initPower`
//   `battleCallback`: a start button calls it with {`pos`, `subPos`}
//   `showHeroBonus`, `heroRecommend` (tags), `recommendedHeroSkill`, `helpHeroes`, `challengeTime`, `ruleList`, `title`
// A team that another feature keeps (`arenaTeamType`, `equipStageId`) comes with `teams`, a list of team data, and
// `saveCallback`, which gets the entry data with the new `teams`, `isAutoSave`, and `done` to be called after a
// success. Where the server fills it, `fillCallback` gets a function to be called with the teams.
class TeamEmbattleMainMediator : public EmbattleMediator {
 public:
  void setupUIViewHierarchy(const Value& data) override;
  void didFinishLaunching(ViewTransitionType transition) override;

 protected:
  void save(SaveReason reason, Callback<void()> done) override;
  void fight() override;
  void fill() override;

 private:
  bool isInTeamBook() const { return !_data["saveCallback"]; }
  bool hasThreeTeams() const { return _data["viewName"] == "ArenaTripleTeamLineupView"; }
  void bindTabs(int tabType);
  void showTab(int tab, size_t teamIndex);
  void showTeamChoice(int tab, size_t teamIndex);
  void showTeam();
  void addBoards(EmbattleSetup& setup) const;
  void addHeroes(EmbattleSetup& setup) const;
  void addRules(EmbattleSetup& setup) const;

  Inject<SystemKeeper> _systemKeeper{this};
  // Of the team on show.
  Value _data;
  std::vector<Value> _tabRows;
  TabBtnWidget* _tabs = nullptr;
};
