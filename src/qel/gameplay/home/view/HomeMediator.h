#pragma once

#include "qel/base/view/QelAreaViewMediator.h"

class DevelopSystem;
class SystemKeeper;

// The home screen: who the player is, what he holds, and the way to everything else. Its buttons and its row
// of entries stand in the table "HomeEntry"; a feature adds a line there and no code here.
class HomeMediator : public QelAreaViewMediator {
 public:
  void onRegister() override;
  void enterWithData(const Value& data) override;
  void setupUIViewHierarchy(const Value& data) override;
  void didFinishLaunching(ViewTransitionType transition) override;
  void resumeWithData(const Value& data) override;
  std::string getMusicId() const override { return "Mus_Home"; }

 private:
  void showPlayer();
  void showEntries();
  void bindEntry(Node* button, const Value& entry);
  void enter(const Value& entry);
  void onShown();
  void announceUnlocked();

  Inject<DevelopSystem> _developSystem{this};
  Inject<SystemKeeper> _systemKeeper{this};
  Value _entryData;
};
