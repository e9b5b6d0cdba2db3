/*
 * Runs the album screen: four tabs with a page each, two buttons to other screens, and a header
 * with progress figures. Setup builds the tabs, picks the first page and fills the header; after
 * that, `showPage` switches pages and `refresh` updates the header, the tabs and the page on
 * display. Locks are asked from the system keeper whenever they matter, through `checkOpen` for
 * taps, so a feature that opens meanwhile works without rebuilding the screen.
 */
#include "qel/gameplay/heroes/collection/view/album/CollectionMainMediator.h"

#include <cmath>

#include "qel/assets/PlayerFacts.h"
#include "qel/assets/Shorthand.h"
#include "qel/assets/widgets/RedPoint.h"
#include "qel/assets/widgets/TabBtnWidget.h"
#include "qel/assets/widgets/TopInfoWidget.h"
#include "qel/base/scene/BaseSceneMediator.h"
#include "qel/base/systems/SystemKeeper.h"
#include "qel/base/text/Strings.h"
#include "qel/base/view/ViewEvents.h"
#include "qel/gameplay/heroes/collection/controller/CollectionSystem.h"
#include "qel/gameplay/heroes/collection/view/album/CollectFilesPage.h"
#include "qel/gameplay/heroes/collection/view/album/CollectHeroesPage.h"
#include "qel/gameplay/heroes/collection/view/album/CollectMemoriesPage.h"
#include "qel/gameplay/heroes/collection/view/album/CollectTeamsPage.h"
#include "qel/gameplay/heroes/garageKit/controller/GarageKitSystem.h"
#include "qel/utils/qelAudio.h"
#include "qel/utils/toast/ToastEvent.h"

namespace {

// The heroes and memories tabs share one feature, so they are locked and unlocked together.
const char* getTabFeature(int tab) {
  if (tab == CollectionMainMediator::kTeams) return "Collect_Collection";
  return tab == CollectionMainMediator::kFiles ? "Collect_File" : "Collect_System";
}

}  // namespace

void CollectionMainMediator::setupUIViewHierarchy(const Value& data) {
  bindWidget<TopInfoWidget>("topinfo_node", {.title = Strings::get("Home_Collection"),
                                             .currencyInfo = {"IR_Gold", "IR_Diamond"},
                                             .onBack = [this] { dismiss(); }});
  setupDoor("main.btn_room", "CollectionRoom", "ExhibitionView");
  setupDoor("main.btn_kits", "GarageKit_System", "GarageKitMainView");
  RedPoint::addTo(child("main.btn_kits"), [this] { return _garageKitSystem->hasRedPoint(); });
  _tabs = bindWidget<TabBtnWidget>("main.tabs", {});
  _tabs->initTabBtn(describeTabs(), {.hideBg = true, .ignoreRedSelectState = true, .soundId = "Se_Effect_Album"});
  const int wanted = data["tabType"].asInt32();
  // The range is checked before the lock. A number outside 1 to 4, or the number of a locked tab,
  // leads to the heroes tab instead.
  const bool isThere = wanted >= kHeroes && wanted <= kMemories && _systemKeeper->isUnlock(getTabFeature(wanted));
  _tabs->refreshSelectBtn(isThere ? wanted : kHeroes);
  showPage(isThere ? wanted : kHeroes);
  showProgress();
  mapEventListener(EVT_PLAYER_SYNCHRONIZED, &CollectionMainMediator::onSynchronized);
}

// Called at setup and again on every refresh, because the lock state of a tab is worked out here
// and not in a callback. The news callbacks are different: they ask the collection system each
// time they are called.
TabBarData CollectionMainMediator::describeTabs() {
  const CollectionSystem* system = _collectionSystem.get();
  const auto describe = [this](int tab, const char* name, Callback<bool()> hasNews) {
    return TabBtnData{Strings::get(name), !_systemKeeper->isUnlock(getTabFeature(tab)), std::move(hasNews)};
  };
  // The pointer is captured by value since these callbacks outlive this call. A reference to the
  // local variable would dangle.
  const auto hasHeroNews = [system] {
    return system->isHasCanComposeHero() || system->isCanGetSecretReward() || system->isHasSecretCanUnlock() ||
           system->isHasPhaseCanUnlock();
  };
  const auto hasFileNews = [system] { return system->checkFilesActiveRedpoint() || system->checkFilesRedpoint(); };
  const auto onTouchTab = [this](Node*, TouchEventType type, int tab) {
    // `checkOpen` shows a tip when the tab is locked, so the touch type must be tested first. In
    // the other order, the start and the moves of a touch would bring up tips as well.
    if (type != TouchEventType::kEnded || !checkOpen(getTabFeature(tab))) return TabAnswer::kRefuse;
    showPage(tab);
    return TabAnswer::kSelect;
  };
  return {{describe(kHeroes, "Collection_Tab_Heroes", hasHeroNews),
           describe(kTeams, "Collection_Tab_Teams", [system] { return system->isHasTeamReward(); }),
           describe(kFiles, "Collection_Tab_Files", hasFileNews),
           describe(kMemories, "Collection_Tab_Memories", [system] { return system->checkMemoriesRedpoint(); })},
          onTouchTab};
}

// Not a plain query: if the feature is locked, the player is told why. Use `isUnlock` directly
// where no tip is wanted, as `setupDoor` does for the gray state.
bool CollectionMainMediator::checkOpen(const char* featureId) {
  const SystemKeeper::Unlock unlock = _systemKeeper->isUnlock(featureId);
  if (!unlock) dispatch(ShowTipEvent(unlock.tip));
  return unlock.isUnlocked;
}

// A locked door is gray but still takes taps, so that it can explain itself. The gray state is set
// once, while the lock is checked again on each tap. The handler keeps the bare `featureId` and
// `viewName` pointers, so callers must pass strings that live as long as the button, such as
// literals.
void CollectionMainMediator::setupDoor(const char* path, const char* featureId, const char* viewName) {
  child(path)->setGray(!_systemKeeper->isUnlock(featureId));
  ui::onTap(*this, child(path), [this, featureId, viewName] {
    if (!checkOpen(featureId)) return;
    qelAudio::play("Se_Click_Open_1");
    dispatch(ViewEvent(EVT_PUSH_VIEW, viewName));
  });
}

BaseWidget* CollectionMainMediator::bindPage(int tab) {
  switch (tab) {
    case kTeams: return bindWidget<CollectTeamsPage>("main.teams");
    case kFiles: return bindWidget<CollectFilesPage>("main.files");
    case kMemories: return bindWidget<CollectMemoriesPage>("main.memories");
    default: return bindWidget<CollectHeroesPage>("main.heroes");
  }
}

// Pages are bound on first use and then kept. The old page is hidden before the new one is shown,
// which also works if both are the same. The refresh is needed for a page seen before, since
// `refresh` skips pages that are hidden.
void CollectionMainMediator::showPage(int tab) {
  if (_page) _page->setVisible(false);
  // Tabs count from 1 and the array from 0, so `kTeams` (2) uses slot 1. It is a reference, so the
  // binding below is stored in the array.
  BaseWidget*& page = _pages.at(static_cast<size_t>(tab - 1));
  if (!page) page = bindPage(tab);
  _page = page;
  _page->setVisible(true);
  _page->refreshView();
}

void CollectionMainMediator::showProgress() {
  const CollectionSystem& system = *_collectionSystem;
  const auto [complete, teams] = system.getCollectGroupProgress();
  // Rounded down so that 100 is shown only when nothing is missing: 0.996 gives 99.
  const double secrets = std::floor(system.getSecretCollectProgress() * 100);
  setText("main.head.txt_heroes",
          Strings::get("Collection_HeroProgress", {{"progress", system.getCollectHeroProgress()}}));
  setText("main.head.txt_teams", Strings::get("Collection_TeamProgress", {{"done", complete}, {"all", teams}}));
  setText("main.head.txt_secrets", Strings::get("Collection_SecretProgress", {{"percent", secrets}}));
  setText("main.head.txt_energy", Strings::get("Collection_TotalEnergy", {{"energy", system.getTotalEnergyEffect()}}));
}

void CollectionMainMediator::refresh() {
  showProgress();
  _tabs->refreshView(describeTabs());
  _page->refreshView();
}

// While another screen covers the album, it isn't refreshed. `resumeWithData` does that when it is on top again.
void CollectionMainMediator::onSynchronized() {
  if (getCurrentSceneMediator()->getTopView() == getView()) refresh();
}

void CollectionMainMediator::didFinishLaunching(ViewTransitionType) { celebrateBirthdays(); }

void CollectionMainMediator::resumeWithData(const Value&) {
  refresh();
  celebrateBirthdays();
}

// Called once the view has finished launching and each time it resumes. Nothing is remembered here
// about stories that were played; `checkBirthStory` is asked anew each time.
void CollectionMainMediator::celebrateBirthdays() {
  _collectionSystem->playBirthdayStory(_collectionSystem->checkBirthStory());
}
