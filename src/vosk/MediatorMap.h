#pragma once

#include <string>
#include <unordered_map>

#include "foundation/Event.h"
#include "vosk/Injector.h"

class EventDispatcher;
class Mediator;

// Pairs view names with mediators, and keeps one mediator for each view on the stage.
class MediatorMap : public DisposableObject {
 public:
  // Views tell of their coming and going on `viewEvents`.
  MediatorMap(EventDispatcher* viewEvents, Injector* injector);

  template <class M>
  void mapView(std::string_view viewName, bool autoCreate = true, bool autoRemove = true) {
    mapView(
        viewName, [] { return Ref<Object>(make<M>()); }, autoCreate, autoRemove);
  }
  void mapView(std::string_view viewName, Injector::Maker maker, bool autoCreate = true, bool autoRemove = true);
  // Mediators that are already there stay.
  void unmapView(std::string_view viewName);
  bool hasMapping(std::string_view viewName) const;

  // Nothing for a node that is no view or whose name isn't mapped.
  Mediator* createMediator(Node* view);
  void registerMediator(Node* view, Mediator* mediator);
  void removeMediator(Mediator* mediator);
  void removeMediatorByView(Node* view);

  // The mediator of a view on the stage, or nothing. A view that was just added to a node on the stage
  // has one already.
  Mediator* retrieveMediator(const Node* view) const;
  template <class M>
  M* retrieveMediator(const Node* view) const {
    return dynamic_cast<M*>(retrieveMediator(view));
  }
  bool hasMediatorForView(const Node* view) const { return retrieveMediator(view); }
  EventDispatcher* getViewEventDispatcher() const { return _viewEvents.get(); }
  // How many views are on the stage with a mediator.
  size_t size() const { return _mediators.size(); }

 protected:
  void onDispose() override;

 private:
  struct Mapping {
    Injector::Maker maker;
    bool autoCreate, autoRemove;
  };
  void onEnterView(const Event& event);
  void onExitView(const Event& event);

  Ref<EventDispatcher> _viewEvents;
  WeakRef<Injector> _injector;
  std::unordered_map<std::string, Mapping> _mappings;
  std::unordered_map<const Node*, Ref<Mediator>> _mediators;
};
