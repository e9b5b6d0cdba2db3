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
  // The look of each board. Boards without one are plain battlefields.
  std::vector<BoardLook> looks;
  // True if the boards are the waves of one team; otherwise each board is a team.
  bool hasWaves = false;
  // The indexes of the boards that are shown at first; all boards if it is empty.
  std::vector<int> shownBoards;
  // All heroes to choose from, in the order of the list. `describeOwnHeroes` returns the player's.
  std::vector<EmbattleHero> heroes;

  // The kind of battle and the type of team for which combat is worked out.
  std::string env{GameEnvType::kNormal}, teamType;
  // Names the test that says which heritage flags the heroes carry; see `HeritageSystem::registerFlagTest`.
  std::string heritageView;
  // The energy that the heroes begin the fight with. It is shown if it is set.
  std::optional<int64_t> initPower;
  // The mode's rules, each a paragraph of plain text or markup.
  std::vector<std::string> rules;

  bool showSaveBtn = true, showFightBtn = false;
  std::string fightSound = "Se_Click_Battle";
  // True if leaving the screen saves changes without asking the player.
  bool forceSave = false;
  // Shows the buttons that filter the list by hero type.
  bool showScreenBtn = false;
  bool hideSchool = false, hideRestraintNode = false;
  EmbattleWords words;
};

// The embattle screen of every mode: boards, the list of heroes, dragging, combat, filling, and leaving. A mode derives
// from it, calls `arrange` with its setup, and says how its teams are saved:
//
//   .view<TowerEmbattleMediator>("towerEmbattleView", EmbattleMediator::kLayout)
//
// A mode adds pieces of its own to the nodes "side.extra" (beside one board; `arrange` fills it anew),
// "band.numbers.extra" and "tabs".
class EmbattleMediator : public QelAreaViewMediator {
 public:
  static constexpr const char* kLayout = "asset/ui/embattle/embattle.csb";

  void onRegister() override;
  void adjustLayout(const LayoutFrame& frame) override;
  // Also updates the player's heroes, who may have grown while another screen was open.
  void resumeWithData(const Value& data) override;

 protected:
  enum class SaveReason { kByHand, kLeaving, kFighting };
  // Saves the teams, and calls `done` once that has succeeded.
  virtual void save(SaveReason reason, Callback<void()> done) = 0;
  // Starts the fight. Changes have been saved by then.
  virtual void fight() {}
  // Fills the shown boards with the strongest free heroes, and saves nothing. An override may let the server fill and
  // save the teams.
  virtual void fill();
  virtual void leave() { dismiss(); }
  // Called before a hero from the list takes a place. The hero takes it when `put` is called.
  virtual void confirmPut(const std::string& /*heroId*/, Callback<void()> put) { put(); }
  // Called after every change of the line-up, to update marks and pieces of the mode's own.
  virtual void onLineUpChanged() {}
  // Returns the combat of the shown boards, or of the whole team if the boards are its waves.
  virtual int64_t measureCombat() const;
  // Override it in a mode that asks the player questions of its own, or sends its teams along with the fight.
  virtual void onClickFight();

  // Shows the teams of `setup`. May be called again for another team.
  void arrange(EmbattleSetup setup);
  // Shows only these boards, for modes with a page for each team. Heroes of hidden boards can be taken from the list.
  void showBoards(std::vector<int> boards);
  // A rival's team, shown beside the player's board. It can't be changed.
  struct Rival {
    std::string title;
    BoardRules rules;
    Value team;
    std::vector<EmbattleHero> heroes;
  };
  void showRival(Rival rival);
  // Updates the screen. Call it after the mode has changed line-up or heroes by itself.
  void refresh();
  // Calls `goOn` at once if nothing has changed. Otherwise the changes are saved first, or the player decides about
  // them.
  void settleChanges(Callback<void()> goOn);

  // Returns the player's heroes, the strongest first.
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
  // Returns the heroes who stand on the first of the shown boards.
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
  // The shown boards, followed by the rival's.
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
