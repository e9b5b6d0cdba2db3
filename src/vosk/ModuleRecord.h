#pragma once

#include <string_view>
#include <vector>

#include "foundation/EventType.h"
#include "foundation/Ref.h"
#include "vosk/ClassName.h"

class PopupViewMediator;

// What a feature brings into the game. Each `<Feature>Module.cpp` defines one and includes the
// headers of the classes that it names:
//
//   extern const ModuleRecord kMailModule = module("mail")
//       .singletons<MailSystem>()
//       .classes<MailService>()
//       .view<MailMediator>("mailView", "asset/ui/mail.csb")
//       .command<OpenMailCommand>(EVT_OPEN_MAIL);
struct ModuleRecord {
  struct Class {
    std::string_view name;
    Ref<Object> (*make)();
  };
  struct View {
    std::string_view name;
    std::string_view layout;  // empty: a plain node that the mediator fills
    Class mediator;
    bool isPopup;
    bool isLinked = false;
    std::string_view unlockId;
  };
  struct Command {
    EventType event;
    Class command;
    bool isOneShot;
  };

  // One instance for the whole game, made when it is first asked for.
  template <class... T>
  ModuleRecord& singletons() {
    (singletonClasses.push_back(classOf<T>()), ...);
    return *this;
  }
  // The same, made as soon as the module is loaded: for those that only listen.
  template <class... T>
  ModuleRecord& started() {
    (startedClasses.push_back(classOf<T>()), ...);
    return singletons<T...>();
  }
  // Systems whose `listenPush` registers handlers for the server's pushes.
  template <class... T>
  ModuleRecord& pushes() {
    (pushListeners.push_back(className<T>()), ...);
    return *this;
  }
  // A new instance each time.
  template <class... T>
  ModuleRecord& classes() {
    (newClasses.push_back(classOf<T>()), ...);
    return *this;
  }
  template <class Mediator>
  ModuleRecord& view(std::string_view viewName, std::string_view layout = {}) {
    views.push_back({viewName, layout, classOf<Mediator>(), std::is_base_of_v<PopupViewMediator, Mediator>});
    return *this;
  }
  // "view://" links may open the view named last, once the feature with this id is unlocked.
  ModuleRecord& linked(std::string_view unlockId = {}) {
    views.back().isLinked = true;
    views.back().unlockId = unlockId;
    return *this;
  }
  // The command runs whenever the event is dispatched, before all other listeners.
  template <class T>
  ModuleRecord& command(EventType event) {
    commands.push_back({event, classOf<T>(), false});
    return *this;
  }
  template <class T>
  ModuleRecord& commandOnce(EventType event) {
    commands.push_back({event, classOf<T>(), true});
    return *this;
  }
  // The module that loads this one after itself; "gameplay" unless said otherwise, "" for none.
  ModuleRecord& partOf(std::string_view module) {
    owner = module;
    return *this;
  }

  std::string_view name;
  std::string_view owner = "gameplay";
  std::vector<Class> singletonClasses, startedClasses, newClasses;
  std::vector<std::string_view> pushListeners;
  std::vector<View> views;
  std::vector<Command> commands;

 private:
  template <class T>
  static Class classOf() {
    return {className<T>(), [] { return Ref<Object>(make<T>()); }};
  }
};

inline ModuleRecord module(std::string_view name) { return {name}; }

// Written by CMake from all `*Module.cpp` files; ends with nullptr.
extern const ModuleRecord* const kAllModules[];
