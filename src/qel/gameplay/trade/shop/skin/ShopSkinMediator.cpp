#include "qel/gameplay/trade/shop/skin/ShopSkinMediator.h"

#include "qel/assets/PlayerFacts.h"
#include "qel/assets/Shorthand.h"
#include "qel/assets/roles/RoleFactory.h"
#include "qel/assets/rows/EmptyNote.h"
#include "qel/assets/widgets/LuaTableView.h"
#include "qel/assets/widgets/RedPoint.h"
#include "qel/base/text/Strings.h"
#include "qel/base/view/ViewEvents.h"
#include "qel/gameplay/trade/shop/controller/ShopSystem.h"
#include "qel/gameplay/trade/shop/skin/SkinOffer.h"
#include "qel/gameplay/trade/shop/view/component/ShopLook.h"
#include "qel/utils/qelAudio.h"
#include "qel/utils/toast/ToastEvent.h"

void ShopSkinMediator::adjustLayout(const LayoutFrame& frame) {
  Node* list = child("list");
  list->setContentSize({frame.width - 16, list->getHeight()});
  list->setPosition(8, (frame.height - list->getHeight()) / 2);
}

void ShopSkinMediator::enterWithData(const Value& data) {
  QelAreaViewMediator::enterWithData(data);
  if (const ShopGroup* group = _shopSystem->getShopGroupById(ShopType::kSkin)) _goods = group->getGoodsList();
  _table = LuaTableView::placeOn(child("list"), {.cellNumFunc = [this] { return _goods.size(); },
                                                 .cellTemplate = Ref<Node>(child("clone_card")),
                                                 .fillCell = bind(&ShopSkinMediator::fillCard),
                                                 .direction = ScrollDirection::kHorizontal,
                                                 .gap = 14});
  if (_goods.empty()) showEmptyNote(child("list"), Strings::get("Shop_Empty"), Ground::kDark);
  mapEventListener(EVT_PLAYER_SYNCHRONIZED, &ShopSkinMediator::refreshCards);
  _shopSystem->setSkinShopFirstRed();
  dispatch(Event(EVT_REDPOINT_REFRESH));
}

void ShopSkinMediator::runItemsAppearAction() { _table->runShowAction(TableViewShowStyle::kFadeIn); }

void ShopSkinMediator::refreshCards() { _table->reloadData(true); }

void ShopSkinMediator::fillCard(Node* card, int index) {
  const Ref<ShopGoods>& goods = _goods[static_cast<size_t>(index)];
  const SkinOffer skin(*this, *goods);
  if (card->getUserValue("skin").text() != skin.getId()) {
    card->setUserValue("skin", skin.getId());
    card->child("figure")->removeAllChildren();
    card->child("figure")->addChild(RoleFactory::createRoleBehavioralAnim(skin.getModelId()));
  }
  card->setText("txt_name", skin.getName());
  card->setText("txt_hero", skin.getHeroName());
  card->setText("txt_bonus", skin.describeBonus());
  card->child("red_point")->setVisible(!skin.isOwned() && _shopSystem->getSkinGoodsHasRedPoint(goods->getPositionId()));
  card->child("stamp")->setVisible(skin.isOwned());
  card->setText("stamp.txt", Strings::get(skin.isWorn() ? "Shop_Skin_Worn" : "Shop_Skin_Owned"));
  card->child("buy")->setVisible(!skin.isOwned());
  ShopLook::showPrice(card->child("buy.price"), goods->getCostType(), goods->getPrice());
  card->child("wear")->setVisible(skin.isOwned());
  card->child("wear")->setGray(!skin.canWear());
  card->setText("wear.txt", Strings::get(skin.isWorn() ? "Shop_Skin_TakeOff" : "Shop_Skin_Wear"));
  ui::onTap(*this, card, [this, goods] { onClickCard(goods); });
}

void ShopSkinMediator::onClickCard(const Ref<ShopGoods>& goods) {
  qelAudio::play("Se_Click_Open_2");
  _shopSystem->setSkinGoodsHasRedPoint(goods->getPositionId());
  const SkinOffer skin(*this, *goods);
  if (skin.canWear()) return _shopSystem->requestWearSkin(skin.getId(), !skin.isWorn());
  if (skin.isOwned()) {
    dispatch(ShowTipEvent(Strings::get("Shop_Skin_NoHero", {{"hero", skin.getHeroName()}})));
    return;
  }
  dispatch(PopupEvent("ShopBuyView", goods));
  refreshCards();
}

void ShopSkinMediator::showReward(ShopGoods& goods) {
  dispatch(PopupEvent("ShopSkinRewardView", Ref<ShopGoods>(&goods)));
}
