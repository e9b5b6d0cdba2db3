#include "tests/everything/EveryButton.h"

#include <cctype>

#include "engine/stage/Stage.h"
#include "qel/base/scene/BaseSceneMediator.h"
#include "tests/everything/ViewSamples.h"

namespace {

void collect(Node& node, const Callback<bool(const Node&)>& isWanted, std::vector<Ref<Node>>& found) {
  if (!node.isVisible()) return;
  if (isWanted(node)) found.emplace_back(&node);
  for (const Ref<Node>& child : node.getChildren()) collect(*child, isWanted, found);
}

}  // namespace

EveryButtonTest::Place EveryButtonTest::findPlace() const {
  return {Ref(scene().getTopView()), Ref(scene().getPopupViewAtIndex(-1))};
}

bool EveryButtonTest::comeTo(std::string_view view) {
  game().switchToScene("mainScene");
  waitForServer();
  if (view != "homeView") open(view, ViewSample::find(view, game()));
  settle();
  return topView() == view;
}

void EveryButtonTest::settle() {
  waitForServer();
  step(1);
  waitForServer();
}

bool EveryButtonTest::canBeTapped(const Node& node) {
  return node.isShown() && node.isTouchEnabled() && Stage::findTouchTarget(middleOfButton(node)) == &node;
}

std::vector<Ref<Node>> EveryButtonTest::findButtons() const {
  std::vector<Ref<Node>> buttons;
  collect(findPlace().top(), canBeTapped, buttons);
  return buttons;
}

std::string EveryButtonTest::kindOf(const Node& node) {
  std::string kind = node.describePath();
  std::erase_if(kind, [](unsigned char letter) { return std::isdigit(letter); });
  return kind;
}
