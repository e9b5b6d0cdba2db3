#pragma once

#include <map>
#include <string>

#include "qel/assets/widgets/BaseWidget.h"
#include "qel/gameplay/heroes/hero/HeroTypes.h"

class BagSystem;
class Hero;
class HeroLookups;
class HeroRedPoints;
class HeroUpgrades;
class StrengthenMediator;
struct Raise;

// One page of "StrengthenView", 444 x 544. It is made when its tab is chosen, and goes with the next choice.
class StrengthenTab : public BaseWidget {
 public:
  using BaseWidget::BaseWidget;

  void setupView(StrengthenMediator* parent, const std::string& heroId);
  // For another hero. All tabs but the first get owned heroes only.
  void refreshView(const std::string& heroId);
  // For the same hero; also after every change of the player's data.
  void refreshView() override = 0;

 protected:
  // Once: buttons and listeners.
  virtual void onSetup() {}
  virtual void onHeroChanged() {}

  // Null for one that the player lacks.
  Hero* getHero() const;
  // Tells the player what is in the way, or where to get what he lacks.
  bool checkRaise(const Raise& raise);
  // For the grey button.
  bool canRaise(const Raise& raise) const;

  Inject<HeroRedPoints> _redPoints{this};
  Inject<HeroLookups> _heroLookups{this};
  Inject<HeroUpgrades> _upgrades{this};
  Inject<BagSystem> _bagSystem{this};
  StrengthenMediator* _parent = nullptr;
  std::string _heroId;

 private:
  using BaseWidget::setupView;
};

// A tab brings itself, in the module file of its feature:
//
//   const StrengthenTabEntry kRefineTab(StrengthenViewType::kRefine, makeTab<RefineTab>,
//                                       {.name = "Refine_Tab", .layout = "asset/ui/refine.csb", .unlockId = "..."});
//
// Its button follows the feature's lock, its dot `HeroRedPoints::getRedPointByType`.
struct StrengthenTabEntry {
  using Make = Ref<StrengthenTab> (*)(Node* page);
  struct Facts {
    // The key of its caption.
    const char* name;
    const char* layout;
    const char* unlockId = "";
    // Without it every owned hero has the tab.
    bool (*isFor)(const Hero& hero) = nullptr;
    // The name by which guides find its button.
    const char* clickEnv = nullptr;
  };
  StrengthenTabEntry(StrengthenViewType type, Make make, Facts facts);
  static const std::map<StrengthenViewType, const StrengthenTabEntry*>& getAll();

  Make make;
  Facts facts;
};

// A way from the hero screen to another of his, by a button beside him: shown only for whom it is open.
struct StrengthenDoor {
  StrengthenDoor(const char* button, const char* view, bool (*isOpen)(Injector& game, const std::string& heroId));
  static const std::vector<const StrengthenDoor*>& getAll();

  const char *button, *view;
  bool (*isOpen)(Injector& game, const std::string& heroId);
};

template <class Tab>
Ref<StrengthenTab> makeTab(Node* page) {
  return make<Tab>(page);
}
