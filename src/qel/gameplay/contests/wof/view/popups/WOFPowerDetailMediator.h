#pragma once

#include <string>
#include <vector>

#include "engine/nodes/Node.h"
#include "engine/widgets/Widgets.h"
#include "foundation/Value.h"
#include "qel/base/view/QelPopupViewMediator.h"
#include "qel/gameplay/contests/wof/controller/WOFSystem.h"
#include "qel/gameplay/contests/wof/model/WOFPVEGame.h"
#include "qel/gameplay/contests/wof/model/WOFScheduleTask.h"
#include "qel/gameplay/contests/wof/model/map/WOFMapThings.h"
#include "qel/gameplay/contests/wof/view/map/WOFMapWidget.h"
#include "qel/rules/wof/WOFCell.h"
#include "vosk/Injector.h"

// The player's land: its yield, the season's end, and its cells by kind. Each cell can be visited. All but those of the
// home and of bosses can be given up.
class WOFPowerDetailMediator : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& data) override;

 private:
  enum class GridType { kBaseType = 1, kFortType, kBossType, kGridType };
  struct Box {
    GridType type;
    // The level of the cells, if `type` is `kGridType`.
    int level;
    CheckBox* check;
  };

  WOFPVEGame& getGame() const { return _wOFSystem->getCurrentWOFGame(); }
  // Returns null while the map isn't on the screen.
  Ref<WOFMapWidget> getMapWidget() const { return getInjector()->getInstance<WOFMapWidget>(); }
  GridType getGridType(WOFCell cell) const;
  void addBox(int number);
  void onClickChooseAll();
  void onSynchronized(const Event& event);
  void refreshRows();
  void rebuildRows();
  void fillRow(Node* row, const WOFGrid& grid);
  void showGivingUp(Node* row, const WOFScheduleTask* task);
  std::string getIcon(const WOFGrid& grid) const;
  void onClickGiveUp(WOFCell cell);
  void onClickCancel(WOFCell cell);
  void onClickPosition(WOFCell cell);

  Inject<WOFSystem> _wOFSystem{this};
  std::vector<Box> _boxes;
};
