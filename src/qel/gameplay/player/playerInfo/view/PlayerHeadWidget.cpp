#include "qel/gameplay/player/playerInfo/view/PlayerHeadWidget.h"

#include "qel/assets/icons/IconFactory.h"
#include "qel/assets/style/Motion.h"
#include "qel/gameplay/player/playerInfo/PlayerInfoConfig.h"
#include "qel/gameplay/player/playerInfo/controller/PlayerInfoSystem.h"
#include "vosk/Injector.h"

void PlayerHeadWidget::refresh(const Value& info, const IconStyle& style) {
  BaseIconWidget::refresh(info, style);
  if (_icon) _icon->removeFromParent();
  _icon = IconFactory::createPlayerIcon(info, style);
  _icon->setPosition(getWidth() / 2, getHeight() / 2);
  addChild(_icon);
  setTouchEnabled(info.has("serverParams"));
  if (info.has("serverParams"))
    GameStyle::setBtnClickEffect(this, [weak = WeakRef<PlayerHeadWidget>(this)](Node*, TouchEventType) {
      if (Ref<PlayerHeadWidget> self = weak.lock()) self->openCard();
    });
}

void PlayerHeadWidget::openCard() {
  const Value& info = getInfo();
  Ref<ViewPart> screen = _screen.lock();
  if (!screen || info["closeClickEvent"].isOn()) return;
  const Value& target = info["serverParams"];
  screen->getInjector()->getInstance<PlayerInfoSystem>()->tryEnterInfoView(
      target.has("showType") ? target["showType"].text() : PlayerInfoShowEvn::kCommon, target["rid"].asText(),
      target["extraData"], {info["hideMessBtn"].isOn(), info["btnBlackShow"].isOn()});
}
