/*
 * Registers the story memory system as a started part of "storyMemory".
 */
#include "qel/gameplay/campaign/story/controller/StoryMemorySystem.h"
#include "vosk/ModuleRecord.h"

extern const ModuleRecord kStoryMemoryModule = module("storyMemory").started<StoryMemorySystem>();
