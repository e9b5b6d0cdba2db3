#pragma once

#include <optional>
#include <string>

#include "engine/Geometry.h"
#include "foundation/Value.h"
#include "qel/assets/widgets/BaseWidget.h"
#include "qel/base/view/QelAreaViewMediator.h"
#include "qel/gameplay/contests/wof/controller/WOFSystem.h"
#include "qel/gameplay/contests/wof/model/WOFPVEGame.h"
#include "qel/gameplay/contests/wof/model/map/WOFMap.h"
#include "qel/gameplay/contests/wof/view/component/army/WOFStartOffPointSelectWidget.h"
#include "qel/gameplay/contests/wof/view/map/WOFLayerManager.h"
#include "qel/gameplay/contests/wof/view/map/WOFMapContext.h"
#include "qel/gameplay/contests/wof/view/map/WOFMapWidget.h"
#include "qel/rules/wof/WOFCell.h"
#include "qel/rules/wof/WOFKinds.h"

class SystemKeeper;
class TaskSystem;
class WOFArmyInfoWidget;
class WOFBuildingInfoWidget;
class WOFStartOffArmyInfWidget;
class WOFStartOffSelectWidget;
class WOFTechingInfoWidget;

// The map with all that lies around it. WOFSingleMainMediator.cpp keeps them in step with the server;
// WOFSingleMainTaps.cpp says what a touch on the map does.
class WOFSingleMainMediator : public QelAreaViewMediator {
 public:
  void onRegister() override;
  void adjustLayout(const LayoutFrame& frame) override;
  void enterWithData(const Value& data) override;
  void onRemove() override;
  std::string getMusicId() const override { return "Mus_Lilian"; }

 private:
  // In the home view the camera rests on the home, and only the back button leads out.
  enum class GridViewType { kGridAllView = 1, kGideHomeView };

  WOFPVEGame& getGame() const { return _wOFSystem->getCurrentWOFGame(); }
  WOFMap& getMap() const { return _wOFSystem->getMapData(); }
  const WOFLayerManager& getLayers() const { return _mapWidget->getLayers(); }
  void buildMap();
  void bindPanels();
  void greetNewcomer();

  // Buttons.
  void onClickBack();
  void onClickDomain();
  void onClickTeam();
  void onClickTech();
  void onClickShop();
  void onClickReport();
  void onClickRule();
  void onClickLocation();
  void onClickSearch();
  void onClickChat();
  void onClickTask();

  // Following the server.
  void onRefreshCreateArmy();
  void onWOFDiff();
  void onWOFCellsChangeDiff(const Event& event);
  void onRefreshFog();
  void onApplyMapData();
  void onSeasonOver();
  void refreshArmyVies();
  void refreshSliders();
  void refreshTechListView();
  void showOwnBuildingAni(WOFCell cell);
  void onSyncAreaFog();

  // The panels.
  void goToLogic(WOFCell cell) { _mapWidget->goToLogic(cell); }
  void showArmyInfoWidgetByTeamIndex(int teamIndex);
  void showArmyInfoWidgetByLocation(WOFCell cell);
  void hideArmyInfoWidget();
  void slideArmyInfoWidget(bool isShown);
  void refreshArmyInfoView();
  void hideWOFBuildingInfoWidget();
  void onTouchArmyInfo(int teamIndex);
  void onTouchArmyView(int teamIndex);
  void onTouchRetreatBtn(std::string taskId, int teamIndex, bool retreatEnabled);
  void onTouchRightNowBtn(std::string taskId);
  void onTouchUpSpeed(std::string techId);

  // Touches on the map.
  void onTouchGrid(const WOFTouchGridData& touch);
  void onTapCell(WOFCell cell);
  bool isHome(WOFCell cell);
  void checkShowTypeView(std::optional<WOFCell> cell);
  void showControls();
  void showGridSelectEffect(WOFCell cell);
  void showGridTip(WOFCell cell);
  void showUnLockTip(WOFCell cell);
  void placeTip(BaseWidget* tip, WOFCell cell, Vec2 offset);
  void removeTip();
  void onTouchUnlockBtn(std::string rangeId);
  void onTouchGiveUp(WOFCell cell);
  void onTouchCancelCellTask(std::string taskId);
  void onTouchCreateBuilding(WOFCell cell);
  void onTouchCheckTech(std::string techId);

  // Preparing a march.
  void onTouchStartOff(StartOffType type, WOFCell destLogic);
  void onTouchStartOffPoint(WOFStartOffPlan plan);
  void onTouchStartOffArmy(WOFStartOffPlan plan, int teamIndex);
  void endStartOff();

  Inject<SystemKeeper> _systemKeeper{this};
  Inject<TaskSystem> _taskSystem{this};
  Inject<WOFSystem> _wOFSystem{this};
  Ref<WOFMapWidget> _mapWidget;
  WOFStartOffArmyInfWidget* _armyList = nullptr;
  WOFStartOffSelectWidget* _teamChooser = nullptr;
  WOFStartOffPointSelectWidget* _pointList = nullptr;
  WOFBuildingInfoWidget* _buildingPanel = nullptr;
  WOFTechingInfoWidget* _techPanel = nullptr;
  WOFArmyInfoWidget* _armyPanel = nullptr;
  // A cell's, or a locked range's.
  BaseWidget* _tip = nullptr;

  GridViewType _viewType = GridViewType::kGridAllView;
  // What the army panel shows.
  int _curShowTeamIndex = 0;
  std::optional<WOFCell> _curShowLogic;
  int64_t _seasonId = 0;
  bool _isChoosingArea = false;
};
