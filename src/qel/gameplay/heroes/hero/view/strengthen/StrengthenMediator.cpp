/*
 * Runs the hero screen: a list of heroes, a column of tabs and one page that belongs to the chosen
 * tab. Choices of hero or tab meet in show(), which settles on an open tab, replaces the page if
 * the tab differs and then refreshes the portrait, list, buttons and page. _heroId, _tabType and
 * _previewLevel are the state these parts share. _tab stays null until the first show(), and the
 * handlers for syncs and red points do nothing before that.
 */
#include "qel/gameplay/heroes/hero/view/strengthen/StrengthenMediator.h"

#include <algorithm>

#include "engine/widgets/Layouts.h"
#include "engine/widgets/Widgets.h"
#include "qel/assets/PlayerFacts.h"
#include "qel/assets/Shorthand.h"
#include "qel/assets/actions/ActionLibrary.h"
#include "qel/assets/widgets/RedPoint.h"
#include "qel/assets/widgets/TopInfoWidget.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/base/systems/SystemKeeper.h"
#include "qel/base/text/HeroAttrTypeConfig.h"
#include "qel/base/text/Strings.h"
#include "qel/base/view/FitView.h"
#include "qel/gameplay/heroes/hero/HeroEvents.h"
#include "qel/gameplay/heroes/hero/controller/HeroCombatRise.h"
#include "qel/gameplay/heroes/hero/controller/HeroProfiles.h"
#include "qel/gameplay/heroes/hero/controller/HeroRedPoints.h"
#include "qel/gameplay/heroes/hero/team/TeamBook.h"
#include "qel/gameplay/heroes/hero/view/strengthen/StrengthenHeroList.h"
#include "qel/gameplay/heroes/hero/view/widgets/HeroBaseAttrWidget.h"
#include "qel/gameplay/heroes/hero/view/widgets/HeroShowWidget.h"
#include "qel/gameplay/heroes/hero/view/widgets/HeroSkillShowWidget.h"
#include "qel/gameplay/player/develop/controller/DevelopSystem.h"
#include "qel/utils/Guide.h"
#include "qel/utils/GuideState.h"
#include "qel/utils/qelAudio.h"
#include "qel/utils/toast/ToastEvent.h"
#include "vosk/Injector.h"

namespace {

// Buttons are named here once and found again by the same name, both for layout and for guides.
std::string tabButtonName(StrengthenViewType type) { return "tab_" + std::to_string(static_cast<int>(type)); }

// Returns null for a type that has no registered tab.
const StrengthenTabEntry* findTabEntry(StrengthenViewType type) {
  const auto found = StrengthenTabEntry::getAll().find(type);
  return found == StrengthenTabEntry::getAll().end() ? nullptr : found->second;
}

}  // namespace

void StrengthenMediator::onRegister() {
  QelAreaViewMediator::onRegister();
  mapEventListener(EVT_PLAYER_SYNCHRONIZED, &StrengthenMediator::onPlayerSynchronized);
  mapEventListener(EVT_REDPOINT_REFRESH, &StrengthenMediator::refreshAllRedPoint);
  for (EventType rise : {EVT_HEROSKILLUP_SUCC, EVT_HEROSKILLONCEUP_SUCC, EVT_HEROSKILLUNLOCK_SUCC, EVT_HEROVELARUP_SUCC,
                         EVT_HEROINNERATTRIBUTEPOINT_SUCC, EVT_HEROINNERATTRIBUTEPAGE_SUCC})
    mapEventListener(rise, &StrengthenMediator::showRise);
}

void StrengthenMediator::setupUIViewHierarchy(const Value& data) {
  QelAreaViewMediator::setupUIViewHierarchy(data);
  _data = data;
  _topInfo = bindWidget<TopInfoWidget>("topinfo_node", {.title = Strings::get("Strengthen_Title"),
                                                        .currencyInfo = {"IR_Power", "IR_Diamond", "IR_Gold"},
                                                        .onBack = bind(&StrengthenMediator::onClickBack)});
  _heroShow = bindWidget<HeroShowWidget>("main.hero");
  _heroShow->getInfoBtn()->setVisible(true);
  ui::onTap(*this, _heroShow->getInfoBtn(), [this] { onClickHeroInfo(); });
  for (const StrengthenDoor* door : StrengthenDoor::getAll())
    ui::onTap(*this, _heroShow->getButton(door->button), [this, door] { openForHero(door->view); });
  _baseAttr = bindWidget<HeroBaseAttrWidget>("main.attr");
  _baseAttr->setEnterInitState();
  _baseAttr->runBaseEnterAnim();
  addTabButtons();

  _developSystem->getTeamBook()->activeTeam();
  for (const char* path : {"main.heroes_ground", "main.heroes"}) heightenWithWindow(*child(path));
  _list = bindWidget<StrengthenHeroList>("main.heroes", {.onSelect = bind(&StrengthenMediator::onSelectHero)});
  // Must come before chooseFirstHero(), which searches the ids that this call loads.
  _list->reorder();
  const std::string heroId = chooseFirstHero(data);
  // Without a single hero to show, _tab stays null, and resuming, syncs and red point events then
  // leave the screen alone.
  if (heroId.empty()) return;
  // The tab comes from `tabType`, else from `guideTabType`, else it is 1.
  show(heroId, static_cast<StrengthenViewType>(data["tabType"].asInt32(data["guideTabType"].asInt32(1))));
  setupClickEnvs();
  reportSoon({"strengthen_hero_view", "enter_stage_strength"});
}

void StrengthenMediator::resumeWithData(const Value& data) {
  QelAreaViewMediator::resumeWithData(data);
  if (!_tab) return;
  _developSystem->getTeamBook()->activeTeam();
  _list->reorder();
  // A screen that returns here may name another hero, but only an owned one is taken. Otherwise
  // the current hero stays, and likewise the current tab if none is given.
  const bool isLedHere = _heroProfiles->hasHero(data["heroId"].text());
  show(isLedHere ? data["heroId"].asText() : _heroId,
       static_cast<StrengthenViewType>(data["tabType"].asInt32(int(_tabType))));
  setupClickEnvs();
  reportSoon({"enter_stage_strength"});
}

void StrengthenMediator::onRemove() {
  sendEatenItems();
  QelAreaViewMediator::onRemove();
}

// Tries `id`, then `heroId`, and accepts any hero with a profile, owned or not. Failing that, it
// takes the first owned hero in list order, then the first of all, and returns an empty string if
// the list is empty.
std::string StrengthenMediator::chooseFirstHero(const Value& data) const {
  const std::string wanted = (data["id"].isOn() ? data["id"] : data["heroId"]).asText();
  if (_heroProfiles->getHeroProById(wanted)) return wanted;
  const std::vector<std::string>& ids = _list->getHeroIds();
  const auto owned = std::ranges::find_if(ids, [this](const std::string& id) { return _heroProfiles->hasHero(id); });
  return owned != ids.end() ? *owned : ids.empty() ? "" : ids.front();
}

void StrengthenMediator::addTabButtons() {
  for (const auto& [type, entry] : StrengthenTabEntry::getAll()) {
    // The clones get no position here, since showTabButtons() stacks them anew for each hero.
    Ref<Node> button = child("clone_tab")->clone();
    button->setName(tabButtonName(type));
    for (const char* look : {"dark.txt", "light.txt"}) button->setText(look, Strings::get(entry->facts.name));
    ui::onTap(*this, button.get(), [this, type] { onClickTab(type); });
    child("main.tabs")->addChild(button);
  }
}

bool StrengthenMediator::hasTab(StrengthenViewType type) const {
  const StrengthenTabEntry* entry = findTabEntry(type);
  const Hero* hero = _heroProfiles->getHeroById(_heroId);
  // A hero that the player doesn't own has just the kShow tab.
  if (!entry || !hero) return type == StrengthenViewType::kShow;
  // A tab without an isFor test suits every hero.
  return _systemKeeper->canShow(entry->facts.unlockId) && (!entry->facts.isFor || entry->facts.isFor(*hero));
}

bool StrengthenMediator::isTabOpen(StrengthenViewType type) const {
  // A tab can exist for the hero and still be locked. Such a tab keeps its button, greyed and with
  // a lock, but show() won't open it.
  return hasTab(type) && _systemKeeper->isUnlock(findTabEntry(type)->facts.unlockId);
}

// Shows the hero on that tab, or on the first tab if the hero lacks the chosen one or it is locked.
void StrengthenMediator::show(const std::string& heroId, StrengthenViewType type) {
  // Goes out before anything changes, so listeners still find the old hero and page in place.
  sendEatenItems();
  if (heroId != _heroId) DevelopSystem::removeCombatChange(child("main.rise"));
  _heroId = heroId;
  // A previewed level belongs to the hero and page being left, so even a repeated show() of the
  // same hero returns to the real level.
  _previewLevel.reset();
  if (!isTabOpen(type)) type = StrengthenViewType::kShow;
  // On the same tab the page is kept and only told of the new hero at the end, which makes
  // switching heroes cheap.
  if (!_tab || type != _tabType) openPage(type);
  showHero();
  _list->select(heroId);
  showTabButtons();
  _tab->refreshView(heroId);
}

void StrengthenMediator::openPage(StrengthenViewType type) {
  Node* place = child("main.page");
  // The tab object works on the nodes of its page, so it is released before they are removed. The
  // exchange also clears _tab, so it doesn't point to a released object while the new page loads.
  if (_tab) releaseObject(std::exchange(_tab, nullptr));
  place->removeAllChildren();
  _tabType = type;
  _baseAttr->refreshViewPosByType(type);
  const StrengthenTabEntry& entry = *findTabEntry(type);
  const Ref<Node> page = Layouts::load(entry.facts.layout);
  place->addChild(page);
  _tab = autoManageObject(entry.make(page.get()));
  _tab->setMediator(this);
  // Injection comes before setupView(), so that the tab can use its injected members there.
  getInjector()->injectInto(_tab);
  _tab->setupView(this, _heroId);
}

void StrengthenMediator::showHero() {
  // Draws the real level and combat first. A preview then overwrites them below, so this call
  // can't be moved after it.
  _heroShow->showHero(_heroId);
  const Hero* hero = _heroProfiles->getHeroById(_heroId);
  for (const StrengthenDoor* door : StrengthenDoor::getAll())
    _heroShow->getButton(door->button)->setVisible(door->isOpen(*getInjector(), _heroId));
  _heroShow->getAwakeBtn()->child("red_point")->setVisible(_redPoints->hasRedPointAwake(_heroId));
  _heroShow->stackButtons();
  Value attributes = _heroProfiles->getAttrInfoByHeroId(_heroId);
  // Once the hero has really reached the previewed level, the two are equal and the real values
  // are shown without a reset of the preview.
  if (hero && _previewLevel && _previewLevel != hero->getLevel()) {
    const HeroMeasure preview = hero->preview({*_previewLevel, hero->getStar(), hero->getQuality()});
    // The preview replaces just these three attributes. The others keep their current values.
    for (std::string_view kind : {HeroAttributeType::kAttack, HeroAttributeType::kDefense, HeroAttributeType::kHp})
      attributes.set(kind, Value(HeroAttrTypeConfig::changePercentAttrNumStr(kind, preview.attributes[kind])).asInt());
    _heroShow->setLevel(*_previewLevel);
    _heroShow->setCombat(preview.combat);
  }
  _baseAttr->refreshView(Value::map({{"attrData", attributes}, {"notHasHero", !hero}}));
}

void StrengthenMediator::showTabButtons() {
  Node* tabs = child("main.tabs");
  float top = tabs->getHeight();
  for (const auto& [type, entry] : StrengthenTabEntry::getAll()) {
    Node* button = tabs->child(tabButtonName(type));
    button->setVisible(hasTab(type));
    // Hidden tabs take no room, so the visible ones close up.
    if (!button->isVisible()) continue;
    // Buttons are stacked from the top down. With a column 400 high and buttons 60 high, the first
    // is centred at 370, top falls to 334 and the second is centred at 304.
    button->setPosition(tabs->getWidth() / 2, top - button->getHeight() / 2);
    top -= button->getHeight() + 6;
    const bool isOpen = isTabOpen(type);
    button->child("light")->setVisible(type == _tabType);
    button->child("dark")->setVisible(type != _tabType);
    button->child("dark")->setGray(!isOpen);
    button->child("lock")->setVisible(!isOpen);
    // A locked tab shows no red point, even if there is something to do behind it.
    button->child("red_point")->setVisible(isOpen && _redPoints->getRedPointByType(_heroId, type));
  }
}

void StrengthenMediator::previewViewByLevelUp(int level, bool hasAction) {
  const Hero* hero = _heroProfiles->getHeroById(_heroId);
  if (!hero) return;
  // Compared with the last preview, or with the real level if there is none, and so worked out
  // before the exchange below. For a hero at level 10, previewing 12 is a rise, but going from 12
  // back to 11 is not, though 11 is above the real level.
  const bool hasRisen = hasAction && level > _previewLevel.value_or(hero->getLevel());
  // An unchanged level skips the redraw, as repeated calls with the same value need none.
  if (std::exchange(_previewLevel, level) != level) showHero();
  const int64_t combat = hero->preview({level, hero->getStar(), hero->getQuality()}).combat;
  // A fall, or a call without action, hands the new combat to saveHeroCombat() and plays nothing.
  // Only a rise runs the animation and the check for a combat change.
  if (!hasRisen) return _combatRise->saveHeroCombat(_heroId, combat);
  _baseAttr->runAnim();
  _combatRise->checkCombatChange(_heroId, child("main.rise"), combat);
}

// Shared by all the success events mapped in onRegister(). It does nothing if the hero on show
// isn't owned.
void StrengthenMediator::showRise() {
  if (!_heroProfiles->hasHero(_heroId)) return;
  qelAudio::play("Se_Effect_Tech_Up");
  _heroShow->refreshBackImg();
  _heroShow->playUpAnim();
  _baseAttr->runAnim();
  _combatRise->checkCombatChange(_heroId, child("main.rise"));
}

void StrengthenMediator::showNewStar() {
  showRise();
  _heroShow->playNewStar();
}

void StrengthenMediator::showSkillCard(std::string_view skillId, int level, bool isLock) {
  // The card is made on first use and kept, so later calls only refill it.
  if (!_skillCard) {
    const Ref<Node> node = HeroSkillShowWidget::createWidgetNode();
    node->setName("skill_card");
    getViewTipNode()->addChild(node);
    _skillCard = bindWidget<HeroSkillShowWidget>(node.get());
  }
  _skillCard->refreshView(
      Value::map({{"skillId", skillId}, {"level", level}, {"isLock", isLock}, {"heroId", _heroId}}));
  // The height is read after the refresh, because it can differ with the skill's text. Half of it
  // is subtracted to place the card by its middle.
  _skillCard->getView()->setPosition(0, -_skillCard->getViewHeight() / 2);
}

void StrengthenMediator::refreshAllRedPoint() {
  if (!_tab) return;
  _list->refreshView();
  showTabButtons();
}

void StrengthenMediator::onPlayerSynchronized() {
  if (!_tab) return;
  // The preview is kept through a sync, so a level the player is still trying out doesn't vanish
  // from the portrait.
  showHero();
  refreshAllRedPoint();
  _tab->refreshView();
}

// Sent before the hero, the tab or the screen changes. One action can send it twice: a tap on a
// tab does so in onClickTab() and again in show().
void StrengthenMediator::sendEatenItems() { dispatch(Event(EVT_SENDHEROUPSENDMESS_SUCC)); }

void StrengthenMediator::onSelectHero(const std::string& heroId) {
  qelAudio::play("Se_Click_Common_Selected");
  // A tap on the chosen hero only plays the sound, which spares the page a refresh and keeps its
  // preview.
  if (heroId != _heroId) show(heroId, _tabType);
}

void StrengthenMediator::onClickTab(StrengthenViewType type) {
  // A locked tab explains itself with a tip and leaves the page alone. The entry can't be null
  // here, since buttons are made only for registered tabs.
  if (const auto unlock = _systemKeeper->isUnlock(findTabEntry(type)->facts.unlockId); !unlock)
    return void(dispatch(ShowTipEvent(unlock.tip)));
  qelAudio::play("Se_Click_Common_Tab");
  // The page is opened anew even if it is on show, since a guide that taps the tab waits for the page's reports.
  sendEatenItems();
  // show() replaces the page only when the type differs, so the same type has to be handled here.
  if (type == _tabType) openPage(type);
  show(_heroId, type);
}

void StrengthenMediator::onClickHeroInfo() {
  qelAudio::play("Se_Click_Common_1");
  sendEatenItems();
  dispatch(ViewEvent(EVT_PUSH_VIEW, "HeroInfoShowView", {},
                     Value::map({{"showArrow", true}, {"heroId", _heroId}, {"enterView", "StrengthenView"}})));
}

void StrengthenMediator::openForHero(std::string_view viewName) {
  qelAudio::play("Se_Click_Common_1");
  sendEatenItems();
  dispatch(ViewEvent(EVT_PUSH_VIEW, viewName, {}, Value::map({{"heroId", _heroId}})));
}

Node* StrengthenMediator::getBackNode() const { return _topInfo->getBtnBack(); }

void StrengthenMediator::onClickBack() {
  sendEatenItems();
  // For a player who came from that view, back first returns to the kShow tab and only the next
  // tap leaves the screen.
  if (_data["enterView"] == "HeroShowView" && _tabType != StrengthenViewType::kShow)
    return show(_heroId, StrengthenViewType::kShow);
  dismiss();
}

// Offers heroes and tabs to the guides as things to tap. It runs after show(), when the list and
// the tab buttons are in place.
void StrengthenMediator::setupClickEnvs() {
  const auto offerHero = [this](const char* envId, const std::string& heroId) {
    // A hero out of sight has no cell and is left out, which is why the list is scrolled first.
    if (Node* cell = _list->getCell(heroId))
      setClickEnv(*this, envId, cell, whileAlive([this, heroId](Node*, TouchEventType type) {
        // Taps from a guide take the same path as those on the list, and only the end of the touch
        // counts.
        if (type == TouchEventType::kEnded) onSelectHero(heroId);
      }));
  };
  const std::string taught = ConfigReader::getConfigValue("Guide_EvolutionHero").asText();
  // During a guide the hero it teaches with must be in sight. Otherwise the list moves to the hero
  // on show.
  _list->bringIntoSight(isGuiding(*this) ? taught : _heroId);
  offerHero("strengthen.hero_1", _list->getHeroIds().front());
  offerHero("strengthen.hero_tavesh", taught);
  offerHero("strengthen.hero_tavesh_1", taught);
  for (const auto& [type, entry] : StrengthenTabEntry::getAll())
    if (entry->facts.clickEnv)
      setClickEnv(*this, entry->facts.clickEnv, child("main.tabs")->child(tabButtonName(type)));
}

// Reports to the guides once the list of heroes has been drawn.
void StrengthenMediator::reportSoon(std::vector<const char*> waits) {
  // The names are copied into the action, since the parameter is gone by the time it runs.
  getView()->runAction(DelayAction(whileAlive([this, waits] {
    for (const char* wait : waits) notifyWaiting(*this, wait);
  })));
}
