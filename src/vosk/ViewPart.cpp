#include "vosk/ViewPart.h"

#include "engine/nodes/Text.h"
#include "foundation/Log.h"
#include "vosk/ClickRunner.h"
#include "vosk/Injector.h"
#include "vosk/View.h"

void ViewPart::reportMissing(std::string_view path, std::string_view kind, const std::source_location& where) const {
  if (!_view) return logWarning("{}: asks for \"{}\" before it has a view", describePlace(where), path);
  logWarning("{}: {}", describePlace(where), describeMissingNode(*_view, path, kind));
}

void ViewPart::setText(std::string_view path, std::string_view text, std::source_location where) {
  child<Text>(path, where)->setString(text);
}

namespace {

void runSilently(const Callback<void()>& click) { click(); }
void (*gRunClick)(const Callback<void()>&) = runSilently;

}  // namespace

void setClickRunner(void (*run)(const Callback<void()>&)) { gRunClick = run; }

void ViewPart::mapButton(const ButtonHandler<ViewPart>& entry) {
  Node* node = findChild(entry.path);
  if (!node) return reportMissing(entry.path, "Node", entry.where);
  node->setTouchEnabled(true);
  node->addTouchEventListener(whileAlive([this, entry](Node* sender, TouchEventType type) {
    if (entry.touch) (this->*entry.touch)(sender, type);
    if (entry.click && type == TouchEventType::kEnded) gRunClick([this, click = entry.click] { (this->*click)(); });
  }));
}

void ViewPart::inject(Injectable* object) const {
  if (Injector* injector = getInjector()) injector->injectInto(object);
}
