/*
 * Declares the module that `QelGameContext::startup` loads by name. It starts the objects that
 * must listen from the beginning, ties the first command to the start-up event, and registers the
 * two scenes and the alert.
 */
#include "qel/base/game/ContextStartupCommand.h"
#include "qel/base/game/GameEvents.h"
#include "qel/base/game/LostConnection.h"
#include "qel/base/scene/LaunchSceneMediator.h"
#include "qel/base/scene/MainSceneMediator.h"
#include "qel/base/scene/ViewDirector.h"
#include "qel/base/view/AlertMediator.h"
#include "vosk/ModuleRecord.h"

// A const object at namespace scope is local to its file by default; `extern` lets other files
// refer to this one.
extern const ModuleRecord kStartupModule = module("__startup__")
                                               .partOf("")
                                               .started<LostConnection, ViewDirector>()
                                               .commandOnce<ContextStartupCommand>(EVT_CONTEXT_STARTUP)
                                               .view<LaunchSceneMediator>("launchScene")
                                               .view<MainSceneMediator>("mainScene")
                                               .view<AlertMediator>("alertView", "asset/ui/Alert.csb");
