/*
 * Shows one owned hero with a portrait, a name plate and three panels, of which the chosen tab
 * shows one. `_heroId` and `_tab` are the state that everything else is drawn from: `turn` changes
 * the hero and redraws through `resumeWithData`, and `showTab` changes the panel. Requests go to
 * the collection system, and their success events come back to the handlers at the end. Those
 * events can arrive after the player has moved on to another hero or tab.
 */
#include "qel/gameplay/heroes/collection/view/hero/CollectionHeroMediator.h"

#include <algorithm>

#include "engine/nodes/Image.h"
#include "qel/assets/Shorthand.h"
#include "qel/assets/icons/IconFactory.h"
#include "qel/assets/roles/RoleFactory.h"
#include "qel/assets/widgets/RedPoint.h"
#include "qel/assets/widgets/TabController.h"
#include "qel/assets/widgets/TopInfoWidget.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/heroes/collection/CollectionEvents.h"
#include "qel/gameplay/heroes/collection/controller/CollectionSystem.h"
#include "qel/gameplay/heroes/collection/view/hero/FavorFoodWidget.h"
#include "qel/gameplay/heroes/collection/view/hero/FavorSecretWidget.h"
#include "qel/gameplay/heroes/collection/view/hero/HeroStoriesWidget.h"
#include "qel/gameplay/heroes/hero/controller/HeroArt.h"
#include "qel/gameplay/heroes/hero/controller/HeroCombatRise.h"
#include "qel/gameplay/heroes/hero/controller/HeroLookups.h"
#include "qel/gameplay/heroes/hero/view/widgets/HeroParts.h"
#include "qel/gameplay/player/develop/controller/DevelopSystem.h"
#include "qel/utils/qelAudio.h"

// The node joins the tree before the widget is bound to it. The template is defined here because
// only `setupUIViewHierarchy` uses it.
template <class Panel>
Panel* CollectionHeroMediator::addPanel() {
  const Ref<Node> node = Panel::createWidgetNode();
  child("panels")->addChild(node);
  return bindWidget<Panel>(node.get());
}

void CollectionHeroMediator::setupUIViewHierarchy(const Value& data) {
  bindWidget<TopInfoWidget>("topinfo_node", {.title = Strings::get("Home_Collection"),
                                             .currencyInfo = {"IR_Gold", "IR_Diamond"},
                                             .onBack = [this] { dismiss(); }});
  _heroId = data["heroId"].asText();
  // An unknown hero is replaced by the first owned one. `at(0)` throws on an empty list, so the
  // page needs a player with at least one hero.
  if (!_heroLookups->hasHero(_heroId)) _heroId = _heroLookups->getOwnHeroIds().at(0);
  // The panels must exist before `showHero` and `setupTabs` run below, since both use them.
  _foods = addPanel<FavorFoodWidget>();
  _secrets = addPanel<FavorSecretWidget>();
  _stories = addPanel<HeroStoriesWidget>();
  static constexpr ButtonHandler<CollectionHeroMediator> kBtnHandlers[] = {
      {"main.btn_left", &CollectionHeroMediator::onClickLeft},
      {"main.btn_right", &CollectionHeroMediator::onClickRight},
  };
  mapButtonHandlers(kBtnHandlers);
  for (const char* arrow : {"main.btn_left", "main.btn_right"})
    child(arrow)->setVisible(_heroLookups->getHeroCount() > 1);
  mapEventListener(EVT_COLLECT_RANK_SUCC, &CollectionHeroMediator::showRank);
  mapEventListener(EVT_COLLECT_UNLOCKFAVOR_SUCC, &CollectionHeroMediator::onFoodMade);
  mapEventListener(EVT_COLLECT_SECRETUNLOCK_SUCC, &CollectionHeroMediator::onSecretsUnlocked);
  mapEventListener(EVT_COLLECT_SECRETREWARD_SUCC, &CollectionHeroMediator::onSecretOpened);
  mapEventListener(EVT_COLLECT_STORYUNLOCK_SUCC, &CollectionHeroMediator::onStoryRead);
  // The hero comes before the tabs, because the foods and secrets panels must know their hero
  // before a tab refreshes them.
  showHero();
  // Out of range numbers go to the nearest tab: 0 becomes `kFoods` and 9 becomes `kStories`.
  setupTabs(std::clamp<int>(data["tabType"].asInt32(), kFoods, kStories));
  // The ranks come later, with the event that calls `showRank`. Until then the plate shows the
  // rank the hero already has.
  _collectionSystem->requestHeroesRank();
}

void CollectionHeroMediator::setupTabs(int firstTab) {
  const std::vector<Node*> tabs = {child("tabs.foods"), child("tabs.secrets"), child("tabs.stories")};
  // The red points read `_heroId` when they are checked, so they follow the player from hero to
  // hero and needn't be made again.
  RedPoint::addTo(tabs[0], [this] { return _collectionSystem->isHeroPhaseCanUnlock(_heroId); });
  RedPoint::addTo(tabs[1], [this] {
    return _collectionSystem->isHeroCanGetSecretReward(_heroId) || _collectionSystem->isHeroSecretCanUnlock(_heroId);
  });
  RedPoint::addTo(tabs[2], [this] { return CollectionSystem::isHeroStoryCanUnlock(_heroId); });
  autoManageObject(make<TabController>(tabs, onTab([this](int tab) { showTab(tab); })))->selectTabByTag(firstTab);
}

// The data isn't used. `turn` calls this as well, to redraw everything for a new hero on the same
// tab.
void CollectionHeroMediator::resumeWithData(const Value&) {
  showHero();
  showTab(_tab);
}

void CollectionHeroMediator::showTab(int tab) {
  _tab = tab;
  // The hero steps back behind the tables of food.
  child("stand.portrait")->setScale(tab == kFoods ? 0.72f : 1);
  child("stand.portrait")->setPosition(0, tab == kFoods ? 140 : 0);
  _foods->setVisible(tab == kFoods);
  _secrets->setVisible(tab == kSecrets);
  _stories->setVisible(tab == kStories);
  if (tab == kSecrets) return showSecrets();
  if (tab == kStories) return _stories->refreshStories(_heroId);
  _foods->refreshFavorPanel();
  _foods->playBottomAnim();
}

// Gives the hero to the foods and secrets panels but doesn't refresh them; `showTab` does that.
// The stories panel gets the hero's id with each refresh instead.
void CollectionHeroMediator::showHero() {
  const Hero& hero = *_heroLookups->getHeroById(_heroId);
  child<Image>("stand.portrait")->setPicture(RoleFactory::createRolePicPath(hero.getModelId(), RolePicType::kPortrait));
  setText("main.plate.txt_name", HeroArt::getHeroName(_heroId, hero.getQuality()).name);
  ui::putInto(child("main.plate.rarity"), IconFactory::createRareIcon(hero.getRareity()), 0.8f);
  showRank();
  const Value info = Value::map({{"heroId", _heroId}});
  _foods->updateInfo(info);
  _secrets->updateInfo(info);
}

void CollectionHeroMediator::showRank() {
  const int rank = _heroLookups->getHeroById(_heroId)->getRank();
  // A rank of 0 or less means that there is none to show, so the text is cleared.
  setText("main.plate.txt_rank", rank > 0 ? Strings::get("Collection_Rank", {{"rank", rank}}) : "");
}

// Opening the tab is enough to unlock what is ready. The panel is first drawn in its old state,
// and the change is played when `onSecretsUnlocked` gets the answer.
void CollectionHeroMediator::showSecrets() {
  _secrets->refreshSecretPanel();
  const std::vector<std::string> ready = _collectionSystem->getHeroRecord(_heroId)->getCanUnlockSecrets();
  if (ready.empty()) return;
  // Noted before the request, so that the handler can tell whether the answer still concerns the
  // hero on display.
  _unlockingHeroId = _heroId;
  _collectionSystem->requestUnlockSecret(_heroId, ready);
}

// Goes around in a circle. The count is added because the remainder of a negative number is
// negative in C++: with 5 heroes, a step left from index 0 gives (0 - 1 + 5) % 5 = 4, and a step
// right from 4 gives 10 % 5 = 0.
void CollectionHeroMediator::turn(int steps) {
  const std::vector<std::string> heroIds = _collectionSystem->getCollectHeroConfigIds().owned;
  const ptrdiff_t count = std::ssize(heroIds), index = std::ranges::find(heroIds, _heroId) - heroIds.begin();
  if (count == 0) return;
  DevelopSystem::removeCombatChange(getView());
  _heroId = heroIds[static_cast<size_t>((index + steps + count) % count)];
  qelAudio::play("Se_Click_Next");
  resumeWithData({});
  // Sent after `_heroId` has changed, because the tabs' red points depend on it.
  dispatch(Event(EVT_REDPOINT_REFRESH));
}

void CollectionHeroMediator::onFoodMade() {
  _foods->refreshFavorPanel({}, true);
  _combatRise->checkCombatChange(_heroId, getView());
}

void CollectionHeroMediator::onSecretsUnlocked(const Event& event) {
  // If the player has left the tab or the hero, the animation is dropped. `showSecrets` draws the
  // panel afresh the next time the tab opens.
  if (_tab == kSecrets && _unlockingHeroId == _heroId) _secrets->playUnlockSecretAnim(event.getData()["oldIdList"]);
}

void CollectionHeroMediator::onSecretOpened(const Event& event) {
  _secrets->refreshSecretPanel();
  _developSystem->showRewards(event.getData()["response"]);
}

void CollectionHeroMediator::onStoryRead(const Event& event) {
  _stories->refreshStories(_heroId);
  _developSystem->showRewards(event.getData()["response"]);
}
