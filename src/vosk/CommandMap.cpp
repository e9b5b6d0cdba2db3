#include "vosk/CommandMap.h"

#include <algorithm>
#include <limits>

#include "foundation/ErrorTrap.h"
#include "foundation/EventDispatcher.h"
#include "vosk/Command.h"

CommandMap::CommandMap(EventDispatcher* dispatcher, Injector* injector)
    : _dispatcher(dispatcher), _injector(injector) {}

void CommandMap::mapEvent(EventType event, std::string_view commandClass, Injector::Maker maker, bool isOneShot) {
  unmapEvent(event, commandClass);
  _entries.push_back({event, commandClass, std::move(maker), isOneShot});
  _dispatcher->addEventListener(event, {this, &CommandMap::onEvent}, std::numeric_limits<int>::min());
}

void CommandMap::unmapEvent(EventType event, std::string_view commandClass) {
  std::erase_if(_entries, [&](const Entry& e) { return e.event == event && e.commandClass == commandClass; });
  if (std::none_of(_entries.begin(), _entries.end(), [&](const Entry& e) { return e.event == event; }))
    _dispatcher->removeEventListener(event, {this, &CommandMap::onEvent});
}

void CommandMap::onEvent(const Event& event) {
  std::vector<Entry> due;
  for (const Entry& entry : _entries)
    if (entry.event == event.getType()) due.push_back(entry);
  for (const Entry& entry : due) {
    if (entry.isOneShot) unmapEvent(entry.event, entry.commandClass);
    trycall([&] {
      Ref<Object> command = entry.maker();
      if (Injector* injector = _injector.get()) injector->injectInto(command.get());
      static_cast<Command*>(command.get())->execute(event);
    });
  }
}

void CommandMap::onDispose() {
  while (!_entries.empty()) unmapEvent(_entries.back().event, _entries.back().commandClass);
}
