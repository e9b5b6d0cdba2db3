#pragma once

#include "qel/base/view/QelAreaViewMediator.h"
#include "qel/gameplay/campaign/stage/model/BaseStage.h"

class AdventureStageMapWidget;
class AdventureSystem;
class MapCeremonies;
class MapNews;
class StageBattles;
class StageBoxes;
class StageButtons;
class StageEntrySequence;
class StageMapPages;
class StageSystem;
class StageTabBar;
class StarBoxBar;
class TopInfoWidget;

// The campaign's screen: one map of one stage at a time. It keeps which, and its parts show it.
// {`stageType`, `mapIndex`, `mapId`, `pointId`: its popup opens, `showPass`, `firstChargeInfo`}, all optional.
class StageMediator : public QelAreaViewMediator {
 public:
  void onRegister() override;
  void enterWithData(const Value& data) override;
  Ref<dunmar::Task> buildUIAssetsPreloadTask() override;
  void setupUIViewHierarchy(const Value& data) override;
  void resumeWithData(const Value& data) override;
  std::string getMusicId() const override;

  StageType getCurStageType() const { return _stageType; }
  BaseStage& getStage() const;
  // From 1.
  int getMapIndex() const { return _mapIndex; }
  BaseStageMap& getMap() const { return *getStage().getMapByIndex(_mapIndex); }
  // Links may stack several of these screens; only the one on top answers events.
  bool isOnTop() const;
  Node* getBackButton() const;
  // The currency's picture in the top bar; null when it isn't there.
  Node* getTopBar(std::string_view currencyId) const;

  // For its parts.
  StageMapPages& getPages() const { return *_pages; }
  StageTabBar& getTabBar() const { return *_tabBar; }
  StageButtons& getButtons() const { return *_buttons; }
  MapCeremonies& getCeremonies() const { return *_ceremonies; }
  // Not while the adventure shows the friends at work.
  bool isCanSwitchTab() const;
  // To the stage's last open map.
  void switchStage(StageType type);
  // The pages have come to another map.
  void onMapTurned(int mapIndex);
  // True once, for the first page that shows the map of the battle just won.
  bool takeShowPass() { return std::exchange(_showPass, false); }

 protected:
  void onDispose() override;

 private:
  void chooseMap(const Value& data);
  void chooseOwedOrLastMap(const Value& data);
  bool goTo(const BaseStageMap* map);
  bool goTo(const BaseStagePoint* point);
  void preferWaitingBoxes();

  void refreshView();
  void refreshViewShow();
  void setupMaps();
  void setupAdventureView();
  void leaveAdventure();
  void reloadBackgroundByStageType();
  void CallFriendCallBack(const Event& event);
  void palyerLuckbagAni();
  void onPopupWaits(const Event& event);
  void onGuideSeeks(const Event& event);
  void updateView(const Event& event);
  void setupTopInfoWidget();
  void addEnterAnim();
  void setupClickEnvs();
  void showPointDetailView(BaseStagePoint& point, const Value& data);
  void onClickBack();

  Inject<StageSystem> _stageSystem{this};
  Inject<AdventureSystem> _adventureSystem{this};
  Inject<StageBattles> _battles{this};
  Inject<StageBoxes> _boxes{this};
  Inject<MapNews> _mapNews{this};
  StageType _stageType = StageType::kMain;
  int _mapIndex = 1;
  bool _showPass = false;
  // Popups that the entry asks for, each with its data.
  std::vector<std::pair<BaseStagePoint*, Value>> _askedPoints;
  Value _waitingPopup;

  // The server knows that he is there.
  bool _isInAdventure = false;

  TopInfoWidget* _topInfoWidget = nullptr;
  std::vector<std::string> _topCurrencyInfo;
  AdventureStageMapWidget* _adventure = nullptr;
  StageMapPages* _pages = nullptr;
  StageTabBar* _tabBar = nullptr;
  StarBoxBar* _starBoxes = nullptr;
  StageButtons* _buttons = nullptr;
  MapCeremonies* _ceremonies = nullptr;
  StageEntrySequence* _entrySequence = nullptr;
};
