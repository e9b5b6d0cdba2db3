#include "qel/gameplay/trade/recruit/view/pages/RecruitHeroMainMediator.h"

#include "engine/nodes/Actions.h"
#include "foundation/Format.h"
#include "foundation/dunmar/TaskBuilder.h"
#include "qel/assets/Shorthand.h"
#include "qel/assets/widgets/RedPoint.h"
#include "qel/assets/widgets/TabController.h"
#include "qel/base/text/Strings.h"
#include "qel/base/view/FitView.h"
#include "qel/gameplay/events/activity/controller/ActivitySystem.h"
#include "qel/gameplay/trade/recruit/controller/RecruitSystem.h"
#include "qel/gameplay/trade/recruit/events/HeroBoxActivity.h"
#include "qel/gameplay/trade/recruit/events/LimitHeroUpActivity.h"
#include "qel/gameplay/trade/recruit/view/pages/RecruitPage.h"
#include "qel/gameplay/trade/recruit/view/parts/RecruitLook.h"
#include "vosk/Injector.h"

namespace {

constexpr float kRecruitTabRise = 85;

}  // namespace

RecruitHeroMainMediator::RecruitHeroMainMediator() = default;
RecruitHeroMainMediator::~RecruitHeroMainMediator() = default;

Ref<dunmar::Task> RecruitHeroMainMediator::buildUIAssetsPreloadTask() {
  return dunmar::TaskBuilder::buildParalelTask([](dunmar::TaskBuilder& builder) {
    builder.PARALLEL(30);
    for (const char* picture : {"asset/ui/bg/img_common_top_bt.png", "asset/scene/img_bg_choukadonghuaxinimage.png"})
      builder.ADD_IMAGE_ASYNC(picture);
    for (const char* part : {"garland", "rays", "gate", "door", "stall", "card_back"})
      builder.ADD_IMAGE_ASYNC(StringFormat("asset/ui/recruit/{}.svg", part));
    builder.ADD_MCLIB("asset/anim/choukadonghuaxin.mclib");
    for (const std::string& head : RecruitLook::listCrowdHeads()) builder.ADD_IMAGE_ASYNC(head);
    builder.END();
  });
}

void RecruitHeroMainMediator::setupUIViewHierarchy(const Value& data) {
  QelAreaViewMediator::setupUIViewHierarchy(data);
  _entry = data;
  mapEventListener(EVT_ACTIVITY_REFRESH, &RecruitHeroMainMediator::onActivitiesRefreshed);
  setUp(_entry);
}

void RecruitHeroMainMediator::setUp(const Value& entry) {
  _activities = findActivities();
  if (_activities.empty()) return onClickTab(1);
  for (const Ref<RecruitActivity>& activity : _activities) addTab(activity.get());
  addTab(nullptr);
  std::vector<Node*> buttons;
  for (const Tab& tab : _tabs) buttons.push_back(tab.button.get());
  _tabController = make<TabController>(buttons, onTab(bind(&RecruitHeroMainMediator::onClickTab)));
  _firstEnteredTab = chooseStartTab(entry);
  _tabController->selectTabByTag(_firstEnteredTab);
}

RecruitHeroMainMediator::Activities RecruitHeroMainMediator::findActivities() const {
  Activities found;
  for (std::string_view type : {RecruitEventType::kHeroBox, RecruitEventType::kRateUp}) {
    std::vector<Ref<BaseActivity>> all = _activitySystem->getActivitysByType(type);
    std::erase_if(all, [this](const auto& one) { return !one->isLive() || _endedIds.contains(one->getId()); });
    const auto first = std::ranges::min_element(all, {}, [](const auto& one) { return one->getStartTime(); });
    if (first != all.end()) found.emplace_back(static_cast<RecruitActivity*>(first->get()));
  }
  return found;
}

int RecruitHeroMainMediator::chooseStartTab(const Value& entry) const {
  const int normal = static_cast<int>(_tabs.size());
  const Value& id = entry[entry.has("id") ? "id" : "activityId"];
  if (entry["normal"].asInt() == 1 || (!id && _recruitSystem->isFirstDrawFree())) return normal;
  for (int tab = 1; tab < normal; ++tab) {
    const RecruitActivity* activity = _activities[static_cast<size_t>(tab - 1)].get();
    if (id ? activity == _activitySystem->getActivityById(id.asText()) : hasRedPoint(activity)) return tab;
  }
  return hasRedPoint(nullptr) ? normal : 1;
}

// `activity` is null for the normal page.
bool RecruitHeroMainMediator::hasRedPoint(const RecruitActivity* activity) const {
  if (!activity) return _recruitSystem->hasNormalRecruitHeroRedPoint();
  return _recruitSystem->hasHeroBoxRedPoint(dynamic_cast<const HeroBoxActivity*>(activity)) ||
         _recruitSystem->hasLimitUpActivityRedPoint(dynamic_cast<const LimitHeroUpActivity*>(activity));
}

void RecruitHeroMainMediator::addTab(const RecruitActivity* activity) {
  Node* panel = child("tabs");
  const Ref<Node> button = ui::copyOf(child("clone_tab"), StringFormat("tab_{}", _tabs.size() + 1));
  const std::string name = activity ? activity->getTabName() : Strings::get("HeroBox_Title2");
  setTabText(button.get(), name.empty() ? "???" : name);
  const int vip = activity ? activity->getVipCondition() : 0;
  button->child("vip")->setVisible(vip > 0);
  button->setText("vip.txt", Strings::get("HeroBox_Vip", {{"vip", vip}}));
  RedPoint::addTo(button.get(), whileAlive([this, activity] { return hasRedPoint(activity); }))->setScale(0.8f);
  button->setPosition(panel->getWidth() * static_cast<float>(_tabs.size()), 0);
  panel->addChild(button);
  _tabs.push_back({button, button->getPosition()});
  button->setTag(static_cast<int>(_tabs.size()));
}

void RecruitHeroMainMediator::onClickTab(int tab) {
  const auto index = static_cast<size_t>(tab - 1);
  const RecruitActivity* activity = index < _activities.size() ? _activities[index].get() : nullptr;
  if (activity && _activitySystem->isActivityOver(activity->getId())) return doActivityClose(activity->getId());
  for (const auto& [number, page] : _pages) page->getView()->setVisible(number == tab);
  if (const auto built = _pages.find(tab); built != _pages.end()) return built->second->updateSSRTimes();

  const bool isHeroBox = activity && activity->getUI() == RecruitEventType::kHeroBox;
  RecruitPage* page = addPage(!activity   ? "recruitHeroNormalView"
                              : isHeroBox ? "HeroBoxActivityView"
                                          : "LimitHeroUpView");
  _pages.emplace(tab, page);
  page->setupView(this, activity ? activity->getId() : "", tab == _firstEnteredTab);
}

RecruitPage* RecruitHeroMainMediator::addPage(std::string_view viewName) {
  const Ref<Node> view = getInjector()->createView(viewName);
  fitWithScreen(*view, *getView());
  return static_cast<RecruitPage*>(addSubLayer(view, -1));
}

bool RecruitHeroMainMediator::isDrawing() const {
  return std::ranges::any_of(_pages, [](const auto& entry) { return entry.second->isDrawing(); });
}

void RecruitHeroMainMediator::onClickBack() {
  if (!isDrawing()) dismiss();
}

// ---- Events end and begin

void RecruitHeroMainMediator::doActivityClose(const std::string& activityId) {
  _endedIds.insert(activityId);
  cancelDelayCall(_rebuild);
  _rebuild = delayCallByTime(0, bind(&RecruitHeroMainMediator::rebuildWhenIdle));
}

// Builds the screen anew if its events have changed. When an event ends, the next one of its kind arrives a moment
// later.
void RecruitHeroMainMediator::onActivitiesRefreshed() {
  if (findActivities() != _activities) doActivityClose({});
}

void RecruitHeroMainMediator::rebuildWhenIdle() {
  constexpr double kNextLookMs = 500;
  if (isDrawing() || !getView()->isShown()) {
    _rebuild = delayCallByTime(kNextLookMs, bind(&RecruitHeroMainMediator::rebuildWhenIdle));
    return;
  }
  const Value shown = describeShownPage();
  for (const auto& [tab, page] : std::exchange(_pages, {})) page->getView()->removeFromParent();
  _tabController = nullptr;
  _tabs.clear();
  _firstEnteredTab = 0;
  child("tabs")->removeAllChildren();
  setUp(shown ? shown : _entry);
}

// Returns the data that open the screen at the page which is shown now, or `Value()` if its event is over.
Value RecruitHeroMainMediator::describeShownPage() const {
  const int tab = _tabController ? _tabController->getSelectedTab() : 1;
  const auto index = static_cast<size_t>(tab - 1);
  if (index >= _activities.size()) return Value::map({{"normal", 1}});
  if (std::ranges::count(findActivities(), _activities[index]) == 0) return {};
  return Value::map({{"id", _activities[index]->getId()}});
}

void RecruitHeroMainMediator::onDispose() {
  cancelDelayCall(_rebuild);
  _pages.clear();
  QelAreaViewMediator::onDispose();
}

// ---- The tabs' motion

void RecruitHeroMainMediator::showTabs() {
  child("tabs")->setVisible(true);
  for (const Tab& tab : _tabs) {
    tab.button->stopAllActions();
    tab.button->setPosition(tab.place);
    tab.button->setOpacity(255);
  }
  enableTabsTouch(true);
}

void RecruitHeroMainMediator::enableTabsTouch(bool isEnabled) {
  for (const Tab& tab : _tabs) tab.button->setTouchEnabled(isEnabled);
}

void RecruitHeroMainMediator::playTabEnterAnim() {
  showTabs();
  float wait = 0;
  for (const Tab& tab : _tabs) {
    tab.button->setPosition(tab.place + Vec2{0, kRecruitTabRise});
    tab.button->setOpacity(0);
    tab.button->runAction(act::sequence({act::delay(wait), act::spawn({act::fadeIn(0.2f), act::moveBy(0.2f, {0, -90})}),
                                         act::moveBy(0.1f, {0, 7}), act::moveBy(0.1f, {0, -2})}));
    wait += 0.13f;
  }
}

void RecruitHeroMainMediator::playTabLeaveAnim() {
  child("tabs")->setVisible(true);
  for (size_t i = 0; i < _tabs.size(); ++i)
    _tabs[i].button->runAction(
        act::sequence({act::delay(0.07f * static_cast<float>(_tabs.size() - i - 1)),
                       act::spawn({act::fadeOut(0.27f), act::moveBy(0.27f, {0, kRecruitTabRise})}),
                       act::moveBy(0, {0, -kRecruitTabRise})}));
}

void RecruitHeroMainMediator::playTabFadeOutAnim() {
  child("tabs")->setVisible(true);
  for (const Tab& tab : _tabs) tab.button->runAction(act::fadeOut(0.4f));
}
