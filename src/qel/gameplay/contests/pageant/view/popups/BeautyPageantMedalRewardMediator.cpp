/*
 * Lists the medals from the config and offers a button to the rank rewards of the round the popup
 * was opened for. Entering stores the round's ids, fills the frame and texts, and adds one cell
 * per medal. The stored ids are needed again only when the button is clicked.
 */
#include "qel/gameplay/contests/pageant/view/popups/BeautyPageantMedalRewardMediator.h"

#include "engine/nodes/Node.h"
#include "foundation/Format.h"
#include "qel/assets/Shorthand.h"
#include "qel/assets/style/Fonts.h"
#include "qel/assets/widgets/ButtonWidgets.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/contests/pageant/controller/BeautyPageantSystem.h"
#include "qel/gameplay/contests/pageant/view/parts/PageantLook.h"
#include "qel/utils/qelAudio.h"

void BeautyPageantMedalRewardMediator::enterWithData(const Value& data) {
  QelPopupViewMediator::enterWithData(data);
  // Only the two ids are kept. As `showTimer` isn't among them, the rank reward popup opened from
  // here shows no remaining time.
  _round = Value::map({{"crossId", data["crossId"]}, {"roundId", data["roundId"]}});
  bindFrame(Strings::get("Flower101_Title_MedalReward"), bind(&BeautyPageantMedalRewardMediator::onClickClose));
  ui::writeInto(child("main.tips"), Strings::get("Flower101_Tips_MedalIntroduction", {{"fontName", DEFAULT_TTF_FONT}}),
                20, Color::hex(0x232e3f));
  // The round's category picks the button's text: category 2 gives
  // "Flower101_UI_GotoRankReward_2". The popup behind the button uses the same text as its title.
  const int category = BeautyPageantSystem::getRoundCategory(data["roundId"].asText());
  bindWidget<OneLevelMainButton>("main.btn_reward",
                                 {.text = Strings::get(StringFormat("Flower101_UI_GotoRankReward_{}", category)),
                                  .onClick = bind(&BeautyPageantMedalRewardMediator::onClickReward)});
  for (const Value& medal : ConfigReader::getConfigValue("Flower101_BadgeShow").items()) addMedal(medal);
}

// Each cell is a copy of the layout's `clone_medal`, which itself stays unfilled as the template.
void BeautyPageantMedalRewardMediator::addMedal(const Value& medal) {
  const Ref<Node> cell = ui::copyOf(child("clone_medal"));
  cell->child("special")->setVisible(medal["Special"].asInt() == 1);
  cell->setText("txt_name", Strings::get(medal["Name"].text()));
  cell->setText("txt_desc", Strings::get(medal["Desc"].text()));
  ui::showReward(*this, cell->child("icon"), Value::map({{"code", medal["ID"]}}), 0.72f);
  child("main.list")->addChild(cell);
}

void BeautyPageantMedalRewardMediator::onClickReward() {
  // Opened before close(), because this popup is the one that dispatches the event.
  PageantLook::openPopup(*this, "BeautyPageantRankRewardPopup", _round);
  close();
}

void BeautyPageantMedalRewardMediator::onClickClose() {
  qelAudio::play("Se_Click_Close_2");
  close();
}
