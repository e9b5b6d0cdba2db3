#include "qel/gameplay/heroes/heritage/view/halls/HeritageHallMediator.h"

#include "engine/anim/Clip.h"
#include "engine/nodes/Actions.h"
#include "engine/nodes/Image.h"
#include "engine/nodes/RichText.h"
#include "engine/nodes/Text.h"
#include "qel/assets/Shorthand.h"
#include "qel/assets/icons/IconFactory.h"
#include "qel/assets/style/LayoutFunctions.h"
#include "qel/assets/style/Markup.h"
#include "qel/assets/style/PictureBuilders.h"
#include "qel/assets/widgets/RedPoint.h"
#include "qel/assets/widgets/TopInfoWidget.h"
#include "qel/base/view/ViewEvents.h"
#include "qel/gameplay/heroes/heritage/HeritageEvents.h"
#include "qel/gameplay/heroes/heritage/controller/HeritageSystem.h"
#include "qel/gameplay/heroes/heritage/view/halls/HeritageAttrShowTipWidget.h"
#include "qel/gameplay/lobby/guide/controller/GuideSystem.h"
#include "qel/gameplay/shared/popups/AttrLines.h"
#include "qel/utils/Guide.h"

namespace {

Value describeRole(const HeritageSlot* slot) {
  if (!slot) return Value::map();
  Value role = Value::map({{"slotId", slot->getId()}});
  return slot->getCurHero() ? role.set("heroId", slot->getCurHeroId()) : role;
}

std::string describeSlotStatus(const HeritageSlot& slot) {
  if (slot.getOwnerId().empty()) return Strings::get("IM_CTeam9_Desc");
  return slot.getCurHero() ? slot.getCurHero()->getName() : Strings::get("Heritage_UI1");
}

}  // namespace

void HeritageHallMediator::enterWithData(const Value& data) {
  QelAreaViewMediator::enterWithData(data);
  _hall = &_heritageSystem->getHallById(data["hallId"].text());
  bindWidget<TopInfoWidget>("topinfo_node", {.title = _hall->getHallName(),
                                             .currencyInfo = {"IR_Power", "IR_Diamond", "IR_Gold"},
                                             .onBack = [this] { dismiss(); },
                                             .hasAnim = true});
  const std::vector<HeritageSlot>& slots = _hall->getSlotList();
  for (const Ref<Node>& place : child("main.positions")->getChildren())
    addPosition(place.get(), _positions.size() < slots.size() ? &slots[_positions.size()] : nullptr);
  refreshNewOpenMarks();
  setupSkillArea();
  setupAttrArea();
  refreshBottom();
  runEnterAnim();

  for (const EventType event : {EVT_HERITAGEUNLOCKSLOT_SUCC, EVT_HERITAGECHANGESLOT_SUCC})
    mapEventListener(event, &HeritageHallMediator::onSlotChanged);
  for (const EventType event : {EVT_HERITAGEUNLOCKSKILL_SUCC, EVT_HERITAGEUPSKILL_SUCC})
    mapEventListener(event, &HeritageHallMediator::refreshBottom);
  for (const EventType event : {EVT_HERITAGENEWOPEN_SUCC, EVT_REFRESHHERITAGEHALL_SUCC})
    mapEventListener(event, &HeritageHallMediator::refreshNewOpenMarks);
  setClickEnv(*this, "heritageHallView.hall_btn", _positions.front().node->child("touch"));
  setClickEnv(*this, "heritageHallView.hallSkill_btn", child("main.bottom.skill"));
}

void HeritageHallMediator::resumeWithData(const Value& data) {
  QelAreaViewMediator::resumeWithData(data);
  checkSkillGuide();
}

void HeritageHallMediator::addPosition(Node* place, const HeritageSlot* slot) {
  const Ref<Node> node = ui::copyOf(child("clone_position"), "slot");
  const Ref<HeritageRole> role = IconFactory::createHeritagRole(describeRole(slot));
  place->addChild(node);
  node->child("role")->addChild(role);
  node->child("new")->setVisible(false);
  node->child("txt_waiting")->setVisible(!slot);
  node->setGray(!slot);
  _positions.push_back({node.get(), role.get(), slot});
  if (!slot) return;
  refreshPosition(_positions.back());
  ui::onTap(
      *this, node->child("touch"), [this, slot] { onClickSlot(*slot); }, "Se_Click_Common_1");
  RedPoint::addTo(node->child("touch"), whileAlive([this, slot] {
                    return _heritageSystem->hasRedPointBySlot(_hall->getId(), slot->getId());
                  }))
      ->offset(-14, 28);
}

void HeritageHallMediator::refreshPosition(const Position& position) {
  const HeritageSlot& slot = *position.slot;
  position.role->runEnterAnim(describeRole(&slot));
  position.role->runAddAnim(!slot.getOwnerId().empty() && !slot.getCurHero());
  position.node->setText("txt_status", describeSlotStatus(slot));
}

void HeritageHallMediator::refreshNewOpenMarks() {
  for (const auto& [node, role, slot] : _positions)
    if (slot) node->child("new")->setVisible(_heritageSystem->hasNewOpenTagBySlot(_hall->getId(), slot->getId()));
}

void HeritageHallMediator::setupSkillArea() {
  Node* area = child("main.bottom.skill");
  _skillIcon = IconFactory::createHeritagSkillAnimate(Value::map({{"id", _hall->getSkill().getId()}}));
  area->child("icon")->addChild(_skillIcon);
  area->setText("txt_name", _hall->getSkill().getName());
  ui::onTap(
      *this, area, [this] { onClickSkill(); }, "Se_Click_Common_1");
  RedPoint::addTo(area, whileAlive([this] {
                    return _heritageSystem->hasActiveSkillRedPoint(_hall->getId()) ||
                           _heritageSystem->hasUpdateSkillRedPoint(_hall->getId());
                  }))
      ->posite(118, 108);
}

void HeritageHallMediator::refreshSkillArea() {
  const HeritageHallSkill& skill = _hall->getSkill();
  const bool isLocked = skill.getStatus() == HeritageSkillState::kLock, isActive = skill.getLevel() > 0;
  Node* area = child("main.bottom.skill");
  _skillIcon->setBrightness(isActive ? 1 : 0.4f);
  if (isActive && !std::exchange(_hasSkillLight, true)) showSkillLight();
  area->setText("txt_level", isActive   ? Strings::get("Sect_Text_32", {{"level", skill.getLevel()}})
                             : isLocked ? Strings::get("Strenghten_SkillText4")
                                        : "");
  area->child("txt_level")->setGray(isLocked);
  area->child("ready")->setVisible(skill.getStatus() == HeritageSkillState::kCanUnLock);
}

void HeritageHallMediator::showSkillLight() {
  constexpr int kLoopFrame = 21;
  const std::string name = _hall->getSkill().getIconAnim();
  Clip* light = ui::addClip(child("main.bottom.skill.icon"), name, -1);
  light->addEndCallback([light] { light->playFrom(kLoopFrame); });
  if (light->putInSlot("icon", _skillIcon)) ui::addClip(_skillIcon.get(), "icon_" + name, 1)->setScale(0.7f);
}

void HeritageHallMediator::setupAttrArea() {
  constexpr float kWidest = 400, kGap = 10;
  Node *bottom = child("main.bottom"), *place = bottom->child("desc"), *info = bottom->child("btn_info");
  const Ref<RichText> desc = GameStyle::createRichText(Strings::get(_hall->getHallDesc(), {{"fontName", "content"}}), 0,
                                                       20, Color::hex(0xffe9a0));
  desc->setAnchorPoint({0, 0.5f});
  GameStyle::autoShrinkRichText(desc.get(), kWidest);
  place->addChild(desc);
  info->setPosition(place->getPosition() + Vec2{desc->getBoundingBox().width + kGap + info->getWidth() / 2, 0});
  bindWidget<HeritageAttrShowTipWidget>("main.tip")->showWhileHeld(info, *_hall);
  ui::putInto(bottom->child("icon"), IconFactory::createHeritagHallIcon(Value::map({{"id", _hall->getId()}})), 0.8f);
  GameStyle::loadHeroSchoolPic(bottom->child<Image>("school"), _hall->getHallSchoolName(), {34, 34});
}

void HeritageHallMediator::refreshAttrArea() {
  setText("main.bottom.txt_value", std::to_string(_hall->getTotalValue()));
  AttrLines::fill(child("main.bottom.attrs"), _hall->getAttributes(), {.lineHeight = 34, .columns = 2});
}

void HeritageHallMediator::runEnterAnim() {
  constexpr float kSeconds = 0.15f, kRise = 100;
  Node* bottom = child("main.bottom");
  bottom->setOpacity(0);
  bottom->setPosition(bottom->getPosition() - Vec2{0, kRise});
  bottom->runAction(act::sequence(
      {act::spawn({act::fadeIn(kSeconds), act::moveBy(kSeconds, {0, kRise})}), act::call(whileAlive([this] {
         notifyWaiting(*this, "enter_heritageHall_view");
         checkSkillGuide();
       }))}));
}

void HeritageHallMediator::checkSkillGuide() {
  if (_hall->getSkill().getStatus() == HeritageSkillState::kCanUnLock) _guideSystem->trigger("heritageSkillGuide");
}

void HeritageHallMediator::onSlotChanged(const Event& event) {
  for (const Position& position : _positions)
    if (position.slot && position.slot->getId() == event.getData()["info"]["slotId"].text()) refreshPosition(position);
  refreshNewOpenMarks();
  refreshBottom();
}

void HeritageHallMediator::refreshBottom() {
  refreshAttrArea();
  refreshSkillArea();
}

void HeritageHallMediator::onClickSlot(const HeritageSlot& slot) {
  const Value data = Value::map({{"hallId", _hall->getId()}, {"slotId", slot.getId()}});
  if (slot.getCurHero())
    dispatch(PopupEvent("HeritageInfoTipView", data));
  else
    dispatch(ViewEvent(EVT_PUSH_VIEW, "HeritageHeroListView", {}, data));
}

void HeritageHallMediator::onClickSkill() {
  dispatch(PopupEvent("HeritageBoundTipView", Value::map({{"hallId", _hall->getId()}})));
}
