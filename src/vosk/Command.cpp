#include "vosk/Command.h"

#include "vosk/CommandMap.h"
#include "vosk/MediatorMap.h"

CommandMap* Command::getCommandMap() const { return _commandMap.get(); }
MediatorMap* Command::getMediatorMap() const { return _mediatorMap.get(); }
