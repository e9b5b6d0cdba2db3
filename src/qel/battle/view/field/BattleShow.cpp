#include "qel/battle/view/field/BattleShow.h"

#include <cstdlib>

#include "engine/nodes/Actions.h"
#include "engine/nodes/Image.h"
#include "qel/assets/icons/IconFactory.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/base/text/Strings.h"
#include "qel/battle/view/BattleMainMediator.h"
#include "qel/battle/view/BattleViewContext.h"
#include "qel/battle/view/cards/BattleOpLayer.h"
#include "qel/battle/view/cards/EnergyBar.h"
#include "qel/battle/view/field/BattleGroundLayer.h"
#include "qel/battle/view/hud/BattleAnnouncer.h"
#include "qel/battle/view/hud/TeamInfoWidget.h"

namespace {

constexpr size_t kHitsForTotal = 3;
constexpr double kShortestCutInSeconds = 0.5;
constexpr Color kGood = Color::hex(0x8fd0ff), kBad = Color::hex(0xff9b8a);

}  // namespace

void BattleShow::beginSkill(const BattleRole& actor, const BeginSkillRecord& record) {
  if (record.cutin.empty()) return;
  const std::string_view name = ConfigReader::getDataByNameIdAndKey("Skill", record.skill, "Name").text();
  _context->get<BattleMainMediator>()->getAnnouncer().showCutIn(actor, std::atoi(record.cutin.c_str()),
                                                                Strings::get(name.empty() ? "Battle_Unique" : name),
                                                                record.cutinDur / 1000.0);
  _context->get<BattleGroundLayer>()->setDimmed(true);
  _cutIn = {.act = record.act};
  _context->callWithDelay(kShortestCutInSeconds, [self = WeakRef<BattleShow>(this), act = record.act] {
    if (!self || self->_cutIn.act != act) return;
    self->_cutIn.wasSeen = true;
    if (self->_cutIn.isInTheWay) self->onActorMoves(act);
  });
}

void BattleShow::onActorMoves(int act) {
  if (_cutIn.act != act) return;
  _cutIn.isInTheWay = true;
  if (_cutIn.wasSeen) _context->get<BattleMainMediator>()->getAnnouncer().hideCutIn();
}

void BattleShow::addHurt(const BattleRole& target, const HurtRecord& record) {
  if (!record.act || record.eft <= 0) return;
  Total& total = _totals[record.act][target.getRoleId()];
  total.amount += record.eft;
  ++total.hits;
}

void BattleShow::endSkill(int act) {
  auto* ground = _context->get<BattleGroundLayer>();
  if (_cutIn.act == act) {
    ground->setDimmed(false);
    _cutIn = {};
  }
  auto totals = _totals.find(act);
  if (totals == _totals.end()) return;
  for (const auto& [roleId, total] : totals->second)
    if (BattleRole* role = ground->getRoleObject(roleId); role && total.hits >= kHitsForTotal)
      _context->get<BattleMainMediator>()->getAnnouncer().showTotal(
          ground->getView()->convertToWorldSpace(role->getHeadPosition() + Vec2{0, 34}), total.amount);
  _totals.erase(totals);
}

// At the battle's start, buffs aren't announced: every fighter gets some, and nobody could read them all.
void BattleShow::announceBuff(const BattleRole& role, std::string_view display) {
  auto* ground = _context->get<BattleGroundLayer>();
  const Value& look = ConfigReader::getRecordById("BattleBuff", display);
  if (look && ground->getLogicTime() > 0)
    ground->showStatus(role, Strings::get(look["Name"].text()), look["IsGood"].isOn() ? kGood : kBad,
                       look["Icon"].text());
}

void BattleShow::playEnergyVFX(const BattleRole& role, const PlayVFXRecord& record) {
  auto* screen = _context->get<BattleMainMediator>();
  const bool isMine = record.receiver == _context->getValue("MainPlayerId").text();
  const Node* goal = isMine ? static_cast<Node*>(_context->get<BattleOpLayer>()->getEnergyBar())
                            : screen->getTeamInfoWidget(false).getView();
  auto spark = make<Image>("asset/anim/parts/glow.svg");
  spark->setContentSize({70, 70});
  spark->setColor(Color::hex(0xffd23a));
  Node* front = screen->getAnnouncer().getView();
  auto toFront = [front](const Node* node, Vec2 point) {
    return front->convertToNodeSpace(node->convertToWorldSpace(point));
  };
  spark->setPosition(toFront(_context->get<BattleGroundLayer>()->getView(), role.getChestPosition()));
  front->addChild(spark, 3);
  const Vec2 end = toFront(goal, {goal->getWidth() / 2, goal->getHeight() / 2});
  spark->runAction(
      _context->pace(act::sequence({act::easeIn(act::moveTo(0.5f, end), 2), act::fadeOut(0.15f), act::removeSelf()})));
}

void BattleShow::dropLoot(const BattleRole& role, const Value& items) {
  float x = -20;
  for (const Value& item : items.items()) {
    Ref<Node> picture = IconFactory::createSimplePic(item["id"].text(), 34);
    if (!picture) continue;
    _context->get<BattleGroundLayer>()->addEffect(picture, role.getView()->getPosition() + Vec2{0, 40});
    picture->runAction(_context->pace(act::jumpBy(0.5f, {x += 30, -40}, 60, 1)));
    _loots.push_back(picture);
  }
}

void BattleShow::collectAllLoots(double seconds) {
  const Node* team = _context->get<BattleMainMediator>()->getTeamInfoWidget(true).getView();
  for (const Ref<Node>& loot : std::exchange(_loots, {})) {
    const Vec2 bag = loot->getParent()->convertToNodeSpace(team->convertToWorldSpace({40, 38}));
    loot->runAction(_context->pace(
        act::sequence({act::easeIn(act::moveTo(static_cast<float>(seconds), bag), 2), act::removeSelf()})));
  }
}

void BattleShow::clear() {
  _context->get<BattleGroundLayer>()->setDimmed(false);
  _context->get<BattleMainMediator>()->getAnnouncer().clear();
  _totals.clear();
}
