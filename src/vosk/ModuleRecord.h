#pragma once

#include <string_view>
#include <vector>

#include "foundation/EventType.h"
#include "foundation/Ref.h"
#include "vosk/Actor.h"
#include "vosk/ClassName.h"

class PopupViewMediator;
enum class LoginTurn;

// What a feature brings into the game. Each `<Feature>Module.cpp` defines one and includes the
// headers of the classes that it names:
//
//   extern const ModuleRecord kMailModule = module("mail")
//       .singletons<MailSystem>()
//       .classes<MailService>()
//       .playerParts<MailSystem>({"player.mails"})
//       .startsAfterLogin<MailSystem>()
//       .view<MailMediator>("mailView", "asset/ui/mail.csb")
//       .command<OpenMailCommand>(EVT_OPEN_MAIL);
struct ModuleRecord {
  using Names = std::initializer_list<std::string_view>;
  enum Hook : unsigned { kLogin = 1, kDiff = 2, kDeletion = 4, kReset = 8, kStart = 16, kPush = 32 };
  // A System is to be called: with a part of the player, for a reset's id, or once a feature is unlocked.
  struct Duty {
    Hook hook;
    std::string_view system, subject;
    LoginTurn turn{};
  };
  struct Class {
    std::string_view name;
    Ref<Object> (*make)();
    // Those of `Actor` that it overrides.
    unsigned hooks = 0;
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
  // The same, made as soon as the module is loaded: for those that only listen, or answer conditions.
  template <class... T>
  ModuleRecord& started() {
    (startedClasses.push_back(classOf<T>()), ...);
    return singletons<T...>();
  }
  // Systems whose `listenPush` registers handlers for the server's pushes.
  template <class... T>
  ModuleRecord& pushes() {
    (addDuties<T>(kPush, {""}), ...);
    return *this;
  }
  // Ways into the player's data, "player.mails": the System gets them at the login (`syncLogin`) and
  // whenever they change (`syncDiff`). "" is all of it.
  template <class T>
  ModuleRecord& playerParts(Names parts) {
    loginParts<T>(parts);
    return changedParts<T>(parts);
  }
  // Only the one, or the other.
  template <class T>
  ModuleRecord& loginParts(Names parts) {
    return addDuties<T>(kLogin, parts);
  }
  template <class T>
  ModuleRecord& changedParts(Names parts) {
    return addDuties<T>(kDiff, parts);
  }
  // What the server deleted there goes to `syncDel`.
  template <class T>
  ModuleRecord& deletedParts(Names parts) {
    return addDuties<T>(kDeletion, parts);
  }
  // Ids of the table "Reset" that go to `doReset`.
  template <class T>
  ModuleRecord& resets(Names resetIds) {
    return addDuties<T>(kReset, resetIds);
  }
  // Calls `startAfterLogin`; a feature that is still locked waits for the next login.
  template <class T>
  ModuleRecord& startsAfterLogin(std::string_view unlockId = {}) {
    return addDuties<T>(kStart, {unlockId});
  }
  // The start named last has a fixed place among the others.
  ModuleRecord& inTurn(LoginTurn turn) {
    duties.back().turn = turn;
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
  std::vector<Duty> duties;
  std::vector<View> views;
  std::vector<Command> commands;

 private:
  template <class T>
  static Ref<Object> makeObject() {
    return Ref<Object>::adopt(new T());
  }
  template <class T>
  static Class classOf() {
    return {className<T>(), makeObject<T>, hooksOf<T>()};
  }

  // A method that isn't overridden is still a member of `Actor`.
  template <class T>
  static constexpr unsigned hooksOf() {
    if (!std::is_base_of_v<Actor, T>) return 0;
    unsigned hooks = 0;
    if (!requires { ofActor(&T::syncLogin); }) hooks |= kLogin;
    if (!requires { ofActor(&T::syncDiff); }) hooks |= kDiff;
    if (!requires { ofActor(&T::syncDel); }) hooks |= kDeletion;
    if (!requires { ofActor(&T::doReset); }) hooks |= kReset;
    if (!requires { ofActor(&T::startAfterLogin); }) hooks |= kStart;
    if (!requires { ofActor(&T::listenPush); }) hooks |= kPush;
    return hooks;
  }
  template <class Method>
  static void ofActor(Method Actor::*);

  template <class T>
  ModuleRecord& addDuties(Hook hook, Names subjects) {
    static_assert(std::is_base_of_v<Actor, T>, "only a System has duties");
    for (std::string_view subject : subjects) duties.push_back({hook, className<T>(), subject});
    return *this;
  }
};

inline ModuleRecord module(std::string_view name) { return {name}; }

// Written by CMake from all `*Module.cpp` files; ends with nullptr.
extern const ModuleRecord* const kAllModules[];
