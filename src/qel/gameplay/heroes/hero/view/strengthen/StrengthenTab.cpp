#include "qel/gameplay/heroes/hero/view/strengthen/StrengthenTab.h"

#include "qel/base/text/Strings.h"
#include "qel/gameplay/heroes/hero/controller/HeroLookups.h"
#include "qel/gameplay/player/bag/controller/BagSystem.h"
#include "qel/utils/qelAudio.h"
#include "qel/utils/toast/ToastEvent.h"

namespace {

std::map<StrengthenViewType, const StrengthenTabEntry*>& tabEntries() {
  static std::map<StrengthenViewType, const StrengthenTabEntry*> entries;
  return entries;
}

std::vector<const StrengthenDoor*>& doors() {
  static std::vector<const StrengthenDoor*> doors;
  return doors;
}

}  // namespace

StrengthenDoor::StrengthenDoor(const char* button, const char* view, bool (*isOpen)(Injector&, const std::string&))
    : button(button), view(view), isOpen(isOpen) {
  doors().push_back(this);
}

const std::vector<const StrengthenDoor*>& StrengthenDoor::getAll() { return doors(); }

StrengthenTabEntry::StrengthenTabEntry(StrengthenViewType type, Make make, Facts facts) : make(make), facts(facts) {
  tabEntries()[type] = this;
}

const std::map<StrengthenViewType, const StrengthenTabEntry*>& StrengthenTabEntry::getAll() { return tabEntries(); }

void StrengthenTab::setupView(StrengthenMediator* parent, const std::string& heroId) {
  _parent = parent;
  _heroId = heroId;
  onSetup();
}

void StrengthenTab::refreshView(const std::string& heroId) {
  _heroId = heroId;
  onHeroChanged();
  refreshView();
}

Hero* StrengthenTab::getHero() const { return _heroLookups->getHeroById(_heroId); }

bool StrengthenTab::checkRaise(const Raise& raise) {
  if (!raise.isAllowed()) dispatch(ShowTipEvent(Strings::find(static_cast<int>(raise.problem))));
  const bool isPossible = raise.isAllowed() && _bagSystem->checkCostsEnough(raise.costs, Shortage::kSource);
  qelAudio::play(isPossible ? "Se_Click_Common_1" : "Se_Ty_Error");
  return isPossible;
}

bool StrengthenTab::canRaise(const Raise& raise) const {
  return raise.isAllowed() && _bagSystem->checkCostsEnough(raise.costs);
}
