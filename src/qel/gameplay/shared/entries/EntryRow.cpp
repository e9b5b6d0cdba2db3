#include "qel/gameplay/shared/entries/EntryRow.h"

#include <algorithm>

#include "foundation/Log.h"
#include "qel/assets/style/Motion.h"
#include "qel/assets/widgets/RedPoint.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/base/text/Strings.h"
#include "qel/base/view/ViewEvents.h"
#include "qel/utils/Guide.h"
#include "qel/utils/qelAudio.h"
#include "qel/utils/toast/ToastEvent.h"
#include "vosk/GameContext.h"
#include "vosk/Injector.h"

std::vector<EntryRow> EntryRow::readTable(Injectable& screen, std::string_view table) {
  std::vector<EntryRow> rows;
  for (const auto& [id, record] : ConfigReader::getDataTable(table).entries()) rows.emplace_back(screen, record);
  std::ranges::stable_sort(rows, {}, [](const EntryRow& row) { return row._record["Order"].asInt(); });
  return rows;
}

std::string EntryRow::getName() const { return Strings::get(_record["Name"].text()); }

SystemKeeper::Unlock EntryRow::getUnlock() const {
  return _screen->getInjector()->getInstance<SystemKeeper>()->isUnlock(_record["Unlock"]);
}

// Returns the System that the column names, or null. The plain pointer stays valid, since the injector keeps all
// Systems.
Actor* EntryRow::findSystem(std::string_view column) const {
  const std::string_view name = _record[column].text();
  if (name.empty()) return nullptr;
  auto* system = dynamic_cast<Actor*>(_screen->getInjector()->getInstance(name).get());
  if (!system) logError("the entry \"{}\" names the System \"{}\", which no module brings", getId(), name);
  return system;
}

EntryState EntryRow::getState() const {
  const Ref<SystemKeeper> keeper = _screen->getInjector()->getInstance<SystemKeeper>();
  EntryState state{.isShown = !_record["IsOccasional"].isOn() && keeper->canShow(_record["Unlock"])};
  if (!getUnlock()) return state;
  Actor* system = findSystem(_record["RedPoint"].text().empty() ? "System" : "RedPoint");
  state.hasRedPoint = (system && system->hasRedPoint()) || hasRedCard();
  if (auto* entryKeeper = dynamic_cast<EntryKeeper*>(system)) entryKeeper->describeEntry(getId(), state);
  return state;
}

void EntryRow::askAgain() const {
  if (_screen) _screen->dispatch(Event(EVT_REDPOINT_REFRESH));
}

bool EntryRow::leadsTo(std::string_view unlockId) const {
  return _record["Unlock"].text() == unlockId ||
         std::ranges::any_of(getCards(), [&](const EntryRow& card) { return card.leadsTo(unlockId); });
}

std::vector<EntryRow> EntryRow::getCards() const {
  const std::string_view table = _record.has("Cards") ? _record["Cards"].text() : "";
  return table.empty() ? std::vector<EntryRow>() : readTable(*_screen, table);
}

bool EntryRow::hasRedCard() const {
  return std::ranges::any_of(getCards(), [](const EntryRow& card) {
    const EntryState state = card.getState();
    return state.isShown && state.hasRedPoint;
  });
}

void EntryRow::bindTo(Node* button) const {
  GameStyle::setBtnClickEffect(button, [row = *this](Node*, TouchEventType) {
    qelAudio::play("Se_Click_Common_1");
    if (row._screen) row.enter();
  });
  if (const std::string_view id = _record["ClickEnv"].text(); !id.empty()) setClickEnv(*_screen, id, button);
}

void EntryRow::enter(const Value& more) const {
  if (const auto unlock = getUnlock(); !unlock) {
    _screen->dispatch(ShowTipEvent(unlock.tip));
    return;
  }
  Value data = _record["Data"];
  for (const auto& [key, value] : more.entries()) data.set(key, value);
  if (Actor* system = findSystem("System"))
    system->tryEnter(data);
  else
    openView(data);
}

void EntryRow::openView(const Value& data) const {
  const std::string_view name = _record["View"].text();
  const ModuleRecord::View* view = _screen->getInjector()->getInstance<GameContext>()->findView(name);
  if (view && view->isPopup)
    _screen->dispatch(PopupEvent(name, data));
  else
    _screen->dispatch(ViewEvent(EVT_PUSH_VIEW, name, {}, data));
}
