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

// The screen of the campaign, which shows one map of one stage at a time. This class knows which one, and its parts
// show it. Its data is {`stageType`, `mapIndex`, `mapId`, `pointId`: the point's popup opens, `showPass`: the last win
// is shown on the map, `firstChargeInfo`}, all optional.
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
  // Returns the index of the shown map, from 1.
  int getMapIndex() const { return _mapIndex; }
  BaseStageMap& getMap() const { return *getStage().getMapByIndex(_mapIndex); }
  // True if no other screen covers this one. Links may stack several stage screens, of which only the top one answers
  // events.
  bool isOnTop() const;
  Node* getBackButton() const;
  // Returns the picture of a currency in the top bar, or null if the bar doesn't have it.
  Node* getTopBar(std::string_view currencyId) const;

  // The screen's parts, by which they reach each other.
  StageMapPages& getPages() const { return *_pages; }
  StageTabBar& getTabBar() const { return *_tabBar; }
  StageButtons& getButtons() const { return *_buttons; }
  MapCeremonies& getCeremonies() const { return *_ceremonies; }
  // False while the adventure shows the called friends.
  bool isCanSwitchTab() const;
  // Shows another stage, on its last open map.
  void switchStage(StageType type);
  // Called when the pages turn to another map.
  void onMapTurned(int mapIndex);
  // Returns true once, for the page that shows the battle just won.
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
  // The points whose popups open together with the screen, each with the popup's data.
  std::vector<std::pair<BaseStagePoint*, Value>> _askedPoints;
  Value _waitingPopup;

  // True if the server was told that the player has entered the adventure, and not yet that they have left.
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
