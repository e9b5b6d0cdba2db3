#include "qel/gameplay/trade/shop/skin/ShopSkinRewardMediator.h"

#include "qel/assets/roles/RoleFactory.h"
#include "qel/assets/widgets/ButtonWidgets.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/trade/shop/controller/ShopSystem.h"
#include "qel/gameplay/trade/shop/skin/SkinOffer.h"
#include "qel/utils/qelAudio.h"
#include "qel/utils/toast/ToastEvent.h"

void ShopSkinRewardMediator::enterWithData(const Value& data) {
  QelPopupViewMediator::enterWithData(data);
  const ShopGoods* goods = data.asObject<ShopGoods>();
  if (!goods) return close();
  const SkinOffer skin(*this, *goods);
  bindFrame(Strings::get("Shop_Skin_New"));
  child("main.figure")->addChild(RoleFactory::createRoleBehavioralAnim(skin.getModelId()));
  setText("main.txt_name", skin.getName());
  setText("main.txt_desc", skin.getDesc());
  setText("main.txt_bonus", skin.describeBonus());
  setText("main.txt_no_hero", skin.canWear() ? "" : Strings::get("Shop_Skin_NoHero", {{"hero", skin.getHeroName()}}));
  const auto onClick = whileAlive([this, id = skin.getId(), hero = skin.getHeroName()] { wear(id, hero); });
  bindWidget<TwoLevelMainButton>("main.btn_wear", {.text = Strings::get("Shop_Skin_Wear"), .onClick = onClick})
      ->setVisible(skin.canWear());
}

void ShopSkinRewardMediator::wear(const std::string& skinId, const std::string& heroName) {
  qelAudio::play("Se_Click_Common_1");
  _shopSystem->requestWearSkin(skinId, true, whileAlive([this, heroName] {
                                 dispatch(ShowTipEvent(Strings::get("Shop_Skin_IsWorn", {{"hero", heroName}})));
                                 close();
                               }));
}
