// What stands around the boards of `EmbattleMediator`: numbers, school buff, rules, filter and buttons.

#include <algorithm>
#include <map>

#include "engine/nodes/RichText.h"
#include "engine/widgets/ScrollViews.h"
#include "foundation/Format.h"
#include "qel/assets/actions/ActionLibrary.h"
#include "qel/assets/style/LayoutFunctions.h"
#include "qel/assets/style/Markup.h"
#include "qel/assets/style/PictureNames.h"
#include "qel/base/systems/SystemKeeper.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/heroes/heritage/view/team/HeritageIconInfoWidget.h"
#include "qel/gameplay/heroes/hero/controller/HeroLookups.h"
#include "qel/gameplay/heroes/hero/model/skill/AttributeList.h"
#include "qel/gameplay/heroes/hero/team/CombatSystem.h"
#include "qel/gameplay/heroes/team/view/EmbattleMediator.h"
#include "qel/gameplay/heroes/team/view/TeamHeroListWidget.h"
#include "qel/gameplay/heroes/team/view/TeamSchoolWidget.h"
#include "qel/rules/effects/PlaceTargets.h"
#include "qel/rules/strength/Strength.h"

namespace {

constexpr float kEmbattleMargin = 10, kTabsWidth = 180, kSideWidth = 226;

Ref<Node> createRuleNote(std::string_view text, float width) {
  constexpr float kPadding = 13;
  Ref<RichText> words = GameStyle::createRichText(text, width - 2 * kPadding, 16, Color::hex(0xe4ebf8));
  auto note = make<Panel>(Size{width, words->getHeight() + 2 * kPadding});
  note->setPicture("bg_glass.png");
  words->setAnchorPoint({0, 0});
  words->setPosition(kPadding, kPadding);
  note->addChild(words);
  return note;
}

// Shows beside each hero type the type that its heroes hit harder. Returns false if no hero hits any type harder.
bool fillRestraints(Node& panel, const std::vector<EmbattleHero>& heroes) {
  bool hasAny = false;
  for (const EmbattleHero& hero : heroes)
    for (std::string_view target : {HeroType::kDPS, HeroType::kGank, HeroType::kTank}) {
      const HeroPrototype* prototype = HeroPrototype::find(hero.icon["id"].text());
      if (!prototype || !prototype->getRestrainAttrMap().contains(std::string(target) + "HURTRATE")) continue;
      Node* pair = panel.child(hero.getConfig()["Type"].text());
      pair->child<Image>("target")->setPicture(GameStyle::getHeroTypePicName(target));
      pair->setVisible(hasAny = true);
    }
  return hasAny;
}

}  // namespace

// Battlefields stand side by side, rows of slots one below the other. The boards shrink if there is too little room.
void EmbattleMediator::placeBoards() {
  const bool isStacked = !_shownBoards.empty() && _setup.looks[size_t(_shownBoards.front())].slotColumns > 0;
  const bool hasSide = _boards.size() == 1;
  child("side")->setVisible(hasSide);
  const float left = child("tabs")->isVisible() ? kTabsWidth : kEmbattleMargin;
  child("band.numbers")->setPosition(left - kEmbattleMargin, 0);
  const Rect room{left, 126, child("main")->getWidth() - left - (hasSide ? kSideWidth : kEmbattleMargin), 390};

  constexpr float kGap = 14;
  Size all;
  for (const Ref<TeamMatrixWidget>& board : _boards) {
    const Size size = board->getView()->getContentSize();
    all = isStacked ? Size{std::max(all.width, size.width), all.height + size.height + kGap}
                    : Size{all.width + size.width + kGap, size.height};
  }
  const float scale = std::min({1.f, room.width / all.width, (room.height + kGap) / all.height});
  const Vec2 centre = room.middle();
  float before = -(isStacked ? all.height : all.width) / 2;
  for (const Ref<TeamMatrixWidget>& board : _boards) {
    Node* node = board->getView();
    const float length = (isStacked ? node->getHeight() : node->getWidth()) + kGap;
    const float middle = (before + length / 2) * scale;
    node->setScale(scale);
    node->setPosition(centre + (isStacked ? Vec2{0, -middle} : Vec2{middle, 0}));
    before += length;
  }
}

void EmbattleMediator::arrangeButtons() {
  child("bottom_panel.button_battle")->setVisible(_setup.showFightBtn);
  child("bottom_panel.button_save")->setVisible(_setup.showSaveBtn);
  child("bottom_panel.filter")->setVisible(_setup.showScreenBtn);
  float right = child("bottom_panel")->getWidth() - kEmbattleMargin;
  for (const char* name : {"button_battle", "button_save", "button_embattle"}) {
    Node* button = child("bottom_panel")->child(name);
    if (!button->isVisible()) continue;
    button->setPosition(right - button->getWidth(), button->getPosition().y);
    right -= button->getWidth() + kEmbattleMargin;
  }
  const float left = _setup.showScreenBtn ? child("bottom_panel.filter")->getBoundingBox().right() : kEmbattleMargin;
  _list->getView()->setPosition(left, 0);
  _list->setWidth(right - left);
}

void EmbattleMediator::onClickFilter(std::string_view heroType) {
  for (const Ref<Node>& button : child("bottom_panel.filter")->getChildren())
    button->setOpacity(button->getName() == heroType ? 255 : 110);
  std::vector<std::string> ids;
  for (const EmbattleHero& hero : _setup.heroes)
    if (heroType == "ALL" || hero.getConfig()["Type"].text() == heroType) ids.push_back(hero.id);
  _list->updateHeroList(std::move(ids));
}

int64_t EmbattleMediator::measureCombat() const {
  if (_setup.hasWaves) return measureTeam(_setup.lineUp.getWaves());
  int64_t combat = 0;
  for (int board : _shownBoards) combat += measureTeam(_setup.lineUp.getTeam(board));
  return combat;
}

int64_t EmbattleMediator::measureTeam(TeamRecord own) const {
  int64_t lent = 0;
  const auto takeOutLent = [&](Value& places) {
    const Value all = places;
    for (const auto& [place, heroId] : all.entries()) {
      const auto hero = std::ranges::find(_setup.heroes, heroId.text(), &EmbattleHero::id);
      if (hero == _setup.heroes.end() || !hero->isLent) continue;
      lent += hero->combat;
      places.erase(place);
    }
  };
  std::ranges::for_each(own.waves, takeOutLent);
  takeOutLent(own.seats);
  return lent + _heroLookups->getStrength().getTeamCombat(own.toValue(), _setup.teamType, _setup.env);
}

void EmbattleMediator::showNumbers() {
  const int64_t combat = measureCombat();
  int placed = 0, most = 0;
  for (int board : _shownBoards) {
    const BoardRules& rules = _setup.lineUp.getRules(board);
    placed += _setup.lineUp.getOnTeamCount(board);
    most += std::min(rules.maxHeroNumber, rules.battleField);
  }
  Node* numbers = child("band.numbers");
  numbers->setText("txt_combat", std::to_string(combat));
  numbers->setText("count.txt", StringFormat("{}/{}", placed, most));
  numbers->child("power")->setVisible(_setup.initPower.has_value());
  numbers->setText("power.txt", std::to_string(_setup.initPower.value_or(0)));
  numbers->child("extra")->setPosition(
      numbers->child(_setup.initPower ? "power" : "count")->getBoundingBox().right() + kEmbattleMargin, 2);
  if (Node* label = numbers->child("txt_combat"); _shownCombat > 0 && combat > _shownCombat)
    label->runAction(NumLabelScaleAction(label));
  _shownCombat = combat;
}

std::vector<const EmbattleHero*> EmbattleMediator::listFielded() const {
  std::vector<const EmbattleHero*> fielded;
  for (const auto& [place, heroId] : _setup.lineUp.getHeroes()) {
    const auto hero = std::ranges::find(_setup.heroes, heroId, &EmbattleHero::id);
    if (hero != _setup.heroes.end() && !_shownBoards.empty() && place.board == _shownBoards.front())
      fielded.push_back(&*hero);
  }
  return fielded;
}

std::vector<std::string> EmbattleMediator::getSectTypes() const {
  std::vector<std::string> sectTypes;
  for (const EmbattleHero* hero : listFielded()) sectTypes.push_back(hero->getConfig()["SectType"].asText());
  return sectTypes;
}

// Shows the heritage icons above the mode's notes, which then have less room. A note that would be cut off is hidden;
// the button for the rules shows all notes.
void EmbattleMediator::showHeritage() {
  constexpr float kNotesHeight = 192, kGap = 6;
  Value heroMap = Value::map();
  if (!_setup.hideSchool && getInjector()->getInstance<SystemKeeper>()->isUnlock("Heritage_System"))
    for (const EmbattleHero* hero : listFielded()) heroMap.set(hero->icon["id"].text(), true);
  _heritage->refreshView(heroMap, _setup.heritageView);
  const bool isShown = !_heritage->getEntries().empty();
  _heritage->setVisible(isShown);
  auto* notes = child<ListView>("side.extra");
  const float height = kNotesHeight - (isShown ? _heritage->getView()->getHeight() + kGap : 0);
  if (height != notes->getHeight()) {
    GameStyle::setContentHeight(notes, height);
    notes->scrollToPercentVertical(0, 0);
  }
  float room = height;
  for (const Ref<Node>& note : notes->getItems()) {
    note->setVisible(note->getHeight() <= room);
    room -= note->getHeight() + kGap;
  }
}

void EmbattleMediator::showSchoolBuff() {
  child("band.buff")->setVisible(!_setup.hideSchool);
  child("side.school")->setVisible(!_setup.hideSchool);
  const std::optional<TeamRules::SchoolBuff> buff = TeamRules::parseTeamActive(getSectTypes());
  _schoolBuff->setupView(buff ? std::optional(buff->index) : std::nullopt, buff ? buff->sectType : "");
  setText("side.school.txt_desc",
          buff ? TeamSchoolWidget::describeEffects(buff->getConfig()["Skill"]) : Strings::get("Team_Buff_None"));
}

// Returns the mode's own rules, then what the player's heroes gain by standing in a row or in this team.
std::vector<std::string> EmbattleMediator::listRules() const {
  std::map<std::pair<std::string_view, int>, AttrEffect> forPlaces;
  for (const AttrEffect& effect : _heroLookups->getStrength().getEffectManager().getRangeAttrCache())
    if (effect.countsIn(_setup.env) && (reachesPlace(effect.target, 1, _setup.teamType) ||
                                        reachesPlace(effect.target, TeamRules::kLastPosition, _setup.teamType)))
      if (const auto [sum, isNew] = forPlaces.try_emplace({effect.target, effect.kind}, effect); !isNew)
        sum->second.attrNum += effect.attrNum;
  std::vector<std::string> rules = _setup.rules;
  for (const auto& [place, sum] : forPlaces) rules.push_back(listAttributes({sum}));
  return rules;
}

void EmbattleMediator::showRuleTexts() {
  child("side.restraint")
      ->setVisible(!_setup.hideRestraintNode && fillRestraints(*child("side.restraint"), _setup.heroes));
  const std::vector<std::string> rules = listRules();
  child("band.btn_rules")->setVisible(!rules.empty());
  auto* notes = child<ListView>("side.extra");
  notes->removeAllItems();
  for (const std::string& rule : rules) notes->pushItem(createRuleNote(rule, notes->getWidth()));
  if (rules.empty()) notes->pushItem(createRuleNote(Strings::get("Team_Hint"), notes->getWidth()));
}

void EmbattleMediator::onClickSchoolBuff() {
  Value sectTypes = Value::list();
  for (const std::string& sectType : getSectTypes()) sectTypes.add(sectType);
  dispatch(PopupEvent("TeamEmbattleRuleView", Value::map({{"teamNow", sectTypes}})));
}

void EmbattleMediator::onClickRules() {
  Value rules = Value::list();
  for (const std::string& rule : listRules()) rules.add(rule);
  dispatch(
      PopupEvent("SpStageRuleView",
                 Value::map({{"title", Strings::get("Team_Rules")}, {"ruleList", rules}, {"needStringify", true}})));
}
