#pragma once

#include "qel/gameplay/heroes/team/view/EmbattleMediator.h"
#include "qel/gameplay/heroes/team/view/TeamKeeper.h"

class SystemKeeper;
class TabBtnWidget;

// The embattle screen for the teams of the team book, with a tab for each open row of "EmbattleTab". Opened with
// {`tabType`}.
//
// With `onlyShowMainStage` or `isOnlyShow` it has no tabs, and takes:
//   `teamType`, `env`
//   `battleField`, `maxHeroNumber` (a list for two waves), `showStoolHero`, `maxStoolNum`; else the type's own
//   `viewName`: "SpStageTeamView", "ArenaSpecialTeamView" (two waves), "ArenaTripleTeamLineupView" (three teams)
//   `showSaveBtn`, `forceSave`, `showScreenBtn`, `hideSchool`, `hideRestraintNode`, `initPower`
//   `showHeroBonus`, `heroRecommend` (tags), `recommendedHeroSkill`, `helpHeroes`, `challengeTime`, `ruleList`, `title`
// A team that another feature keeps, as the arena does, comes with `teams`, a list of team data, and its `keeper`, a
// `TeamKeeper`.
class TeamEmbattleMainMediator : public EmbattleMediator {
 public:
  void setupUIViewHierarchy(const Value& data) override;
  void didFinishLaunching(ViewTransitionType transition) override;
  void resumeWithData(const Value& data) override;

 protected:
  void save(SaveReason reason, Callback<void()> done) override;
  void fight() override;
  void fill() override;

 private:
  bool isInTeamBook() const { return _keeper == nullptr; }
  bool hasThreeTeams() const { return _data["viewName"] == "ArenaTripleTeamLineupView"; }
  void bindTabs(int tabType);
  void showTab(int tab, size_t teamIndex);
  void showTeamChoice(int tab, size_t teamIndex);
  void showTeam();
  void addBoards(EmbattleSetup& setup) const;
  void addHeroes(EmbattleSetup& setup) const;
  void addRules(EmbattleSetup& setup) const;

  Inject<SystemKeeper> _systemKeeper{this};
  // The entry data of the shown team.
  Value _data;
  Ref<TeamKeeper> _keeper;
  std::vector<Value> _tabRows;
  TabBtnWidget* _tabs = nullptr;
};
