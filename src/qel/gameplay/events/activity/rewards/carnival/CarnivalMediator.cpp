#include "qel/gameplay/events/activity/rewards/carnival/CarnivalMediator.h"

#include "engine/anim/Clip.h"
#include "foundation/TimeUtil.h"
#include "qel/assets/PlayerFacts.h"
#include "qel/assets/Shorthand.h"
#include "qel/assets/style/LayoutFunctions.h"
#include "qel/assets/widgets/RedPoint.h"
#include "qel/assets/widgets/TabController.h"
#include "qel/base/text/Strings.h"
#include "qel/base/view/FitView.h"
#include "qel/gameplay/campaign/eventPoint/view/EventPointLayer.h"
#include "qel/gameplay/events/activity/controller/ActivitySystem.h"
#include "qel/rules/ActivityRules.h"

namespace {

constexpr float kCarnivalTabGap = 4, kCarnivalDotScale = 0.8f;

// Returns a tab handler that calls `answer` only when the finger is lifted, and tells it whether the tab is open.
TabHandler onCarnivalTab(Callback<TabAnswer(int tab, bool isOpen)> answer) {
  return [answer](Node* button, TouchEventType type, int tab) {
    return type == TouchEventType::kEnded ? answer(tab, button->getUserValue("isOpen").isOn()) : TabAnswer::kRefuse;
  };
}

void addCarnivalDot(Node* tab, Callback<bool()> check) {
  RedPoint* dot = RedPoint::addTo(tab, std::move(check));
  dot->getView()->setScale(kCarnivalDotScale);
  dot->posite(tab->getWidth() - 10, tab->getHeight() - 10);
}

}  // namespace

CarnivalMediator::CarnivalMediator() = default;
CarnivalMediator::~CarnivalMediator() = default;

void CarnivalMediator::setupView(const Value&) {
  mapEventListener(EVT_PLAYER_SYNCHRONIZED, &CarnivalMediator::refreshState);
  mapEventListener(EVT_ACTIVITY_REFRESH, &CarnivalMediator::refreshDayLocks);
  keepCovering(*child("bg"));
  _days = child("main.right");
  _middle = child("main.bg");
  _time = child("main.time");
  _bar = child("main.bar");
  _count = child("main.count");
  _gifts = child("main.reward");
  ui::onTap(
      *this, child("main.backbtn"), [this] { close(); }, "Se_Click_Close_1");

  fillShowcaseTexts();
  ActivityScreens::everySecond(*this, [this] { showTimeLeft(); });
  buildDayTabs();
  buildScoreTrack();
  showScore();
  bindWidget<EventPointLayer>("eggs", {.ids = EventPointLayer::getEggsOf("CarnivalViewEggs")});
  playOpening();
  qelAudio::play("Se_Pop_Common");
  _ambience = qelAudio::play("Se_Amb_Playground");
}

void CarnivalMediator::onDispose() {
  if (_ambience) qelAudio::stop(*_ambience);
  if (_activityTabs) _activityTabs->dispose();
  ActivityPopupMediator::onDispose();
}

Node* CarnivalMediator::addTab(Node* list, const Node* model, int tag, const std::string& label, bool isOpen) {
  const Ref<Node> tab = ui::copyOf(model, "tab" + std::to_string(tag));
  tab->setTag(tag);
  tab->setUserValue("isOpen", isOpen);
  tab->child("lock")->setVisible(!isOpen);
  for (const char* look : {"light.text", "dark.text"}) tab->setText(look, label);
  list->addChild(tab);
  return tab.get();
}

void CarnivalMediator::buildDayTabs() {
  std::vector<Node*> tabs;
  for (const Value& group : _activity->getGroup().items()) {
    const int day = static_cast<int>(tabs.size()) + 1;
    const auto isOpen = [this, day] { return _activitySystem->isCarnivalGruopOpen(day, _activity->getId()); };
    const std::string label = Strings::get(group.has("GroupName") ? group["GroupName"].text() : "???");
    Node* tab = tabs.emplace_back(addTab(_days, child("clone_day"), day, label, isOpen()));
    tab->setPosition(0, _days->getHeight() - static_cast<float>(day) * (tab->getHeight() + kCarnivalTabGap));
    addCarnivalDot(tab,
                   whileAlive([this, day, isOpen] { return _activity->groupActivityHasRedPoint(day) && isOpen(); }));
  }
  const int first = _activity->getDefaultGroupIndex();
  autoManageObject(make<TabController>(tabs, onCarnivalTab(bind(&CarnivalMediator::onClickDay))))
      ->selectTabByTag(_activitySystem->isCarnivalGruopOpen(first, _activity->getId()) ? first : 1);
}

TabAnswer CarnivalMediator::onClickDay(int day, bool isOpen) {
  if (!isOpen) {
    ui::toast(*this, "Carnival_OpenDayTips", Value::map({{"day", day}}));
    return TabAnswer::kRefuse;
  }
  _day = day;
  _position = 1;
  buildActivityTabs();
  refreshTable();
  return TabAnswer::kSelect;
}

void CarnivalMediator::buildActivityTabs() {
  Node* list = _middle->child("tabs");
  if (_activityTabs) _activityTabs->dispose();
  list->removeAllChildren();
  std::vector<Node*> tabs;
  for (const std::string& id : _activity->getSubactivtyIds(_day)) {
    const auto place = static_cast<int>(tabs.size());
    const std::string label = Strings::get(ActivitySystem::getActivityConfigByRealId(id, "Title").text());
    const bool isOpen = ActivitySystem::isCarnivalSubActivityOpen(id, *_activity);
    Node* tab = tabs.emplace_back(addTab(list, child("clone_tab"), place + 1, label, isOpen));
    tab->setPosition(static_cast<float>(place) * (tab->getWidth() + kCarnivalTabGap), 0);
    addCarnivalDot(tab, [activity = _activity, id] { return activity->subActivityHasRedPoint(id); });
  }
  _activityTabs = make<TabController>(tabs, onCarnivalTab(bind(&CarnivalMediator::onClickActivityTab)),
                                      TabOptions{.soundId = "Se_Click_Common_Tab_3"});
  if (tabs.empty()) return;
  const CarnivalActivity::Tab first = _activity->getDefaultActivityIndex(_day);
  _activityTabs->selectTabByTag(ActivitySystem::isCarnivalSubActivityOpen(first.childId, *_activity) ? first.position
                                                                                                     : 1);
}

TabAnswer CarnivalMediator::onClickActivityTab(int position, bool isOpen) {
  if (!isOpen) {
    ui::toast(*this, "ACTIVITY_NOTICE_2", Value::map({{"num", position}}));
    return TabAnswer::kRefuse;
  }
  if (std::exchange(_position, position) != position) refreshTable();
  return TabAnswer::kSelect;
}

void CarnivalMediator::refreshDayLocks() {
  for (const Ref<Node>& tab : _days->getChildren()) {
    const bool isOpen = _activitySystem->isCarnivalGruopOpen(tab->getTag(), _activity->getId());
    tab->setUserValue("isOpen", isOpen);
    if (isOpen) tab->child("lock")->setVisible(false);
  }
}

void CarnivalMediator::refreshState() {
  if (_table) reloadRows();
  showGiftMarks();
  showOneKey();
}

void CarnivalMediator::showTimeLeft() {
  const int64_t leftMs = _activitySystem->getActivityRemainTime(_activity->getId());
  if (leftMs <= 0) return;
  const int64_t seconds = leftMs / 1000;
  _time->setText("txt_day", Strings::get("Mail_Time_1", {{"day", seconds / ActivityRules::kDaySeconds}}));
  _time->setText("txt_time", TimeUtil::formatTime("${HH}:${MM}:${SS}", seconds % ActivityRules::kDaySeconds));
  GameStyle::arrangeWidgetsHorizontallyRTL({_time->child("txt_time"), 5, _time->child("txt_day")});
}

void CarnivalMediator::playOpening() {
  Clip* opening = ui::addClip(getView(), "main_jianianhua", 2);
  const auto carry = [&](const char* part, std::initializer_list<const char*> slots) {
    Clip* clip = opening->getNestedClip(part);
    clip->addEndCallback([clip] { clip->stop(); });
    for (const char* slot : slots) clip->putInSlot(slot, Ref<Node>(child("main")->child(slot)));
  };
  Node* back = child("main.backbtn");
  carry("main", {"desc", "time", "right", "bar", "count", "reward", "backbtn"});
  carry("mid", {"bg", "title"});
  opening->stop();
  moveWithWindow(*back, {0.5f, 0.5f});
  showShowcase();
}
