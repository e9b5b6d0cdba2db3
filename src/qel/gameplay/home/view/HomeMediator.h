#pragma once

#include <vector>

#include "qel/base/view/QelAreaViewMediator.h"

class DevelopSystem;
class SettingSystem;
class SystemKeeper;

// The home screen: who the player is, what he holds, and the way to everything else. Where its buttons and
// entries lead stands in the table "HomeEntry"; a feature adds a line there and no code here.
class HomeMediator : public QelAreaViewMediator {
 public:
  void onRegister() override;
  void enterWithData(const Value& data) override;
  void setupUIViewHierarchy(const Value& data) override;
  void didFinishLaunching(ViewTransitionType transition) override;
  void resumeWithData(const Value& data) override;
  std::string getMusicId() const override;

 private:
  struct Entry {
    Node* button;
    Value record;
    // Its place depends on how many others are open to the player.
    bool isInGrid;
  };

  void showPlayer();
  void showBackground();
  void makeEntries();
  Ref<Node> makeEntry(const Value& record);
  void bindEntry(const Entry& entry);
  void arrangeEntries();
  void enter(const Value& record);
  void announceUnlocked();
  void announceNext();

  Inject<DevelopSystem> _developSystem{this};
  Inject<SettingSystem> _settingSystem{this};
  Inject<SystemKeeper> _systemKeeper{this};
  Value _entryData;
  std::vector<Entry> _entries;
  // Features that opened since the player was here.
  std::vector<Value> _news;
};
