#include "qel/gameplay/events/miniGame/view/breakout/BreakoutHand.h"

#include <algorithm>

#include "engine/nodes/Actions.h"
#include "engine/widgets/Widgets.h"
#include "foundation/Format.h"
#include "foundation/Lots.h"
#include "qel/assets/Shorthand.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/events/miniGame/MiniGameEvents.h"
#include "qel/utils/qelAudio.h"

namespace {

constexpr double kMostRunnerEnergy = 10, kRunnerEnergyPerSecond = 0.25;
constexpr float kCardWaitMs = 3000;
constexpr int kThrowsForUniqueSkill = 8;

}  // namespace

void BreakoutHand::userInject() {
  BaseWidget::userInject();
  for (size_t place = 0; place < _cards.size(); ++place)
    ui::onTap(*this, child(StringFormat("card_{}", place + 1)), [this, place] { playCard(place); });
  ui::onTap(*this, child("btn_unique"), [this] { playUniqueSkill(); });
}

void BreakoutHand::deal() {
  _energy = _charge = 0;
  for (size_t place = 0; place < _cards.size(); ++place) dealCard(place);
  addEnergy(0);
  showCharge();
}

void BreakoutHand::dealCard(size_t place) {
  if (_cards[place]) releaseObject(_cards[place]);
  Node* holder = child(StringFormat("card_{}", place + 1));
  holder->stopAllActions();
  const Ref<Node> node = BreakoutSkillCard::createWidgetNode();
  node->setAnchorPoint({0.5f, 0.5f});
  ui::putInto(holder, node);
  _cards[place] = bindWidget<BreakoutSkillCard>(node.get());
  _cards[place]->setupCardInfo(Lots::pick(_options.cards.items()), kCardWaitMs, _energy);
}

void BreakoutHand::update(float seconds) { addEnergy(kRunnerEnergyPerSecond * seconds); }

void BreakoutHand::pause() {
  for (BreakoutSkillCard* card : _cards) card->pause();
}

void BreakoutHand::addEnergy(double energy) {
  _energy = std::min(kMostRunnerEnergy, _energy + energy);
  for (BreakoutSkillCard* card : _cards) card->doEnergyChanged(_energy);
  child<Bar>("energy")->setPercent(static_cast<float>(100 * _energy / kMostRunnerEnergy));
  setText("txt_energy", Strings::get("Break_Energy", {{"num", static_cast<int>(_energy)}}));
}

void BreakoutHand::onEnemyThrown() {
  addEnergy(1);
  if (_charge >= kThrowsForUniqueSkill) return;
  ++_charge;
  showCharge();
  if (_charge < kThrowsForUniqueSkill) return;
  qelAudio::play("Se_Arcade_Bonus");
  dispatch(Event(EVT_BREAKOUT_UNIQUESKILL_ACTIVE));
}

void BreakoutHand::showCharge() {
  const bool isActive = _charge >= kThrowsForUniqueSkill;
  child("btn_unique")->setGray(!isActive);
  setText("btn_unique.txt_charge",
          isActive ? Strings::get("Break_Unique") : StringFormat("{}/{}", _charge, kThrowsForUniqueSkill));
}

void BreakoutHand::playCard(size_t place) {
  BreakoutSkillCard* card = _cards[place];
  if (!card || !card->isCanUse() || !_options.mayPlay()) return;
  card->willBeUsed();
  addEnergy(-card->getCost());
  child(StringFormat("card_{}", place + 1))
      ->runAction(act::sequence({act::delay(0.25f), act::call(whileAlive([this, place] { dealCard(place); }))}));
  dispatch(Event(EVT_BREAKOUT_SKILLCARD_USED));
  _options.onCard(card->getDamage());
}

void BreakoutHand::playUniqueSkill() {
  if (_charge < kThrowsForUniqueSkill || !_options.mayPlay()) return;
  dispatch(Event(EVT_BREAKOUT_UNIQUESKILL_USED));
  _options.onUniqueSkill();
  _charge = 0;
  showCharge();
}
