#pragma once

#include "qel/base/view/QelAreaViewMediator.h"

class DevelopSystem;
class HomeChatMessageWidget;
class HomeEntriesWidget;
class HomePopupQueue;
class SettingSystem;

// The home screen: who the player is, what he holds, and the way to everything else. Where its buttons lead stands in
// the table "HomeEntry"; a feature has a line there and no code here. {`showTips`}; with `stageType` it leads on to the
// map.
class HomeMediator : public QelAreaViewMediator {
 public:
  void onRegister() override;
  void enterWithData(const Value& data) override;
  void setupUIViewHierarchy(const Value& data) override;
  void didFinishLaunching(ViewTransitionType transition) override;
  void resumeWithData(const Value& data) override;
  std::string getMusicId() const override;

  // The button behind which that feature lies; nothing when none shows.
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
