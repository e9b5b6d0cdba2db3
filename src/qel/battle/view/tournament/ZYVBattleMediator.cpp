/*
 * Lays a comparison of both players over the battle and then hands control to the delegate.
 * `showZyvResultView` fills the left half for the main player and the right half for the other,
 * and sets up two ways onward, a tap and a timer. Both end in `leadOn`, whose flag lets just the
 * first one through.
 */
#include "qel/battle/view/tournament/ZYVBattleMediator.h"

#include "engine/nodes/Image.h"
#include "engine/nodes/Text.h"
#include "engine/widgets/Layouts.h"
#include "engine/widgets/Widgets.h"
#include "qel/battle/view/BattleDelegate.h"
#include "qel/battle/view/BattleViewContext.h"
#include "qel/battle/view/tournament/ZYVTeamInfoWidget.h"

namespace {

constexpr double kResultSeconds = 5;

// Shows a player's damage, healing and number of unique skills. Each bar is a share of the larger number of both
// players.
void showZyvNumbers(Node* side, const Value& own, const Value& players) {
  for (const char* name : {"hurtEft", "cureEft", "uniqueExertCount"}) {
    // Starting at 1 avoids a division by zero when both players have 0. With 300 and 200, the bars
    // stand at 100 and about 67 percent.
    double most = 1;
    for (const auto& [id, player] : players.entries()) most = std::max(most, player[name].asNumber());
    side->child(name)->setText("txt", std::to_string(own[name].asInt()));
    side->child(name)->child<Bar>("bar")->setPercent(static_cast<float>(100 * own[name].asNumber() / most));
  }
}

}  // namespace

Ref<TeamInfoWidget> ZYVBattleMediator::createTeamInfo(Node* node, bool isMine) {
  return make<ZYVTeamInfoWidget>(node, isMine);
}

void ZYVBattleMediator::showZyvResultView(const Value& outcome, const Value&) {
  if (std::exchange(_isResultShown, true)) return;
  Ref<Node> view = Layouts::load("asset/ui/ZYVResult.csb");
  view->setPosition(568 - view->getWidth() / 2, 320 - view->getHeight() / 2);
  const std::string own = getContext()->getValue("MainPlayerId").asText(), winner = outcome["winnerId"].asText();
  for (const auto& [id, player] : outcome["statist"]["players"].entries()) {
    Node* side = view->child(id == own ? "left" : "right");
    side->child("winner")->setVisible(id == winner);
    showZyvNumbers(side, player, outcome["statist"]["players"]);
    // The names are copied from the team panels, so these must already be filled in.
    Node* name = getTeamInfoWidget(id == own).getView()->child("txt_name");
    side->setText("txt_name", static_cast<Text*>(name)->getString());
  }
  view->setTouchEnabled(true);
  view->addTouchEventListener(whileAlive([this](Node*, TouchEventType type) {
    if (type == TouchEventType::kEnded) leadOn();
  }));
  child("middle")->addChild(view, 20);
  getContext()->schedule(whileAlive([this](ScheduledTask* task, double) {
                           // The task stops itself on its first run, so the timer leads on once
                           // and doesn't repeat.
                           task->stop();
                           leadOn();
                         }),
                         kResultSeconds);
}

void ZYVBattleMediator::leadOn() {
  if (std::exchange(_hasLedOn, true)) return;
  child("middle.result")->setVisible(false);
  getDelegate()->showResult(*this);
}
