#include "vosk/Mediator.h"

#include "vosk/MediatorMap.h"
#include "vosk/View.h"

std::string_view Mediator::getViewName() const { return ::getViewName(getView()); }
MediatorMap* Mediator::getMediatorMap() const { return _mediatorMap.get(); }
