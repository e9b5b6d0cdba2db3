#include "qel/gameplay/campaign/stage/view/map/StageTabBar.h"

#include <algorithm>

#include "foundation/Format.h"
#include "qel/assets/widgets/RedPoint.h"
#include "qel/base/config/GameConfigs.h"
#include "qel/base/systems/StatisticSystem.h"
#include "qel/gameplay/campaign/stage/StageEvents.h"
#include "qel/gameplay/campaign/stage/adventure/AdventureSystem.h"
#include "qel/gameplay/campaign/stage/controller/HeroPresents.h"
#include "qel/gameplay/campaign/stage/view/DoubleDropBadge.h"
#include "qel/rules/stage/StageRules.h"
#include "qel/utils/toast/ToastEvent.h"

namespace {

// The badges stand this much left of their tabs' middle, or the one over the last tab would stick out of the window.
constexpr float kRoomAtTheEdge = 14;
constexpr StageType kTabsFromRight[] = {StageType::kAdventure, StageType::kHard, StageType::kElite, StageType::kMain};

bool isSwitchedOff(StageType type) {
  return (type == StageType::kHard && GameConfigs::isOn("closeHardStage")) ||
         (type == StageType::kAdventure && GameConfigs::isOn("closeAdventureStage"));
}

}  // namespace

void StageTabBar::userInject() {
  StageScreenPart::userInject();
  std::vector<Node*> tabs;
  for (const StageType type : kTabsFromRight) {
    Node* tab = tabs.emplace_back(getTab(type));
    tab->setTag(static_cast<int>(type));
    RedPoint::addTo(tab, whileAlive([this, type] { return hasRedPoint(type); }))->setScale(0.8f);
    if (type != StageType::kMain) _slots.push_back(tab->getPosition());
  }
  std::ranges::sort(_slots, std::greater(), &Vec2::x);
  _tabController = autoManageObject(make<TabController>(tabs, whileAlive([this](Node*, TouchEventType touch, int tab) {
                                                          return touch == TouchEventType::kEnded
                                                                     ? select(static_cast<StageType>(tab))
                                                                     : TabAnswer::kSelect;
                                                        })));
  createResourceDoubleView();
  mapEventListener(EVT_ADVENTURE_CHANGEPOINT_SUCC, &StageTabBar::refreshTabNewMark);
}

Node* StageTabBar::getTab(StageType type) const {
  return getView()->child(StringFormat("tab_{}", static_cast<int>(type)));
}

SystemKeeper::Unlock StageTabBar::getUnlock(StageType type) const {
  return _systemKeeper->isUnlock(StageRules::getFeatureId(type));
}

bool StageTabBar::isShown(StageType type) const {
  return type != StageType::kElite && getType() != StageType::kAdventure && !isSwitchedOff(type) &&
         _systemKeeper->canShow(StageRules::getFeatureId(type)) && getUnlock(type);
}

bool StageTabBar::hasRedPoint(StageType type) const {
  if (type == StageType::kElite) return false;
  return type != getType() &&
         (_stageSystem->hasShowRedPoint(type) || _stageSystem->hasPotRed(type) || _heroPresents->hasPresentRed(type));
}

void StageTabBar::updateTabUnlock() {
  std::vector<Node*> locked;
  size_t slot = 0;
  for (const StageType type : kTabsFromRight) {
    Node* tab = getTab(type);
    tab->setVisible(isShown(type));
    if (tab->isVisible()) tab->setPosition(_slots[slot++]);
    if (!getUnlock(type)) locked.push_back(tab);
  }
  _tabController->setInvalidButtons(locked);
  _tabController->refreshSelectBtn(getTab(getType()));
  refreshTabNewMark();
}

void StageTabBar::refreshTabNewMark() {
  getTab(StageType::kAdventure)->child("newAnim")->setVisible(_adventureSystem->isShowAdventureNewOpenAnim());
  getTab(StageType::kAdventure)->child("goldAnim")->setVisible(_adventureSystem->isShowHomeAdventureBubble());
}

TabAnswer StageTabBar::select(StageType type) {
  if (type == StageType::kMain) StatisticSystem::send({{"type", "clickpoint"}, {"point", "stage_main_click"}});
  if (type == StageType::kElite) StatisticSystem::send({{"type", "clickpoint"}, {"point", "stage_eliet_click"}});
  if (!screen().isCanSwitchTab()) return TabAnswer::kRefuse;
  if (type == getType()) return TabAnswer::kSelect;
  if (const SystemKeeper::Unlock unlock = getUnlock(type); !unlock) {
    dispatch(ShowTipEvent(unlock.tip));
    return TabAnswer::kRefuse;
  }
  screen().switchStage(type);
  return TabAnswer::kSelect;
}

void StageTabBar::createResourceDoubleView() {
  for (const auto& [type, style] : {std::pair(StageType::kMain, ResourceDoubleIconType::kRed),
                                    std::pair(StageType::kElite, ResourceDoubleIconType::kYellow)})
    addDoubleDropBadge(*this, getTab(type), ResourceDoubleWidget::createTipTitleIcon({}, style), type)
        ->setPosition(getTab(type)->getWidth() / 2 - kRoomAtTheEdge, getTab(type)->getHeight() + 25);
}
