#pragma once

#include <string>
#include <unordered_map>
#include <vector>

#include "foundation/Callback.h"
#include "foundation/DisposableObject.h"
#include "vosk/ClassName.h"

class Injectable;
class Node;

// Gives everybody their collaborators, by class or by name: values, one shared instance (made when it
// is first asked for), or a new instance each time. What it doesn't know, its parent may.
//
//   injector->getInstance<MailSystem>()->openMail(id);
//   Ref<Node> view = injector->createView("mailView");
class Injector : public DisposableObject {
 public:
  using Maker = Callback<Ref<Object>()>;

  explicit Injector(Injector* parent = nullptr);
  Ref<Injector> createChild() { return make<Injector>(this); }

  // Mapping something anew under a key replaces what was there. A name keeps several of a class apart.
  void mapValue(std::string_view key, const Ref<Object>& value, std::string_view name = {});
  void mapClass(std::string_view key, Maker maker, std::string_view name = {});
  void mapSingleton(std::string_view key, Maker maker, std::string_view name = {});
  template <class T>
  void mapClass() {
    mapClass(className<T>(), [] { return Ref<Object>(make<T>()); });
  }
  template <class T>
  void mapSingleton() {
    mapSingletonOf<T, T>();
  }
  // Whoever asks for `Asked` gets the one `Used`, which is derived from it.
  template <class Asked, class Used>
  void mapSingletonOf() {
    mapSingleton(className<Asked>(), [] { return Ref<Object>(Ref<Asked>(make<Used>())); });
  }
  // Only this injector's own mapping goes.
  void unmap(std::string_view key, std::string_view name = {});
  bool hasMapping(std::string_view key, std::string_view name = {}) const;

  // Nothing when nobody maps it.
  template <class T>
  Ref<T> getInstance(std::string_view name = {}) {
    return Ref<T>(static_cast<T*>(getInstance(className<T>(), name).get()));
  }
  Ref<Object> getInstance(std::string_view key, std::string_view name = {});
  // A new view by its registered name, ready to be shown or added to a node; nothing for an unknown name.
  Ref<Node> createView(std::string_view viewName);

  // A new object with its collaborators.
  template <class T, class... Args>
  Ref<T> instantiate(Args&&... args) {
    Ref<T> object = make<T>(std::forward<Args>(args)...);
    injectInto(object.get());
    return object;
  }
  // Fills the object's `Inject` members, then runs its `userInject`. Other objects are left alone.
  void injectInto(Object* object);

 protected:
  // Disposes the singletons made here, the last one first. Mapped values are only let go.
  void onDispose() override;

 private:
  enum class Kind { kValue, kClass, kSingleton };
  struct Mapping {
    Kind kind;
    Ref<Object> object;
    Maker maker;
  };

  struct Found {
    Injector* owner;
    Mapping* mapping;
  };
  Found find(const std::string& key) const;
  void put(std::string_view key, std::string_view name, Mapping mapping);

  Ref<Injector> _parent;
  mutable std::unordered_map<std::string, Mapping> _mappings;
  std::vector<Ref<Object>> _singletons;
};
