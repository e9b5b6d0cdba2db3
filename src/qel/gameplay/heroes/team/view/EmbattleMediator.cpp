/*
 * Runs the embattle screen around one `EmbattleSetup`, which the list, the boards and the drag all
 * work on. `onRegister` builds the fixed widgets, `arrange` takes a mode's setup, and `showBoards`
 * builds a widget for each visible board. Each change of the line-up ends in `refresh`, which
 * redraws everything from the setup. Leaving, saving and fighting pass through `saveThen` when
 * there are changes to save, so the next step waits for the save to succeed.
 */
#include "qel/gameplay/heroes/team/view/EmbattleMediator.h"

#include <algorithm>
#include <numeric>

#include "qel/assets/style/Motion.h"
#include "qel/assets/widgets/ButtonWidgets.h"
#include "qel/assets/widgets/TopInfoWidget.h"
#include "qel/base/systems/SystemKeeper.h"
#include "qel/base/text/Strings.h"
#include "qel/base/view/AlertResponse.h"
#include "qel/base/view/FitView.h"
#include "qel/gameplay/heroes/heritage/view/team/HeritageIconInfoWidget.h"
#include "qel/gameplay/heroes/hero/controller/HeroLookups.h"
#include "qel/gameplay/heroes/team/view/EmbattleDrag.h"
#include "qel/gameplay/heroes/team/view/TeamHeroListWidget.h"
#include "qel/gameplay/heroes/team/view/TeamSchoolWidget.h"
#include "qel/utils/qelAudio.h"
#include "qel/utils/toast/ToastEvent.h"
#include "vosk/View.h"

namespace {

// Returns the hero's icon data. Heritage flags are added once the heritage is open.
Value describeIcon(const Injectable& screen, const Hero& hero) {
  Value icon = hero.getIconInfo();
  if (screen.getInjector()->getInstance<SystemKeeper>()->isUnlock("Heritage_System"))
    icon.set("heritageFlags", hero.getHeritageFlags());
  return icon;
}

}  // namespace

void EmbattleMediator::onRegister() {
  QelAreaViewMediator::onRegister();
  widenWithWindow(*child("bottom_panel"));
  _topInfo = bindWidget<TopInfoWidget>("topinfo_node", {.onBack = bind(&EmbattleMediator::onClickBack)});
  _heritage = bindWidget<HeritageIconInfoWidget>("side.heritage");
  _schoolBuff = bindWidget<TeamSchoolWidget>("band.buff");
  const HeroFinder finder = [this](std::string_view id) -> const EmbattleHero* { return findHero(id); };
  // A hero counts as fielded only when they stand on as many boards as they may. If two are
  // allowed and they stand on one, they are still free.
  const auto isFielded = [this](const std::string& id) {
    return std::ssize(_setup.lineUp.findHero(id)) >= _setup.lineUp.getBoardsPerHero();
  };
  // Reads `_drag` only when a touch comes. It can't be passed directly, because the drag is
  // created after the list and needs it.
  const auto onTouch = [this](const std::string& id, Node* cell, TouchEventType type) {
    _drag->onListTouch(id, cell, type);
  };
  _list = bindWidget<TeamHeroListWidget>("bottom_panel.heroes", {finder, isFielded, onTouch});
  // The drag keeps pointers into `_setup`. `arrange` therefore assigns to that member, which keeps
  // its address, and the drag sees the new line-up and words.
  _drag = bindWidget<EmbattleDrag>("moving_panel", {.lineUp = &_setup.lineUp,
                                                    .words = &_setup.words,
                                                    .list = _list,
                                                    .findHero = finder,
                                                    .onTapHero = bind(&EmbattleMediator::onTapHero),
                                                    .confirmPut = bind(&EmbattleMediator::confirmPut),
                                                    .onEnded = bind(&EmbattleMediator::refresh)});
  bindButtons();
  for (const char* name : {"button_battle", "button_save", "button_embattle"})
    moveWithWindow(*child("bottom_panel")->child(name), {1, 0});
  growWithWindow(*_list->getView(),
                 whileAlive([this](Size more) { _list->setWidth(_list->getView()->getWidth() + more.width); }));
}

void EmbattleMediator::bindButtons() {
  bindWidget<TwoLevelViceButton>("bottom_panel.button_embattle", {.text = Strings::get("Team_Fill"), .onClick = [this] {
                                                                    qelAudio::play("Se_Click_Embattle");
                                                                    fill();
                                                                  }});
  bindWidget<TwoLevelMainButton>("bottom_panel.button_save",
                                 {.text = Strings::get("Team_Save"), .onClick = bind(&EmbattleMediator::onClickSave)});
  _fightButton =
      bindWidget<TwoLevelMainButton>("bottom_panel.button_battle", {.onClick = bind(&EmbattleMediator::onClickFight)});
  static constexpr ButtonHandler<EmbattleMediator> kBtnHandlers[] = {
      {"band.buff", &EmbattleMediator::onClickSchoolBuff},
      {"band.btn_rules", &EmbattleMediator::onClickRules},
      {"side.school", &EmbattleMediator::onClickSchoolBuff},
  };
  mapButtonHandlers(kBtnHandlers);
  // The name of each button's node is the hero type to filter by, so renaming one in the layout
  // changes the filter.
  for (const Ref<Node>& button : child("bottom_panel.filter")->getChildren())
    GameStyle::setBtnClickEffect(
        button.get(), whileAlive([this](Node* sender, TouchEventType) { onClickFilter(sender->getName()); }));
}

void EmbattleMediator::adjustLayout(const LayoutFrame& frame) {
  QelAreaViewMediator::adjustLayout(frame);
  coverWindow(child("shade"));
}

void EmbattleMediator::resumeWithData(const Value& data) {
  QelAreaViewMediator::resumeWithData(data);
  // Lent heroes keep their data, since the player's own records don't describe them. For the
  // others only icon and combat are renewed; marks and refusals that the mode has set remain.
  for (EmbattleHero& shown : _setup.heroes)
    if (const Hero* hero = shown.isLent ? nullptr : _heroLookups->getHeroById(shown.id)) {
      shown.icon = describeIcon(*this, *hero);
      shown.combat = hero->getCombatWithoutPos(_setup.env);
    }
  showBoards(_shownBoards);
}

void EmbattleMediator::arrange(EmbattleSetup setup) {
  _setup = std::move(setup);
  // Gives every board a look, which `showBoards` needs for its `at`. With three boards and one
  // look, the last two get the default.
  _setup.looks.resize(static_cast<size_t>(_setup.lineUp.getBoardCount()));
  _topInfo->updateView({.title = _setup.title.empty() ? Strings::get("Team_Title") : _setup.title,
                        .onBack = bind(&EmbattleMediator::onClickBack)});
  _fightButton->setButtonName(Strings::get(_setup.words.fight));
  _shownCombat = 0;
  arrangeButtons();
  showRuleTexts();
  onClickFilter("ALL");
  std::vector<int> all(_setup.looks.size());
  std::iota(all.begin(), all.end(), 0);
  // Comes last, because it builds the boards and refreshes the screen from the setup stored above.
  // Without a choice by the mode, three boards give the indexes 0, 1 and 2.
  showBoards(_setup.shownBoards.empty() ? all : _setup.shownBoards);
}

void EmbattleMediator::showBoards(std::vector<int> boards) {
  _shownBoards = std::move(boards);
  // The drag holds plain pointers to the boards, so it must let go of them before they are
  // released. This also ends a touch that is under way.
  _drag->setBoards({});
  for (const Ref<TeamMatrixWidget>& old : std::exchange(_boards, {})) {
    old->getView()->removeFromParent();
    releaseObject(old.get());
  }
  std::vector<TeamMatrixWidget*> widgets;
  // Widgets are added in the order of `_shownBoards`, which `getMatrixWidgetByTeamIndex` relies
  // on. Node names count from one: board 0 is "board_1".
  for (int board : _shownBoards)
    widgets.push_back(
        addBoardWidget("board_" + std::to_string(board + 1),
                       {.board = board,
                        .rules = _setup.lineUp.getRules(board),
                        .look = _setup.looks.at(static_cast<size_t>(board)),
                        .findHero = [this](std::string_view id) -> const EmbattleHero* { return findHero(id); },
                        .onTouch = _drag->bind(&EmbattleDrag::onPlaceTouch)}));
  _drag->setBoards(std::move(widgets));
  // The rival's board is added after the player's, so it doesn't shift their positions in
  // `_boards`. The drag isn't given it, so no hero can be dropped there.
  if (_rival) addRivalBoard();
  placeBoards();
  refresh();
}

void EmbattleMediator::showRival(Rival rival) {
  _rival = std::move(rival);
  // Builds all boards again, since the rival's is only created there. Later calls of `showBoards`
  // add it again from `_rival`.
  showBoards(_shownBoards);
}

void EmbattleMediator::addRivalBoard() {
  // The rival's heroes are looked up apart from the player's, whose list may hold the same ids.
  const auto finder = [this](std::string_view id) -> const EmbattleHero* {
    const auto found = std::ranges::find(_rival->heroes, id, &EmbattleHero::id);
    return found == _rival->heroes.end() ? nullptr : &*found;
  };
  LineUp rivals;
  rivals.addTeam(_rival->rules, _rival->team);
  addBoardWidget("rival",
                 {.rules = _rival->rules, .look = {.title = _rival->title, .isMirrored = true}, .findHero = finder})
      ->show(rivals);
}

TeamMatrixWidget* EmbattleMediator::addBoardWidget(std::string_view name, TeamMatrixWidget::Options options) {
  auto node = make<Node>();
  node->setName(name);
  node->setAnchorPoint({0.5f, 0.5f});
  child("main")->addChild(node);
  return _boards.emplace_back(bindWidget<TeamMatrixWidget>(node.get(), std::move(options))).get();
}

TeamMatrixWidget* EmbattleMediator::getMatrixWidgetByTeamIndex(int board) const {
  // The position among the shown boards is also the position in `_boards`. If boards 2 and 0 are
  // shown, board 0 has the second widget. A hidden board gives null.
  const auto found = std::ranges::find(_shownBoards, board);
  return found == _shownBoards.end() ? nullptr : _boards[static_cast<size_t>(found - _shownBoards.begin())].get();
}

void EmbattleMediator::refresh() {
  // Comes first, so that marks the mode sets on heroes are there when the boards and the list are
  // drawn. An override must not call `refresh`, which would recurse without end.
  onLineUpChanged();
  for (int board : _shownBoards) getMatrixWidgetByTeamIndex(board)->show(_setup.lineUp);
  _list->updateView();
  showNumbers();
  showSchoolBuff();
  showHeritage();
}

std::vector<EmbattleHero> EmbattleMediator::describeOwnHeroes(std::string_view env) const {
  std::vector<EmbattleHero> heroes;
  for (const std::string& id : _heroLookups->getEmbattleSortHeroList()) {
    // Each id in the sorted list must belong to a hero of the player, as the result is used
    // without a null check.
    const Hero& hero = *_heroLookups->getHeroById(id);
    heroes.push_back({.id = id, .icon = describeIcon(*this, hero), .combat = hero.getCombatWithoutPos(env)});
  }
  return heroes;
}

EmbattleHero* EmbattleMediator::findHero(std::string_view id) {
  // The pointer leads into `_setup.heroes`, so don't keep it across `arrange`, or across a change
  // to the size or order of that list.
  const auto found = std::ranges::find(_setup.heroes, id, &EmbattleHero::id);
  return found == _setup.heroes.end() ? nullptr : &*found;
}

void EmbattleMediator::fill() {
  std::vector<EmbattleHero> heroes = _setup.heroes;
  // Sorts a copy, so the list on screen keeps its order. Heroes of equal combat stay in list
  // order. With combats of 500, 900 and 700, where the second hero is refused, the line-up is
  // offered 700, then 500.
  std::ranges::stable_sort(heroes, std::greater(), &EmbattleHero::combat);
  std::vector<std::string> strongestFirst;
  for (const EmbattleHero& hero : heroes)
    if (hero.refusal.empty()) strongestFirst.push_back(hero.id);
  _setup.lineUp.oneKeyEmbattle(_shownBoards, strongestFirst);
  refresh();
}

bool EmbattleMediator::checkNoBoardEmpty() {
  // Checks hidden boards as well as shown ones, since all are saved together. The first empty
  // board that may not be empty stops the caller with a tip.
  for (int board = 0; board < _setup.lineUp.getBoardCount(); ++board)
    if (!_setup.lineUp.getRules(board).mayBeEmpty && _setup.lineUp.getOnTeamCount(board) == 0) {
      dispatch(ShowTipEvent(Strings::get(_setup.words.empty)));
      return false;
    }
  return true;
}

void EmbattleMediator::saveThen(SaveReason reason, Callback<void()> goOn) {
  if (!checkNoBoardEmpty()) return;
  // The line-up is marked as saved only when the mode reports success. After a failure the changes
  // still count as unsaved, and `goOn` isn't called.
  save(reason, whileAlive([this, goOn] {
         _setup.lineUp.markSaved();
         goOn();
       }));
}

void EmbattleMediator::settleChanges(Callback<void()> goOn) {
  if (!_setup.lineUp.checkTeamChange()) return goOn();
  // If saving without asking fails, the player is asked the next time. Otherwise they could never leave.
  if (_setup.forceSave && !std::exchange(_hasTriedToLeave, true)) return saveThen(SaveReason::kLeaving, goOn);
  const Value question = Value::map({{"title", Strings::get("Tower_Text48")},
                                     {"content", Strings::get("Team_AskSave")},
                                     {"sureBtn", Value::map({{"btnText", Strings::get("Team_Save")}})},
                                     {"cancelBtn", Value::map({{"btnText", Strings::get("Team_Discard")}})}});
  dispatch(PopupEvent("alertView", question, whileAlive([this, goOn](const Value& answer) {
                        if (isConfirmed(answer)) saveThen(SaveReason::kLeaving, goOn);
                        // The cancel button bears the text for discarding, so it goes on without
                        // saving. An answer that is neither does nothing, and the player stays on
                        // the screen.
                        if (answer["response"] == AlertResponse::kCancel) goOn();
                      })));
}

void EmbattleMediator::onClickBack() { settleChanges(bind(&EmbattleMediator::leave)); }

void EmbattleMediator::onClickSave() {
  qelAudio::play("Se_Click_Common_1");
  saveThen(SaveReason::kByHand, {});
}

void EmbattleMediator::onClickFight() {
  qelAudio::play(_setup.fightSound);
  // `saveThen` checks for empty boards itself. Without changes nothing is saved, so the check is
  // made below before the fight.
  if (_setup.lineUp.checkTeamChange()) return saveThen(SaveReason::kFighting, bind(&EmbattleMediator::fight));
  if (checkNoBoardEmpty()) fight();
}

void EmbattleMediator::onTapHero(const std::string& heroId) {
  // Passes the icon's id, which for a lent hero may differ from the line-up id. The hero is there,
  // because the drag looks them up before it reports a tap.
  dispatch(ViewEvent(EVT_PUSH_VIEW, "HeroInfoShowView", {},
                     Value::map({{"enterView", ::getViewName(getView())}, {"heroId", findHero(heroId)->icon["id"]}})));
}
