/*
 * Offers the player a call to friends and previews the boxes it brings. The purchase logic comes
 * from `AdventurePurchaseMediator`: `getOffer` supplies the price and the counts, `updateBuyTimes`
 * displays them, and `canBuy` decides whether the request may go out. The answer returns as an
 * event of `AdventureSystem`, not as a callback.
 */
#include "qel/gameplay/campaign/stage/adventure/popups/AdventureCallPeopleMediator.h"

#include "engine/anim/Clip.h"
#include "engine/widgets/ScrollViews.h"
#include "qel/assets/Shorthand.h"
#include "qel/assets/icons/IconFactory.h"
#include "qel/assets/widgets/ButtonWidgets.h"
#include "qel/assets/widgets/PopupNormalWidget.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/campaign/stage/StageEvents.h"
#include "qel/gameplay/campaign/stage/adventure/AdventureStagePoint.h"
#include "qel/gameplay/campaign/stage/adventure/AdventureSystem.h"
#include "qel/gameplay/campaign/stage/adventure/view/AdventureLook.h"
#include "qel/gameplay/campaign/stage/model/StageRewards.h"
#include "qel/gameplay/player/bag/controller/BagSystem.h"
#include "qel/utils/Guide.h"
#include "qel/utils/qelAudio.h"
#include "qel/utils/toast/ToastEvent.h"
#include "story/StoryDirector.h"
#include "vosk/Injector.h"

void AdventureCallPeopleMediator::enterWithData(const Value& data) {
  using Self = AdventureCallPeopleMediator;
  AdventurePurchaseMediator::enterWithData(data);
  mapEventListener(EVT_ADVENTURE_CALLFRIENDS_SUESS, &Self::onCalled);
  bindWidget<TwoLevelMainButton>(
      "main.button_call", {.text = Strings::get("Adventure_CallButton"), .onClick = bind(&Self::onClickCallPeople)});
  bindWidget<PopupNormalWidget>("main.bgNode",
                                {.title = Strings::get("Adventure_Call"), .onClose = [this] { onClickClose(); }});
  updateBuyTimes();
  // If the data holds no point, the popup still works but lists no boxes.
  if (const auto* point = data.asObject<AdventureStagePoint>())
    showBoxes(StageRewards::getContent(point->getShowBoxData()));
  setClickEnv(*this, "adventure.callprople_FileNode", child("main.button_call"));
  notifyWaiting(*this, "enter_adventureCallPeople_view");
}

AdventurePurchaseMediator::Offer AdventureCallPeopleMediator::getOffer() const {
  // Built anew at each call from the bag's current counts, so the display and the click check
  // don't rely on an old offer.
  return makeOffer(TimeRecordType::kCallFriend, "Adventure_CallFriendPrice", _bagSystem->getCallFriendsTimes(),
                   _bagSystem->getCallFriendsTimesMax());
}

void AdventureCallPeopleMediator::updateBuyTimes() {
  showOffer("main.Text_times");
  // Gray is only a look here; `onClickCallPeople` checks the ceiling itself and answers with a
  // tip.
  if (getOffer().isAtCeiling()) child("main.button_call")->setGray(true);
}

// Beside each box stands the first reward that it may hold.
void AdventureCallPeopleMediator::showBoxes(const Value& boxes) {
  auto* list = child<ListView>("main.ListView");
  for (const Value& box : boxes.items()) {
    const Value& record = ConfigReader::requireRecordById("StageAdventureBox", box["code"].asText());
    const Ref<Node> cell = ui::copyOf(child("clone_box"));
    cell->child("box")->addChild(AdventureLook::createBox(record["Quality"].asInt32()));
    // Two lookups: the first `[0]` picks the first reward id of the box, the second picks the
    // first item in that reward's content.
    cell->child("icon")->addChild(IconFactory::createRewardIcon(StageRewards::getContent(record["Reward"][0])[0],
                                                                {.isWidget = true, .hideAmount = true}));
    cell->setText("txt_name", Strings::get("Adventure_Boxes",
                                           {{"name", Strings::get(record["Name"].text())}, {"amount", box["amount"]}}));
    list->pushItem(cell);
  }
  list->setTouchEnabled(false);
  // The list is made exactly as wide as its cells, so nothing is left to scroll and touch can be
  // off. Three cells of 120 make it 360 wide.
  list->setContentSize({child("clone_box")->getWidth() * static_cast<float>(boxes.size()), list->getHeight()});
}

void AdventureCallPeopleMediator::onClickCallPeople() {
  // A second click while the popup is closing would otherwise send another paid request.
  if (isClosing()) return;
  qelAudio::play("Se_Click_Call_Sure");
  if (getOffer().isAtCeiling())
    return void(dispatch(ShowTipEvent(Strings::get("Adventure_Text7"), {.duration = 0.35f})));
  if (canBuy()) {
    _adventureSystem->requestCallFriendsData();
    // The guide step is saved as soon as the request is sent, without waiting for the answer.
    getInjector()->getInstance<story::StoryDirector>()->getGuideAgent().saveGuideStep(
        "guide_enter_adventureStage_callFriends");
  }
  // Reached even when `canBuy` is false, so the popup closes with or without a request.
  close();
}
