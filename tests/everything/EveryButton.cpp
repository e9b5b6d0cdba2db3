#include "tests/everything/EveryButton.h"

#include <algorithm>
#include <cctype>
#include <set>

#include "engine/stage/Stage.h"
#include "engine/stage/StageProbe.h"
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

void EveryButtonTest::tapEverything(std::string_view view) {
  std::set<std::string> known;
  for (size_t before = SIZE_MAX; known.size() != before && comeTo(view);) {
    before = known.size();
    const Place home = findPlace();
    while (findPlace() == home && tapNext(known)) continue;
  }
}

bool EveryButtonTest::tapNext(std::set<std::string>& known) {
  const std::vector<Ref<Node>> buttons = findButtons();
  const auto next =
      std::ranges::find_if(buttons, [&](const Ref<Node>& button) { return known.insert(kindOf(*button)).second; });
  if (next == buttons.end()) return false;
  SCOPED_TRACE((*next)->describePath());
  const Place from = findPlace();
  StageProbe::tapAt(middleOfButton(**next));
  settle();
  if (scene().getViewName() != "mainScene") return false;
  onTapped(from, buttons);
  return scene().getViewName() == "mainScene";
}
