#include "qel/gameplay/events/miniGame/view/small/JumpRewardTipMediator.h"

#include "engine/nodes/Node.h"
#include "engine/nodes/Text.h"
#include "qel/assets/icons/IconFactory.h"
#include "qel/assets/widgets/PopupNormalWidget.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/events/miniGame/controller/JumpSystem.h"
#include "qel/gameplay/events/miniGame/controller/MiniGameSystem.h"
#include "qel/gameplay/events/miniGame/model/clubMiniGame/ClubJumpGame.h"

void JumpRewardTipMediator::enterWithData(const Value& data) {
  QelPopupViewMediator::enterWithData(data);
  bindWidget<PopupNormalWidget>("main.bgNode",
                                {.title = Strings::get("BattleValue_UI08"), .onClose = [this] { close(); }});
  const ClubJumpGame* game = _miniGameSystem->getJumpSystem()->getClubGameJumpData();
  addRow("today", {400, 354}, game->getDailyRewards());
  addRow("limits", {400, 270}, game->getItemLimit());
  child("main.txt_nothing")->setVisible(game->getDailyRewards().empty());
}

void JumpRewardTipMediator::addRow(std::string_view name, Vec2 position, const Value& amounts) {
  constexpr float kPictureWidth = 40, kEntryWidth = 90;
  const auto row = make<Node>();
  row->setName(name);
  row->setPosition(position);
  child("main")->addChild(row);
  float x = 0;
  for (const auto& [itemId, amount] : amounts.entries()) {
    const Ref<Node> picture = IconFactory::createSimplePic(itemId, kPictureWidth);
    picture->setAnchorPoint({0, 0});
    picture->setPosition(x, -kPictureWidth);
    row->addChild(picture);
    const auto label = make<Text>(amount.asText(), 20);
    label->setName(itemId);
    label->setLook({.color = {255, 171, 55}, .outline = TextLook::Outline{{0, 0, 0}, 2}});
    label->setAnchorPoint({0, 0.5f});
    label->setPosition(x + kPictureWidth + 6, -kPictureWidth / 2);
    row->addChild(label);
    x += kEntryWidth + label->getWidth();
  }
}
