#pragma once

#include "vosk/Actor.h"

// A System around one Service, which it gets injected: `class NewsSystem : public Facade<NewsService>`.
template <class ServiceClass>
class Facade : public Actor {
 public:
  ServiceClass* getService() const { return _service.get(); }

 private:
  Inject<ServiceClass> _service{this};
};
