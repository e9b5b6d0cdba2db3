#pragma once

#include "vosk/ViewPart.h"

class MediatorMap;

// Runs one screen: binds its controls, listens to events, talks to the Systems. It is made when its view
// enters the stage and disposed when the view leaves.
class Mediator : public ViewPart {
 public:
  std::string_view getViewName() const;
  MediatorMap* getMediatorMap() const;
  Mediator* getMediator() const override { return const_cast<Mediator*>(this); }

  // Once, when it has its view. Overrides of this and all other steps call the base's first.
  virtual void onRegister() {}
  // When the view leaves the stage, before `onDispose`.
  virtual void onRemove() {}

 private:
  Inject<MediatorMap> _mediatorMap{this, "vosk_contextMediatorMap"};
};
