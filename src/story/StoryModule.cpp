#include "story/StoryDirector.h"
#include "vosk/ModuleRecord.h"

// Started with the game, since the prologue plays its stories before anybody has logged in.
extern const ModuleRecord kStoryModule = module("story").partOf("__startup__").started<story::StoryDirector>();
