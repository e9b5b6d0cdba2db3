/*
 * Lets the player choose how many times to redeem, with one button for each entry in `times`.
 * `enterWithData` makes the buttons from a hidden template, and `refreshView` then writes their
 * costs and colours, also whenever the player's data is synchronized. A tap on a button goes
 * through `onClickRedeem`, which checks the held items and closes with the chosen number; the
 * popup itself spends nothing. An empty `_itemId` means that there is no cost item, so the count
 * is hidden and no check is made.
 */
#include "qel/assets/popups/RedeemTimesMediator.h"

#include "engine/nodes/RichText.h"
#include "foundation/Format.h"
#include "qel/assets/PlayerFacts.h"
#include "qel/assets/icons/IconFactory.h"
#include "qel/assets/style/LayoutFunctions.h"
#include "qel/assets/style/Markup.h"
#include "qel/assets/widgets/ButtonWidgets.h"
#include "qel/base/systems/RewardSystem.h"
#include "qel/base/text/Strings.h"
#include "qel/base/view/AlertResponse.h"
#include "qel/utils/qelAudio.h"
#include "qel/utils/toast/ToastEvent.h"

namespace {

constexpr float kButtonStep = 240;
constexpr Color kEnough{35, 46, 62}, kTooFew{255, 0, 0};

// `addButton` and `refreshView` must build the same name, as the buttons are found again by it.
// The index counts from 1.
std::string buttonName(int index) { return StringFormat("__button_{}__", index); }

}  // namespace

void RedeemTimesMediator::onRegister() {
  QelPopupViewMediator::onRegister();
  // The held number can change while the popup is open, and the count and colours then follow.
  mapEventListener(EVT_PLAYER_SYNCHRONIZED, &RedeemTimesMediator::refreshView);
}

void RedeemTimesMediator::enterWithData(const Value& data) {
  QelPopupViewMediator::enterWithData(data);
  std::string title = data.has("title") ? data["title"].asText() : Strings::get("ActivityCommon_UI06");
  bindFrame(title, bind(&RedeemTimesMediator::onClickClose));
  _itemId = data["itemId"].asText();

  Node* tips = child("main.panel_tips");
  tips->setVisible(data.has("tips"));
  if (data.has("tips"))
    GameStyle::autoWrapRichText(tips, GameStyle::createRichText(data["tips"].text(), 0, 20, kEnough));

  // The template is only copied, never used as a button. Its copies are hidden as well until
  // `addButton` shows them.
  child("clone_button")->setVisible(false);
  for (const Value& times : data["times"].items()) {
    // Stored before the button is made, so the new size is the button's index: the first gets 1.
    // `refreshView` adds 1 to its own index to match.
    _times.push_back(times.asInt());
    addButton(times.asInt(), static_cast<int>(_times.size()));
  }
  GameStyle::autoCenteredHorizontally(child("main.node_button"));
  refreshView();
}

void RedeemTimesMediator::addButton(int64_t times, int index) {
  Ref<Node> button = child("clone_button")->clone();
  button->setVisible(true);
  button->setName(buttonName(index));
  // The buttons stand at 240, 480, 720 and so on; `enterWithData` centres the row once all of them
  // are there.
  button->setPosition(kButtonStep * static_cast<float>(index), 0);
  child("main.node_button")->addChild(button);

  Ref<Node> node = TwoLevelMainButton::createWidgetNode();
  node->setName("btn_redeem");
  node->setScale(0.9f);
  node->setPosition(button->getWidth() / 2, button->getHeight() / 2);
  button->addChild(node);
  // The button keeps its own `times`, so a tap needs no lookup in `_times`.
  bindWidget<TwoLevelMainButton>(node.get(), {.text = Strings::get("ActivityCommon_UI06"),
                                              .onClick = whileAlive([this, times] { onClickRedeem(times); })});
  // Without a cost item the slot for its picture is removed, so that it leaves no gap beside the
  // label.
  if (Node* slot = button->child("panel_cost.icon"); slot && !_itemId.empty()) {
    Ref<Node> picture = IconFactory::createSimplePic(_itemId, slot->getWidth());
    picture->setPosition(slot->getWidth() / 2, slot->getHeight() / 2);
    slot->addChild(picture);
  } else if (slot) {
    slot->removeFromParent();
  }
}

int64_t RedeemTimesMediator::getHeld() const { return _player->getItemCount(_itemId); }

// Needs the buttons to exist for all entries of `_times`, since it finds each by its path.
void RedeemTimesMediator::refreshView() {
  auto* count = child<Text>("main.label_count");
  count->setVisible(!_itemId.empty());
  count->setString(Strings::get("ClubBattle_ExchangePopUp_UI02", {{"itemNum", getHeld()}}));
  for (size_t i = 0; i < _times.size(); ++i) {
    Node* cost = child("main.node_button." + buttonName(static_cast<int>(i) + 1) + ".panel_cost");
    if (auto* label = cost->child<Text>("label")) {
      label->setString(Strings::get("ClubBattle_ExchangePopUp_UI03", {{"minTimes", _times[i]}}));
      // One time costs one item. A player who holds 5 sees the costs 1 and 5 in the normal colour
      // and 10 in red.
      label->setTextColor(_itemId.empty() || _times[i] <= getHeld() ? kEnough : kTooFew);
    }
    // The new text may have another width, so the cost line is centred again.
    GameStyle::autoCenteredHorizontally(cost);
  }
}

void RedeemTimesMediator::onClickClose() {
  qelAudio::play("Se_Click_Close_2");
  close();
}

void RedeemTimesMediator::onClickRedeem(int64_t times) {
  // Checked at the tap, with the number held at that moment. If it is too low, a tip names the
  // needed and held numbers and the popup stays open for a smaller choice.
  if (!_itemId.empty() && getHeld() < times) {
    dispatch(ShowTipEvent(Strings::get(
        "Bag_TooLittle", {{"need", times}, {"name", RewardSystem::getNameById(_itemId)}, {"have", getHeld()}})));
    return;
  }
  qelAudio::play("Se_Click_Common_1");
  // The caller reads `times` from the result to carry out the redemption.
  close(Value::map({{"response", AlertResponse::kOK}, {"times", times}}));
}
