#pragma once

#include <array>

#include "qel/base/view/QelAreaViewMediator.h"

class BaseWidget;
class CollectionSystem;
class GarageKitSystem;
class SystemKeeper;
class TabBtnWidget;
struct TabBarData;

// The album, with buttons to the collection room and the garage kits. Opened with {`tabType`: a `Tab`}, which is
// optional. Heroes' birthdays are celebrated here.
class CollectionMainMediator : public QelAreaViewMediator {
 public:
  enum Tab { kHeroes = 1, kTeams, kFiles, kMemories };

  void setupUIViewHierarchy(const Value& data) override;
  void didFinishLaunching(ViewTransitionType type) override;
  void resumeWithData(const Value& data) override;

 private:
  TabBarData describeTabs();
  bool checkOpen(const char* featureId);
  void setupDoor(const char* path, const char* featureId, const char* viewName);
  void showPage(int tab);
  BaseWidget* bindPage(int tab);
  void refresh();
  void showProgress();
  void onSynchronized();
  void celebrateBirthdays();

  Inject<CollectionSystem> _collectionSystem{this};
  Inject<GarageKitSystem> _garageKitSystem{this};
  Inject<SystemKeeper> _systemKeeper{this};
  TabBtnWidget* _tabs = nullptr;
  // The pages of the tabs; null until the player first opens them.
  std::array<BaseWidget*, kMemories> _pages{};
  BaseWidget* _page = nullptr;
};
