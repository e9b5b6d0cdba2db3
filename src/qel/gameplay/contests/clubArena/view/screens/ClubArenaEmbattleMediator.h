#pragma once

#include "qel/gameplay/heroes/team/view/EmbattleMediator.h"

class ClubArenaSystem;
class TabBtnWidget;

// The team of a theme. Before a challenge: {`themeId`, `rank`, `rid`, `response`: the rival's team, `myRank`}; else
// {`curTabType`}, with a tab for each theme. Taking a hero of another theme asks first.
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
  // Empty for a free hero, and one of the theme on show.
  std::string findOtherTheme(const std::string& heroId) const;
  struct TakenHero {
    std::string themeId, heroId;
  };
  // Of other themes, on this one's board.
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
