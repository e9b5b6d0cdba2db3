#pragma once

#include <optional>

#include "qel/gameplay/events/activity/model/ExchangeActivity.h"
#include "qel/gameplay/events/activity/rewards/carnival/CarnivalActivity.h"
#include "qel/gameplay/events/activity/view/screens/ActivityPopupMediator.h"
#include "qel/utils/qelAudio.h"

class ActivitySystem;
class BagSystem;
class ButtonWidget;
class Clip;
class DevelopSystem;
class HeroProfiles;
class LuaTableView;
class SystemKeeper;
class TabController;
enum class TabAnswer;

// The carnival, a popup that fills the stage. Takes {`activityId`}. Its panels move in the slots of the opening clip. A
// pushed screen would lie under this popup. So other screens are opened as popups over it, and it closes when a task
// leads elsewhere.
class CarnivalMediator : public ActivityPopupMediator<CarnivalActivity> {
 public:
  CarnivalMediator();
  ~CarnivalMediator() override;
  void onTouchMaskLayer() override {}

 protected:
  void setupView(const Value& data) override;
  void onDispose() override;

 private:
  // Days, tabs, the time left and the opening, in CarnivalMediator.cpp.
  void buildDayTabs();
  void buildActivityTabs();
  Node* addTab(Node* list, const Node* model, int tag, const std::string& label, bool isOpen);
  TabAnswer onClickDay(int day, bool isOpen);
  TabAnswer onClickActivityTab(int position, bool isOpen);
  void refreshDayLocks();
  void refreshState();
  void showTimeLeft();
  void playOpening();

  // The rows of the chosen tab, in CarnivalRows.cpp.
  BaseActivity* getShownChild() const;
  void refreshTable();
  void reloadRows();
  void fillRow(Node* row, size_t index);
  void fillTaskRow(Node* row, const ActivityTask& task);
  void fillExchangeRow(Node* row, const ActivityExchange& entry);
  void fillRewardIcons(Node* row, const Value& rewards);
  void onClickExchange(const ActivityExchange& entry);
  void offerRecharge();
  void actInShownChild(const Value& params);
  void afterClaim();

  // The score track, the button that claims all tasks, and the grand prize, in CarnivalPrizes.cpp.
  void buildScoreTrack();
  void addGift(const Value& gift, int number);
  void onClickGift(const Value& gift);
  void showScore();
  void showGiftMarks();
  void showOneKey();
  void onClickOneKey();
  void fillShowcaseTexts();
  void fillEquipment(const std::string& equipmentId);
  void showShowcase();
  int64_t getTrackLength() const;

  Inject<ActivitySystem> _activitySystem{this};
  Inject<BagSystem> _bagSystem{this};
  Inject<DevelopSystem> _developSystem{this};
  Inject<HeroProfiles> _heroProfiles{this};
  Inject<SystemKeeper> _systemKeeper{this};

  Node *_days = nullptr, *_middle = nullptr, *_time = nullptr, *_bar = nullptr, *_count = nullptr, *_gifts = nullptr;
  Ref<TabController> _activityTabs;
  ButtonWidget* _oneKey = nullptr;
  LuaTableView* _table = nullptr;
  int _day = 0, _position = 1;
  std::vector<Ref<ActivityTask>> _tasks;
  std::vector<ActivityExchange> _exchanges;
  std::optional<qelAudio::Handle> _ambience;
};
