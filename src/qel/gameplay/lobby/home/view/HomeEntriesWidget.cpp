#include "qel/gameplay/lobby/home/view/HomeEntriesWidget.h"

#include <algorithm>

#include "engine/stage/Stage.h"
#include "foundation/Format.h"
#include "qel/assets/PlayerFacts.h"
#include "qel/assets/Shorthand.h"
#include "qel/assets/style/LayoutFunctions.h"
#include "qel/assets/widgets/RedPoint.h"
#include "qel/gameplay/shared/entries/EntryLook.h"
#include "qel/utils/LeavingScreen.h"
#include "qel/utils/qelAudio.h"

struct HomeEntriesWidget::Place {
  std::string_view name;
  Vec2 step;
  int mostInLine = 99;
  // The step from one line to the next. If it is 0, buttons that don't fit into the first line are hidden.
  Vec2 lineStep;
  // If true, the last button stands at the beginning of the line.
  bool isFilledFromEnd = false;
};

namespace {

constexpr Vec2 kEdgeStep{0, -60}, kMoreStep{80, 0};
constexpr float kBarStep = 84, kBarMargin = 34;

}  // namespace

void HomeEntriesWidget::userInject() {
  for (const EntryRow& row : EntryRow::readTable(*this, "HomeEntry")) {
    _entries.push_back({row, makeButton(row)});
    row.bindTo(_entries.back().button);
  }
  ui::onTap(*this, child("entries.more"), [this] {
    qelAudio::play("Se_Click_Common_1");
    setMoreUnfolded(!_isMoreUnfolded);
  });
  mapEventListener(EVT_REDPOINT_REFRESH, &HomeEntriesWidget::refreshSoon);
  mapEventListener(EVT_PLAYER_SYNCHRONIZED, &HomeEntriesWidget::refreshSoon);
  getView()->schedule(whileAlive([this](float) {
    if (_isStale && getView()->isShown()) refreshView();
  }));
  refreshView();
  Stage::followShape(*child("entries"), bind(&HomeEntriesWidget::refreshView));
}

Node* HomeEntriesWidget::makeButton(const EntryRow& row) {
  const Value& record = row.getRecord();
  if (!record["Button"].text().empty()) return child(record["Button"].text());
  Ref<Node> button = child("templates." + record["Place"].asText())->clone();
  const std::string_view guided = record["ClickEnv"].text();
  button->setName(guided.empty() ? row.getId() : guided.substr(guided.find('.') + 1));
  child("entries")->addChild(button);
  return button.get();
}

void HomeEntriesWidget::refreshView() {
  _isStale = false;
  for (Entry& entry : _entries) {
    entry.state = entry.row.getState();
    showEntry(entry.button, entry.row, entry.state);
  }
  arrange({"stage"});
  arrange({"block", {168, 0}, 2, {0, -68}});
  arrange({"side", {-108, 0}, 3, {}, true});
  arrange({"top", {-80, 0}, 8});
  arrange({"bubble", {0, -104}, 2});
  const int inBar = arrange({"bar", {-kBarStep, 0}, 9, {}, true});
  GameStyle::setContentWidth(child("bar_ground"), kBarStep * static_cast<float>(inBar) + kBarMargin);
  const int atEdge = arrange({"edge", kEdgeStep});
  const Vec2 more = child("place_edge")->getPosition() + kEdgeStep * static_cast<float>(atEdge);
  child("entries.more")->setPosition(more - child("entries")->getPosition());
  child("place_more")->setPosition(more + kMoreStep);
  showMore(arrange({"more", kMoreStep}));
}

int HomeEntriesWidget::arrange(const Place& place) {
  std::vector<Node*> buttons;
  for (const Entry& entry : _entries)
    if (entry.getPlace() == place.name && entry.state.isShown) buttons.push_back(entry.button);
  if (place.isFilledFromEnd) std::ranges::reverse(buttons);
  const Vec2 origin = child(StringFormat("place_{}", place.name))->getPosition() - child("entries")->getPosition();
  int count = 0;
  for (Node* button : buttons) {
    const int line = count / place.mostInLine;
    if (line > 0 && place.lineStep == Vec2{}) {
      button->setVisible(false);
      continue;
    }
    button->setPosition(origin + place.step * static_cast<float>(count++ % place.mostInLine) +
                        place.lineStep * static_cast<float>(line));
  }
  return count;
}

void HomeEntriesWidget::showMore(int count) {
  bool hasRedPoint = false;
  for (const Entry& entry : _entries) {
    if (!entry.state.isShown) continue;
    // The buttons in bubbles would lie over the tray with further buttons while that is unfolded.
    if (entry.getPlace() == "bubble" && _isMoreUnfolded) entry.button->setVisible(false);
    if (entry.getPlace() != "more") continue;
    entry.button->setVisible(_isMoreUnfolded);
    hasRedPoint |= entry.state.hasRedPoint;
  }
  child("entries.more.red_point")->setVisible(hasRedPoint && !_isMoreUnfolded);
  Node* tray = child("place_more.tray");
  tray->setVisible(_isMoreUnfolded);
  GameStyle::setContentWidth(tray, kMoreStep.x * static_cast<float>(count) + 12);
}

void HomeEntriesWidget::setMoreUnfolded(bool isUnfolded) {
  _isMoreUnfolded = isUnfolded;
  child("entries.more")->setUserValue(kTakesBackKey, isUnfolded);
  refreshView();
}

Node* HomeEntriesWidget::findButton(std::string_view unlockId) const {
  for (const Entry& entry : _entries)
    if (entry.button->isVisible() && entry.row.leadsTo(unlockId)) return entry.button;
  return nullptr;
}
