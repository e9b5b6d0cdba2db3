#pragma once

#include "qel/base/view/ViewEvents.h"
#include "vosk/PopupViewMediator.h"

// Base of popups. The scene calls, in this order: `onRegister`, `adjustLayout`, `enterWithData`, the hooks
// around the enter transition; after `close` those around the exit transition, `onRemove`, `onDispose`.
class QelPopupViewMediator : public PopupViewMediator {};
