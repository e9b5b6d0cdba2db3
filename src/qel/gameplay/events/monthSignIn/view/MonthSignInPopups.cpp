/*
 * Fills the two sign-in popups from the data each is opened with, once the base class has done its
 * own part. Both find their widgets by path in the layout, write configured strings into them and
 * bind the buttons, and both set their body text through one helper. The share popup reads the
 * player's name from DevelopSystem, while the VIP popup takes its numbers from the `Vip` table and
 * can lead on to the recharge screen.
 */
#include "qel/gameplay/events/monthSignIn/view/MonthSignInPopups.h"

#include "engine/nodes/RichText.h"
#include "engine/nodes/Text.h"
#include "qel/assets/icons/IconFactory.h"
#include "qel/assets/icons/IconWidget.h"
#include "qel/assets/roles/RoleFactory.h"
#include "qel/assets/style/LayoutFunctions.h"
#include "qel/assets/style/Markup.h"
#include "qel/assets/tips/ItemTips.h"
#include "qel/assets/widgets/ButtonWidgets.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/base/systems/SystemKeeper.h"
#include "qel/base/text/Strings.h"
#include "qel/base/view/ViewEvents.h"
#include "qel/gameplay/player/develop/controller/DevelopSystem.h"
#include "qel/gameplay/player/develop/model/Player.h"
#include "qel/utils/qelAudio.h"
#include "qel/utils/toast/ToastEvent.h"

namespace {

constexpr Color kInk{35, 46, 63};

// The label's top left corner is pinned to the node's top edge, so the text starts at the top and
// longer texts grow downwards.
void showText(Node* place, const std::string& text) {
  Ref<RichText> label = GameStyle::createRichText(text, place->getWidth(), 22, kInk);
  label->setAnchorPoint({0, 1});
  label->setPosition(0, place->getHeight());
  place->addChild(label);
}

}  // namespace

void MonthSignInShareMediator::enterWithData(const Value& data) {
  QelPopupViewMediator::enterWithData(data);
  GameStyle::capitalizeTheFirstLetter(child<Text>("main.txt_first"), child<Text>("main.txt_rest"),
                                      Strings::get("QianDao_Text8"));
  // Without a portrait from the factory, the popup still opens and the place stays empty.
  if (Ref<Node> hero = RoleFactory::createRolePortraitPic("Model_H001")) child("main.hero")->addChild(hero);
  setText("main.txt_name", _developSystem->getPlayer()->getNickName());
  showText(child("main.content"), Strings::get("QianDao_Text7", {{"num", data["day"]}}));
  bindWidget<TwoLevelMainButton>("main.button", {.text = Strings::get("SignIn_Share"), .onClick = [this] {
                                                   dispatch(ShowTipEvent(Strings::get("Item_PleaseWait")));
                                                 }});
  bindWidget<TwoLevelViceButton>("main.button_back",
                                 {.text = Strings::get("SignIn_Back"), .onClick = [this] { close(); }});
}

void MonthSignInRecTipsMediator::enterWithData(const Value& data) {
  QelPopupViewMediator::enterWithData(data);
  bindFrame(Strings::get("Tower_Text48"));
  setText("main.Text_32", Strings::get("Charge_Tips12"));
  // `reward` may be absent, and then no icon is shown. `vip` is needed in any case, since it picks
  // the table row below.
  if (data.has("reward")) {
    Ref<IconWidget> icon = IconFactory::createRewardIcon(data["reward"]);
    child("main.icon")->addChild(icon);
    IconFactory::bindTouchHander(icon.get(), this, data["reward"]);
  }
  // The level is the row's id: for a `vip` of 3, `NeedDiamond` of row 3 goes into the text
  // together with the 3.
  const Value& diamonds = ConfigReader::getDataByNameIdAndKey("Vip", data["vip"].asInt(), "NeedDiamond");
  showText(child("main.content"), Strings::get("Charge_Tips09", {{"factor1", diamonds}, {"factor2", data["vip"]}}));
  bindWidget<TwoLevelMainButton>("main.button_ensure", {.text = Strings::get("Common_OK"),
                                                        .onClick = bind(&MonthSignInRecTipsMediator::onClickEnsure)});
}

void MonthSignInRecTipsMediator::onClickEnsure() {
  qelAudio::play("Se_Click_Common_1");
  // The result serves as a yes or no and also carries the tip for a locked feature. The popup
  // closes either way.
  if (auto unlock = getInjector()->getInstance<SystemKeeper>()->isUnlock("Charge_System"))
    dispatch(ViewEvent(EVT_PUSH_VIEW, "rechargeMainView", {},
                       Value::map({{"from", "monthSignIn"}, {"tabType", "rechargeShop"}})));
  else
    dispatch(ShowTipEvent(unlock.tip));
  close();
}
