#include "qel/assets/widgets/TabController.h"

#include <algorithm>

#include "engine/nodes/Text.h"
#include "qel/assets/style/LayoutFunctions.h"
#include "qel/utils/qelAudio.h"

namespace {

constexpr float kTabCaptionMargin = 24;

void showLook(Node& button, bool isSelected) {
  for (const Ref<Node>& child : button.getChildren()) {
    std::string_view name = child->getName();
    if (name.starts_with("light")) child->setVisible(isSelected);
    if (name.starts_with("dark")) child->setVisible(!isSelected);
  }
}

}  // namespace

TabHandler onTab(Callback<void(int tab)> select) {
  return [select](Node*, TouchEventType type, int tab) {
    if (type == TouchEventType::kEnded) select(tab);
    return TabAnswer::kSelect;
  };
}

TabController::TabController(std::vector<Node*> buttons, TabHandler handler, TabOptions options)
    : _buttons(buttons.begin(), buttons.end()), _handler(std::move(handler)), _options(std::move(options)) {
  for (const Ref<Node>& button : _buttons) {
    button->setTouchEnabled(true);
    button->addTouchEventListener(Node::TouchHandler::of(this, &TabController::onTouch));
  }
  showLooks();
}

void TabController::onDispose() {
  for (const Ref<Node>& button : _buttons) button->addTouchEventListener({});
  _buttons.clear();
  _handler = nullptr;
  DisposableObject::onDispose();
}

void TabController::onTouch(Node* button, TouchEventType type) {
  if (type == TouchEventType::kEnded) qelAudio::play(_options.soundId);
  tell(button, type);
}

void TabController::tell(Node* button, TouchEventType type) {
  Ref<Node> kept(button);
  TabAnswer answer = _handler(button, type, button->getTag());
  if (type == TouchEventType::kEnded && answer == TabAnswer::kSelect && !isLocked(button)) refreshSelectBtn(button);
}

void TabController::selectTabByTag(int tab) {
  auto found = std::find_if(_buttons.begin(), _buttons.end(), [=](const Ref<Node>& b) { return b->getTag() == tab; });
  if (found == _buttons.end()) return;
  Ref<Node> button = *found;
  tell(button.get(), TouchEventType::kBegan);
  tell(button.get(), TouchEventType::kEnded);
}

void TabController::refreshSelectBtn(Node* button) {
  _selected = button->getTag();
  showLooks();
}

void TabController::showLooks() {
  if (!_options.switchesLooks) return;
  for (const Ref<Node>& button : _buttons) showLook(*button, _selected != 0 && button->getTag() == _selected);
}

bool TabController::isLocked(const Node* button) const {
  return std::find(_options.invalidButtons.begin(), _options.invalidButtons.end(), button) !=
         _options.invalidButtons.end();
}

void setTabText(Node* button, std::string_view text) {
  for (const Ref<Node>& look : button->getChildren()) {
    if (auto* label = dynamic_cast<Text*>(look.get())) label->setString(text);
    for (const Ref<Node>& part : look->getChildren())
      if (auto* label = dynamic_cast<Text*>(part.get())) {
        label->setString(text);
        GameStyle::autoScaleWidgetByWidth(label, look->getWidth() - kTabCaptionMargin, {.max = 1});
      }
  }
}
