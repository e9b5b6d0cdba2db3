#include "vosk/GameContext.h"

#include <algorithm>

#include "engine/nodes/Node.h"
#include "foundation/EventDispatcher.h"
#include "vosk/Actor.h"
#include "vosk/CommandMap.h"
#include "vosk/MediatorMap.h"
#include "vosk/ModuleCheck.h"
#include "vosk/View.h"
#include "vosk/ViewFactoryAdapter.h"

GameContext::GameContext(Injector* injector, EventDispatcher* sharedDispatcher)
    : _rootInjector(injector), _sharedDispatcher(sharedDispatcher) {}
GameContext::~GameContext() = default;

void GameContext::startup() {
  _commandMap = make<CommandMap>(_sharedDispatcher.get(), _rootInjector.get());
  _mediatorMap = make<MediatorMap>(make<EventDispatcher>().get(), _rootInjector.get());
  _rootInjector->mapValue("vosk_sharedEventDispatcher", _sharedDispatcher);
  _rootInjector->mapValue("vosk_contextCommandMap", _commandMap);
  _rootInjector->mapValue("vosk_contextMediatorMap", _mediatorMap);
}

void GameContext::shutdown() {
  _commandMap->dispose();
  _mediatorMap->dispose();
  _loaded.clear();
}

void GameContext::initModuleConfigs(const ModuleRecord* const* records) {
  if (records) checkModules(records);
  _records = records;
}

const ModuleRecord* GameContext::getModuleConfig(std::string_view name) const {
  for (auto record = _records; record && *record; ++record)
    if ((*record)->name == name) return *record;
  return nullptr;
}

std::vector<const ModuleRecord*> GameContext::getModuleWithParts(std::string_view name) const {
  std::vector<const ModuleRecord*> modules;
  if (const ModuleRecord* whole = getModuleConfig(name)) modules.push_back(whole);
  for (auto record = _records; record && *record; ++record) {
    if ((*record)->owner != name || (*record)->name == name) continue;
    std::vector<const ModuleRecord*> part = getModuleWithParts((*record)->name);
    modules.insert(modules.end(), part.begin(), part.end());
  }
  return modules;
}

void GameContext::loadModuleByName(std::string_view name) {
  for (const Callback<void()>& step : getLoadingSteps(name)) step();
}

std::vector<Callback<void()>> GameContext::getLoadingSteps(std::string_view name) {
  const std::vector<const ModuleRecord*> modules = getModuleWithParts(name);
  std::vector<Callback<void()>> steps;
  for (const ModuleRecord* record : modules) steps.push_back(whileAlive([this, record] { mapModule(*record); }));
  for (const ModuleRecord* record : modules) steps.push_back(whileAlive([this, record] { makeStarted(*record); }));
  return steps;
}

void GameContext::loadModuleWithoutSubmodules(const ModuleRecord& record) {
  mapModule(record);
  makeStarted(record);
}

void GameContext::makeStarted(const ModuleRecord& record) {
  for (const ModuleRecord::Class& c : record.startedClasses) _rootInjector->getInstance(c.name);
}

void GameContext::mapModule(const ModuleRecord& record) {
  if (std::find(_loaded.begin(), _loaded.end(), &record) != _loaded.end()) return;
  _loaded.push_back(&record);
  for (const ModuleRecord::Class& c : record.singletonClasses) _rootInjector->mapSingleton(c.name, c.make);
  for (const ModuleRecord::Class& c : record.newClasses) _rootInjector->mapClass(c.name, c.make);
  for (const ModuleRecord::View& view : record.views) mapView(view.name, view.layout, view.mediator.make);
  for (const ModuleRecord::Command& c : record.commands)
    _commandMap->mapEvent(c.event, c.command.name, c.command.make, c.isOneShot);
}

const ModuleRecord::View* GameContext::findView(std::string_view viewName) const {
  for (const ModuleRecord* record : _loaded)
    for (const ModuleRecord::View& view : record->views)
      if (view.name == viewName) return &view;
  return nullptr;
}

void GameContext::mapView(std::string_view viewName, std::string_view layout, Injector::Maker mediator) {
  _mediatorMap->mapView(viewName, std::move(mediator));
  _rootInjector->mapClass(viewName, [this, name = std::string(viewName), layout = std::string(layout)] {
    Ref<Node> view = layout.empty() ? make<Node>()
                                    : _rootInjector->getInstance<ViewFactoryAdapter>()->createViewByResourceId(layout);
    nameView(*view, name, layout);
    Ref<EventDispatcher> viewEvents(_mediatorMap->getViewEventDispatcher());
    view->addStageHandler(Node::StageEvent::kEnter, [viewEvents, view = view.get()] {
      viewEvents->dispatchEvent(VoskViewEvent(EVT_ENTER_VIEW, view));
    });
    return Ref<Object>(view);
  });
}

std::vector<ModuleRecord::Duty> GameContext::getDuties(unsigned hooks) const {
  std::vector<ModuleRecord::Duty> duties;
  for (const ModuleRecord* record : _loaded)
    for (const ModuleRecord::Duty& duty : record->duties)
      if (duty.hook & hooks) duties.push_back(duty);
  return duties;
}

Ref<Actor> GameContext::getSystem(const ModuleRecord::Duty& duty) const {
  return Ref<Actor>(static_cast<Actor*>(_rootInjector->getInstance(duty.system).get()));
}
