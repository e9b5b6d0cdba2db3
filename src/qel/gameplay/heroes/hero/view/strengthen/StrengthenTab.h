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

// One page of the hero screen, "StrengthenView", 444 x 544 points. It is made when its tab is chosen, and removed when
// another one is.
class StrengthenTab : public BaseWidget {
 public:
  using BaseWidget::BaseWidget;

  void setupView(StrengthenMediator* parent, const std::string& heroId);
  // Shows another hero. Only the first tab may get heroes that the player doesn't own.
  void refreshView(const std::string& heroId);
  // Shows the present hero anew. Called after every change of the player's data.
  void refreshView() override = 0;

 protected:
  // Called once, to set up buttons and listeners.
  virtual void onSetup() {}
  // Called before `refreshView` when a hero or the tab is chosen, and when the player comes back to the screen. The
  // hero may be the same as before.
  virtual void onHeroChanged() {}

  // Returns null if the player doesn't own the hero.
  Hero* getHero() const;
  // Returns true if the step can be taken now. Otherwise tells the player what is in the way, or where to get what is
  // missing.
  bool checkRaise(const Raise& raise);
  // Like `checkRaise`, but tells the player nothing. Buttons are grey while it is false.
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

// Adds a tab to the hero screen. The entry stands in the module file of the tab's feature:
//
//   const StrengthenTabEntry kRefineTab(StrengthenViewType::kRefine, makeTab<RefineTab>,
//                                       {.name = "Refine_Tab", .layout = "asset/ui/refine.csb", .unlockId = "..."});
//
// The tab's button follows the feature's lock, and its red point follows `HeroRedPoints::getRedPointByType`.
struct StrengthenTabEntry {
  using Make = Ref<StrengthenTab> (*)(Node* page);
  struct Facts {
    // The key of the text on the tab's button.
    const char* name;
    const char* layout;
    const char* unlockId = "";
    // True if the hero has the tab. If it is null, every owned hero has it.
    bool (*isFor)(const Hero& hero) = nullptr;
    // The name by which guides find the tab's button; null if none needs it.
    const char* clickEnv = nullptr;
  };
  StrengthenTabEntry(StrengthenViewType type, Make make, Facts facts);
  static const std::map<StrengthenViewType, const StrengthenTabEntry*>& getAll();

  Make make;
  Facts facts;
};

// A button beside the hero on the hero screen that leads to another screen about that hero. It is shown only for heroes
// for whom `isOpen` is true.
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
