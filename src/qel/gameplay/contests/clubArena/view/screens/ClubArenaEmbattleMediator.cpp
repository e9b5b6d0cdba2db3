/*
 * Edits the team of one theme, either to save it or to take it into a challenge, and the presence
 * of `rid` in the opening data decides which. `showTheme` builds the whole setup from config and
 * the saved team, and the base class then calls the overrides as the player edits, saves or
 * fights. A hero may be put on the board while still in another theme's saved team. Such heroes
 * are marked, confirmed and counted here, but leave their old team only in `save`.
 */
#include "qel/gameplay/contests/clubArena/view/screens/ClubArenaEmbattleMediator.h"

#include <algorithm>

#include "engine/widgets/Widgets.h"
#include "qel/assets/Shorthand.h"
#include "qel/assets/widgets/TabBtnWidget.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/contests/clubArena/ClubArenaEvents.h"
#include "qel/gameplay/contests/clubArena/controller/ClubArenaSystem.h"
#include "qel/gameplay/player/playerInfo/model/PlayerShowInfo.h"
#include "qel/rules/club/ClubArenaRules.h"

namespace {

const Value& findThemeConfig(std::string_view themeId) {
  return ConfigReader::getRecordById("ClubArenaTheme", themeId);
}

std::string nameTheme(std::string_view themeId) { return Strings::get(findThemeConfig(themeId)["Name"].text()); }

// The player's board and the rival's both use these rules, so the two line-ups have the same
// layout.
BoardRules getThemeBoardRules() {
  const Value& matrix =
      ConfigReader::getRecordById("BattleMatrix", ConfigReader::getConfigValue("ClubArena_BattleMatrix").text());
  return {matrix["BattleField"].asInt32(), matrix["Martrix"].asInt32(), matrix["Substitution"].asInt32()};
}

}  // namespace

void ClubArenaEmbattleMediator::enterWithData(const Value& data) {
  EmbattleMediator::enterWithData(data);
  // This has to be stored before `isChallenge` is asked, since that looks for `rid` in it.
  _data = data;
  if (isChallenge()) {
    showTheme(data["themeId"].asText());
    showChallenged();
  } else {
    showTabs(data["curTabType"].asInt32(1));
  }
  // `fill` only sends a request. The board is rebuilt from the saved team when this event arrives.
  mapEventListener(EVT_CLUB_AUTO_EMBATTLE_SUCCESS, &ClubArenaEmbattleMediator::onFilled);
  // After each of these events the screen closes, whichever mode it is in.
  for (const EventType refusal : {EVT_CLUBARENA_GAMESLEEP_SUCCESS, EVT_CLUBARENA_REFRESHATHEM_SUCCESS,
                                  EVT_CLUBARENA_CHANGEPLAYER_SUCCESS, EVT_CLUBARENA_ATHEMCGANGETEAMVIEW_SUCCESS})
    mapEventListener(refusal, &ClubArenaEmbattleMediator::leave);
}

void ClubArenaEmbattleMediator::showTabs(int first) {
  const Value themes = _system->getArenaSeasonOj().getClubArenaTheme();
  // Tabs count from 1 and themes from 0, so tab 1 shows `themes[0]`.
  const auto showTab = [this, themes](int tab) {
    _tabs->refreshSelectBtn(tab);
    showTheme(themes[tab - 1].asText());
  };
  // The bar is always told to refuse the tap, because unsaved changes have to be settled first.
  // `showTab` selects the tab itself once that is done, so the selected tab and the shown theme
  // change together.
  TabBarData bar{.onClickTab = whileAlive([this, showTab](Node*, TouchEventType type, int tab) {
                   if (type == TouchEventType::kEnded) settleChanges(whileAlive([showTab, tab] { showTab(tab); }));
                   return TabAnswer::kRefuse;
                 })};
  for (const Value& id : themes.items()) bar.btnDatas.push_back({.tabText = nameTheme(id.text())});
  child("tabs")->setVisible(true);
  _tabs = bindWidget<TabBtnWidget>("tabs", {.tabStyle = TabBtnStyle::kShort});
  _tabs->initTabBtn(std::move(bar), {.hideBg = true});
  // A first tab without a theme falls back to 1: with four themes, 5 looks up `themes[4]`, finds
  // nothing and opens the first. Without themes no tab is opened.
  if (!themes.empty()) showTab(themes[first - 1] ? first : 1);
}

void ClubArenaEmbattleMediator::showTheme(const std::string& themeId) {
  // This must be set before the heroes are sorted below, since `findOtherTheme` compares with it.
  _themeId = themeId;
  const Value& theme = findThemeConfig(themeId);
  child<Image>("bg")->setPicture(
      ConfigReader::getRecordById("Background", theme["Background"].text())["BackgroundPic"].text());
  coverWindow(child("bg"));
  EmbattleSetup setup{.title = nameTheme(themeId),
                      .heroes = describeOwnHeroes(GameEnvType::kClubArena),
                      .env = std::string(GameEnvType::kClubArena),
                      .rules = {Strings::get(theme["Desc"].text()), Strings::get("ClubArena_OneArena")},
                      .showSaveBtn = !isChallenge(),
                      .showFightBtn = isChallenge(),
                      .showScreenBtn = true};
  if (isChallenge()) setup.looks = {{.title = Strings::get("ClubArena_YourTeam")}};
  // A theme without a saved team gives null here, and the board then starts from an empty `Value`.
  const ClubArenaTeam* team = _system->getClubArena().getTeamById(themeId);
  setup.lineUp.addTeam(getThemeBoardRules(), team ? team->getData() : Value());
  // The theme's config names both a column of the hero's config and the value wanted there, so a
  // theme can favour heroes by any column.
  for (EmbattleHero& hero : setup.heroes)
    hero.isRecommended = hero.getConfig()[theme["Favours"]["column"].text()] == theme["Favours"]["value"];
  // Heroes who are free or in this theme's team come first, and both groups keep their order. If A
  // and C belong to other themes, A, B, C, D becomes B, D, A, C.
  std::ranges::stable_partition(setup.heroes,
                                [this](const EmbattleHero& hero) { return findOtherTheme(hero.id).empty(); });
  arrange(std::move(setup));
}

void ClubArenaEmbattleMediator::showChallenged() {
  const Value& response = _data["response"];
  PlayerShowClubArenaInfo rival;
  rival.sync(response);
  const std::string title =
      Strings::get("ClubArena_RivalTitle",
                   {{"name", ClubArenaSystem::getNewNickName(response["nickname"].text(), _data["rid"].text())},
                    {"combat", response["team"]["combat"]}});
  showRival({title, getThemeBoardRules(), response["team"], describeRivalHeroes(rival.getTeam())});
}

// A hero in this theme's own team gives "" just like a free one, so callers can take any other
// result as a conflict.
std::string ClubArenaEmbattleMediator::findOtherTheme(const std::string& heroId) const {
  const std::string themeId = _system->getClubArena().findThemeOfHero(heroId);
  return themeId == _themeId ? "" : themeId;
}

// A hero on the board has no mark, even if another team still has them. Taking them off again
// brings the other theme's name back.
void ClubArenaEmbattleMediator::onLineUpChanged() {
  for (const EmbattleHero& hero : getSetup().heroes) {
    const std::string other = getLineUp().findHero(hero.id).empty() ? findOtherTheme(hero.id) : "";
    findHero(hero.id)->mark = other.empty() ? "" : nameTheme(other);
  }
}

void ClubArenaEmbattleMediator::confirmPut(const std::string& heroId, Callback<void()> put) {
  const std::string other = findOtherTheme(heroId);
  // A hero who is already on the board is only being moved, so the question is not asked again.
  if (other.empty() || !getLineUp().findHero(heroId).empty()) return put();
  if (isLastDefender(other)) return ui::toast(*this, std::to_string(ClubArenaRules::kLastHero));
  const std::string words =
      Strings::get("ClubArena_TakeOver",
                   {{"hero", Strings::get(findHero(heroId)->getConfig()["Name"].text())}, {"theme", nameTheme(other)}});
  ui::ask(*this, {"ClubArena_TakeOverTitle", words}, put);
}

// The board is compared with the saved teams, so the list shrinks as heroes are taken off the
// board or released.
std::vector<ClubArenaEmbattleMediator::TakenHero> ClubArenaEmbattleMediator::listTaken() {
  std::vector<TakenHero> taken;
  for (const auto& [place, heroId] : getLineUp().getHeroes())
    if (const std::string other = findOtherTheme(heroId); !other.empty()) taken.push_back({other, heroId});
  return taken;
}

// A theme in which the player has a rank must keep at least one hero. Heroes already on this board
// still count in the saved team, so they are subtracted: of three members with two on the board, 3
// - 2 = 1 and the last may not leave. With only one on the board, 3 - 1 = 2 and another may.
bool ClubArenaEmbattleMediator::isLastDefender(const std::string& themeId) {
  const ClubArenaThemeEntry* theme = _system->getThemeById(themeId);
  const auto leaving = std::ranges::count(listTaken(), themeId, &TakenHero::themeId);
  return theme && theme->getRank() > 0 &&
         _system->getClubArena().getTeamById(themeId)->getTeamMemberCount() - leaving <= 1;
}

// Takes heroes out of the teams of other themes. That waits until this team is saved, since the player may discard it.
void ClubArenaEmbattleMediator::release(std::vector<TakenHero> taken, Callback<void()> done) {
  if (taken.empty()) return done();
  // The names are copied, because `pop_back` destroys the entry they come from.
  const auto [themeId, heroId] = taken.back();
  taken.pop_back();
  // The next hero is released only after the reply for this one, until the list is empty and
  // `done` runs.
  _system->requestHeroDown(themeId, heroId, whileAlive([=, this] { release(taken, done); }));
}

// A challenge saves the team by itself. But it might be refused after a hero has left another team for it, so in that
// case the team is saved first.
void ClubArenaEmbattleMediator::save(SaveReason reason, Callback<void()> done) {
  const std::vector<TakenHero> taken = listTaken();
  if (reason == SaveReason::kFighting && taken.empty()) return done();
  // The other teams give up their heroes before this team claims them, so the order of the two
  // requests matters.
  release(taken, whileAlive([=, this] {
            _system->requestTeamUp(_themeId, getLineUp().getTeamData(0), [done](const Value&) { done(); });
          }));
}

void ClubArenaEmbattleMediator::fight() {
  // The line-up travels with the request, which is why a fight without taken heroes needs no save.
  _system->requestBattle(_themeId, _data["rank"].asInt(), _data["rid"].asText(), getLineUp().getTeamData(0),
                         whileAlive([this](const Value&) { leave(); }));
}

void ClubArenaEmbattleMediator::fill() { _system->requestAutoTeamUp(_themeId); }

// Both the reply to a battle and the events mapped in `enterWithData` can lead here.
// `std::exchange` returns the old flag, so only the first call dismisses the screen.
void ClubArenaEmbattleMediator::leave() {
  if (!std::exchange(_hasLeft, true)) dismiss();
}
