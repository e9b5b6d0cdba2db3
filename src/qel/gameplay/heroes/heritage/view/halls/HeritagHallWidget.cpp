#include "qel/gameplay/heroes/heritage/view/halls/HeritagHallWidget.h"

#include "engine/anim/Clip.h"
#include "engine/nodes/Image.h"
#include "engine/widgets/Layouts.h"
#include "qel/assets/Shorthand.h"
#include "qel/assets/icons/IconFactory.h"
#include "qel/assets/style/LayoutFunctions.h"
#include "qel/assets/style/PictureBuilders.h"
#include "qel/gameplay/heroes/heritage/controller/HeritageSystem.h"
#include "qel/utils/qelAudio.h"

Ref<Node> HeritagHallWidget::createWidgetNode() { return Layouts::load("asset/ui/heritage/card.csb"); }

void HeritagHallWidget::refreshView(std::string_view hallId) {
  _hall = &_heritageSystem->getHallById(hallId);
  refreshLockView();
  refreshMainView();
  refreshHeads();
  refreshRedPoint();
  refreshNewOpen();
}

void HeritagHallWidget::refreshLockView() {
  for (const char* name : {"waiting", "can_unlock", "locked", "not_open"}) child(name)->setVisible(false);
  if (_unlockClip) _unlockClip->setVisible(false);
  if (!_hall->getIsOpen())
    child("waiting")->setVisible(true);
  else if (_hall->getStatus() == HeritageHallState::kLock)
    createLockNode(std::to_string(_hall->getUnlockLevel()));
  else if (_hall->getStatus() == HeritageHallState::kCanUnLock)
    child("can_unlock")->setVisible(true);
  child("frame")->setGray(!_hall->getIsOpen() || _hall->getStatus() == HeritageHallState::kLock);
}

void HeritagHallWidget::refreshMainView() {
  setText("txt_name", _hall->getHallName());
  GameStyle::loadHeroSchoolPic(child<Image>("school"), _hall->getHallSchoolName(), {26, 26});
  Node* place = child("icon");
  place->setVisible(_hall->getStatus() == HeritageHallState::kUnLock);
  if (place->isVisible())
    ui::putInto(place, IconFactory::createHeritagHallIcon(Value::map({{"id", _hall->getId()}})), 0.8f);
}

void HeritagHallWidget::refreshHeads() {
  Node* row = child("heads");
  row->removeAllChildren();
  if (_hall->getStatus() != HeritageHallState::kUnLock) return;
  const float pitch = std::min(row->getHeight() + 2, row->getWidth() / static_cast<float>(_hall->getSlotList().size()));
  for (float x = pitch / 2; const HeritageSlot& slot : _hall->getSlotList()) {
    const Ref<IconWidget> head = IconFactory::createHeritagHeroIcon();
    head->refresh(Value::map({{"id", slot.getId()}}), {.hideType = true, .hiddenSchool = true});
    head->setLock(slot.getCurHeroId().empty());
    head->setScale((pitch - 2) / head->getWidth());
    head->setPosition(std::exchange(x, x + pitch), row->getHeight() / 2);
    row->addChild(head);
  }
}

void HeritagHallWidget::refreshRedPoint() {
  child("red_point")->setVisible(_heritageSystem->hasHallRedPoint(_hall->getId()));
}

void HeritagHallWidget::refreshNewOpen() { child("new")->setVisible(_heritageSystem->hasHallNewOpen(_hall->getId())); }

void HeritagHallWidget::createLockNode(std::string_view lockStr) {
  constexpr float kBadgeMargins = 50;
  child("locked")->setVisible(true);
  setText("locked.txt", Strings::get("Heritage_UI2", {{"level", lockStr}}));
  GameStyle::setContentWidth(child("locked.badge"), child("locked.txt")->getWidth() + kBadgeMargins);
}

void HeritagHallWidget::createNotOpenNode(std::string_view lockStr) {
  Node* marker = child("not_open");
  marker->setVisible(true);
  marker->child("picture")->setGray(true);
  marker->setText("txt", lockStr);
  GameStyle::autoArrangeWidgetsHorizontally(marker, 8);
  GameStyle::autoCenteredHorizontally(marker);
}

void HeritagHallWidget::runUnLockAnim(Callback<void()> animEndfunc) {
  constexpr int kFallenFrame = 27;
  qelAudio::play("Se_Click_Union_Unlock");
  _onUnlocked = std::move(animEndfunc);
  if (!_unlockClip) {
    _unlockClip = ui::addClip(getView(), "lockopen_chuanchengguan");
    _unlockClip->setPosition(child("can_unlock.lock")->getPosition());
    _unlockClip->setScale(0.6f);
    _unlockClip->addEndCallback([clip = _unlockClip] { clip->stop(); });
    _unlockClip->addFrameCallback(kFallenFrame, whileAlive([this] { std::exchange(_onUnlocked, {})(); }));
  }
  child("can_unlock")->setVisible(false);
  _unlockClip->setVisible(true);
  _unlockClip->playFrom(1);
}
