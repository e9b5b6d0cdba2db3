#pragma once

#include "qel/base/view/QelAreaViewMediator.h"
#include "qel/gameplay/heroes/team/view/EmbattleWords.h"
#include "qel/gameplay/heroes/team/view/TeamMatrixWidget.h"
#include "qel/rules/attributes/GameEnvType.h"

class ButtonWidget;
class DevelopSystem;
class EmbattleDrag;
class HeritageIconInfoWidget;
class HeroLookups;
class TeamHeroListWidget;
class TeamSchoolWidget;
class TopInfoWidget;

// What a mode tells the embattle screen.
struct EmbattleSetup {
  std::string title;
  LineUp lineUp;
  // One for each board; plain battlefields where they are missing.
  std::vector<BoardLook> looks;
  // All boards are one team's waves; otherwise each is a team.
  bool hasWaves = false;
  // Those in sight at first; empty: all.
  std::vector<int> shownBoards;
  // In the list's order; `describeOwnHeroes` gives the player's.
  std::vector<EmbattleHero> heroes;

  // Combat is reckoned for these.
  std::string env{GameEnvType::kNormal}, teamType;
  // Who says which heritage flags the heroes carry; see `HeritageSystem::registerFlagTest`.
  std::string heritageView;
  std::optional<int64_t> initPower;
  // Plain or markup, a paragraph each.
  std::vector<std::string> rules;

  bool showSaveBtn = true, showFightBtn = false;
  std::string fightSound = "Se_Click_Battle";
  // Leaving saves without asking.
  bool forceSave = false;
  // The filter by type.
  bool showScreenBtn = false;
  bool hideSchool = false, hideRestraintNode = false;
  EmbattleWords words;
};

// The embattle screen of every mode: boards, the list of heroes, dragging, combat, filling, and leaving. A mode derives
// from it, calls `arrange` with its setup, and says how its teams are saved:
//
//   .view<TowerEmbattleMediator>("towerEmbattleView", EmbattleMediator::kLayout)
//
// Its own pieces go into the nodes "side.extra" (beside one board), "band.numbers.extra" and "tabs".
class EmbattleMediator : public QelAreaViewMediator {
 public:
  static constexpr const char* kLayout = "asset/ui/embattle/embattle.csb";

  void onRegister() override;
  void adjustLayout(const LayoutFrame& frame) override;
  // Heroes may have grown meanwhile.
  void resumeWithData(const Value& data) override;

 protected:
  enum class SaveReason { kByHand, kLeaving, kFighting };
  // Calls `done` once the teams are saved.
  virtual void save(SaveReason reason, Callback<void()> done) = 0;
  // After saving what changed.
  virtual void fight() {}
  // The strongest free heroes onto the boards in sight; nothing is saved.
  virtual void fill();
  virtual void leave() { dismiss(); }
  // Before a hero from the list takes a place.
  virtual void confirmPut(const std::string& /*heroId*/, Callback<void()> put) { put(); }
  // After every change, for marks and pieces of the mode's own.
  virtual void onLineUpChanged() {}
  // Of the boards in sight.
  virtual int64_t measureCombat() const;
  // For a mode that asks questions of its own, and sends its teams along with the fight.
  virtual void onClickFight();

  // May be called again for another team.
  void arrange(EmbattleSetup setup);
  // Only these, for teams that have a page each. A hero of the others can be taken from the list.
  void showBoards(std::vector<int> boards);
  // Beside the own board, only to be looked at.
  struct Rival {
    std::string title;
    BoardRules rules;
    Value team;
    std::vector<EmbattleHero> heroes;
  };
  void showRival(Rival rival);
  // After the mode changed line-up or heroes by itself.
  void refresh();
  // Goes on at once without changes; else saves them, if the player wants that.
  void settleChanges(Callback<void()> goOn);

  // In embattle order.
  std::vector<EmbattleHero> describeOwnHeroes(std::string_view env) const;
  EmbattleHero* findHero(std::string_view id);
  LineUp& getLineUp() { return _setup.lineUp; }
  const EmbattleSetup& getSetup() const { return _setup; }
  TeamMatrixWidget* getMatrixWidgetByTeamIndex(int board) const;
  TopInfoWidget* getTopInfo() const { return _topInfo; }

  Inject<DevelopSystem> _developSystem{this};
  Inject<HeroLookups> _heroLookups{this};

 private:
  void bindButtons();
  void arrangeButtons();
  TeamMatrixWidget* addBoardWidget(std::string_view name, TeamMatrixWidget::Options options);
  void addRivalBoard();
  void placeBoards();
  int64_t measureTeam(TeamRecord own) const;
  void showNumbers();
  void showSchoolBuff();
  void showHeritage();
  std::vector<std::string> listRules() const;
  void showRuleTexts();
  // Of the first board in sight.
  std::vector<const EmbattleHero*> listFielded() const;
  std::vector<std::string> getSectTypes() const;
  bool checkNoBoardEmpty();
  void saveThen(SaveReason reason, Callback<void()> goOn);

  virtual void onClickBack();
  void onClickSave();
  void onClickFilter(std::string_view heroType);
  void onClickSchoolBuff();
  void onClickRules();
  void onTapHero(const std::string& heroId);

  EmbattleSetup _setup;
  std::vector<int> _shownBoards;
  std::optional<Rival> _rival;
  // The boards in sight, then the rival's.
  std::vector<Ref<TeamMatrixWidget>> _boards;
  bool _hasTriedToLeave = false;
  int64_t _shownCombat = 0;
  TopInfoWidget* _topInfo = nullptr;
  TeamHeroListWidget* _list = nullptr;
  ButtonWidget* _fightButton = nullptr;
  EmbattleDrag* _drag = nullptr;
  TeamSchoolWidget* _schoolBuff = nullptr;
  HeritageIconInfoWidget* _heritage = nullptr;
};
