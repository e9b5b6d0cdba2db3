#include "vosk/ViewPart.h"

#include "engine/nodes/Text.h"
#include "foundation/Log.h"
#include "vosk/Injector.h"
#include "vosk/View.h"

void ViewPart::reportMissing(std::string_view path, std::string_view kind, const std::source_location& where) const {
  if (!_view) return logWarning("{}: asks for \"{}\" before it has a view", describePlace(where), path);
  logWarning("{}: {}", describePlace(where), describeMissingNode(*_view, path, kind));
}

void ViewPart::setText(std::string_view path, std::string_view text, std::source_location where) {
  child<Text>(path, where)->setString(text);
}

void ViewPart::mapTouch(std::string_view path, Node::TouchHandler handler, const std::source_location& where) {
  Node* node = findChild(path);
  if (!node) return reportMissing(path, "Node", where);
  node->setTouchEnabled(true);
  node->addTouchEventListener(std::move(handler));
}

void ViewPart::inject(Injectable* object) const {
  if (Injector* injector = getInjector()) injector->injectInto(object);
}
