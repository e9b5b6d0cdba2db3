#pragma once

#include "qel/base/view/QelAreaViewMediator.h"

class DevelopSystem;
class HomeChatMessageWidget;
class HomeEntriesWidget;
class HomePopupQueue;
class SettingSystem;

// The home screen: shows the player and what they own, and leads to everything else. Its buttons come from the table
// "HomeEntry", so a new feature needs a row there and no code here. Opens with {`showTips`: a toast, optional}. With
// `stageType` it leads straight on to the map.
class HomeMediator : public QelAreaViewMediator {
 public:
  void onRegister() override;
  void enterWithData(const Value& data) override;
  void setupUIViewHierarchy(const Value& data) override;
  void didFinishLaunching(ViewTransitionType transition) override;
  void resumeWithData(const Value& data) override;
  std::string getMusicId() const override;

  // Returns the button that leads to this feature, or null if none is visible.
  Node* findEntry(std::string_view unlockId) const;

 private:
  void showPlayer();
  void showBackground();
  void beginVisit();

  Inject<DevelopSystem> _developSystem{this};
  Inject<HomePopupQueue> _homePopups{this};
  Inject<SettingSystem> _settingSystem{this};
  Value _entryData;
  HomeChatMessageWidget* _ticker = nullptr;
  HomeEntriesWidget* _entries = nullptr;
};
