#pragma once

#include "qel/gameplay/heroes/team/view/EmbattleMediator.h"

class ClubArenaSystem;
class TabBtnWidget;

// The screen for the team of a theme. Before a challenge it opens with {`themeId`, `rank` and `rid` of the rival,
// `response`: the rival's card with {`team`, `heroes`}, `myRank`}, otherwise with {`curTabType`} and a tab for each
// theme. It asks before a hero leaves the team of another theme.
class ClubArenaEmbattleMediator : public EmbattleMediator {
 public:
  void enterWithData(const Value& data) override;

 protected:
  void save(SaveReason reason, Callback<void()> done) override;
  void fight() override;
  void fill() override;
  void leave() override;
  void confirmPut(const std::string& heroId, Callback<void()> put) override;
  void onLineUpChanged() override;

 private:
  bool isChallenge() const { return _data.has("rid"); }
  void showTabs(int first);
  void showTheme(const std::string& themeId);
  void showChallenged();
  // Returns the other theme in whose team the hero is, or "" if there is none.
  std::string findOtherTheme(const std::string& heroId) const;
  struct TakenHero {
    std::string themeId, heroId;
  };
  // Returns the heroes on the board who are in the teams of other themes.
  std::vector<TakenHero> listTaken();
  bool isLastDefender(const std::string& themeId);
  void release(std::vector<TakenHero> taken, Callback<void()> done);
  void onFilled() { showTheme(std::string(_themeId)); }

  Inject<ClubArenaSystem> _system{this};
  Value _data;
  std::string _themeId;
  TabBtnWidget* _tabs = nullptr;
  bool _hasLeft = false;
};
