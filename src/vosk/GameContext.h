#pragma once

#include <string_view>
#include <vector>

#include "vosk/Injectable.h"
#include "vosk/Injector.h"
#include "vosk/ModuleRecord.h"

class Actor;
class CommandMap;
class EventDispatcher;
class MediatorMap;

// Holds the running game together: its injector, its shared event dispatcher, its commands and
// mediators, and the modules that were loaded into them.
class GameContext : public Injectable {
 public:
  GameContext(Injector* injector, EventDispatcher* sharedDispatcher);
  ~GameContext() override;

  virtual void startup();
  virtual void shutdown();

  CommandMap* getCommandMap() const { return _commandMap.get(); }
  MediatorMap* getMediatorMap() const { return _mediatorMap.get(); }

  // All that the game has; the list ends with nullptr. Throws when they don't fit together.
  void initModuleConfigs(const ModuleRecord* const* records);
  // Nothing for an unknown name.
  const ModuleRecord* getModuleConfig(std::string_view name) const;
  // The module, then everything that is part of it. An unknown name gives what is part of that name.
  std::vector<const ModuleRecord*> getModuleWithParts(std::string_view name) const;
  // Maps what the modules bring; loading one again changes nothing.
  void loadModuleByName(std::string_view name);
  // The same in small steps, for a loading screen. Systems are made only when all is mapped, since they may
  // use what a later part brings.
  std::vector<Callback<void()>> getLoadingSteps(std::string_view name);
  void loadModuleWithoutSubmodules(const ModuleRecord& record);
  const std::vector<const ModuleRecord*>& getLoadedModules() const { return _loaded; }
  // What a loaded module says about a view; nothing for an unknown name.
  const ModuleRecord::View* findView(std::string_view viewName) const;
  // Without a layout the view is an empty node.
  void mapView(std::string_view viewName, std::string_view layout, Injector::Maker mediator);

  // What the loaded modules name for these hooks, in the order of the modules.
  std::vector<ModuleRecord::Duty> getDuties(unsigned hooks) const;
  Ref<Actor> getSystem(const ModuleRecord::Duty& duty) const;

 private:
  void mapModule(const ModuleRecord& record);
  void makeStarted(const ModuleRecord& record);

  Ref<Injector> _rootInjector;
  Ref<EventDispatcher> _sharedDispatcher;
  Ref<CommandMap> _commandMap;
  Ref<MediatorMap> _mediatorMap;
  const ModuleRecord* const* _records = nullptr;
  std::vector<const ModuleRecord*> _loaded;
};
