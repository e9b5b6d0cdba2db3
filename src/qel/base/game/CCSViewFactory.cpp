/*
 * Loads layouts and, while `juxLoggerEnable` is on, leaves the loading time in milliseconds on the
 * view as `csloader_t`.
 */
#include "qel/base/game/CCSViewFactory.h"

#include "engine/widgets/Layouts.h"
#include "foundation/Clock.h"
#include "qel/base/config/GameConfigs.h"

Ref<Node> CCSViewFactory::createViewByResourceId(std::string_view layout) {
  const int64_t before = Clock::nowMs();
  Ref<Node> view = Layouts::load(layout);
  if (GameConfigs::isOn("juxLoggerEnable")) view->setUserValue("csloader_t", Clock::nowMs() - before);
  return view;
}
