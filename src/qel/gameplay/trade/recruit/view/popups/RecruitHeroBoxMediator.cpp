/*
 * Shows a track with a progress bar and a chest for each box, and lets the player open the chests
 * that are ready. The count and the bar are set at once, and the chests are built in a delayed
 * call. From then on `refresh` only updates what exists, after a reset or an opened box. The data
 * come through the virtual getters and are read again at each refresh, so a subclass can put other
 * boxes into the same view. Opening ends in `showOpened`, whether the answer arrives as an event
 * or through a subclass's callback.
 */
#include "qel/gameplay/trade/recruit/view/popups/RecruitHeroBoxMediator.h"

#include "engine/anim/Clip.h"
#include "engine/nodes/Actions.h"
#include "engine/nodes/Text.h"
#include "engine/widgets/Widgets.h"
#include "foundation/Format.h"
#include "qel/assets/Shorthand.h"
#include "qel/assets/style/LayoutFunctions.h"
#include "qel/base/text/Phrases.h"
#include "qel/base/text/Strings.h"
#include "qel/base/view/ViewEvents.h"
#include "qel/gameplay/campaign/eventPoint/view/EventPointLayer.h"
#include "qel/gameplay/player/reset/ResetEvents.h"
#include "qel/gameplay/trade/recruit/controller/RecruitSystem.h"
#include "qel/utils/qelAudio.h"

namespace {

// The marks are in percent of the track's width and serve both the chests' positions and the bar,
// so that the bar ends exactly at a chest. Both arrays are read at `box.index - 1`, so an index
// must lie between 1 and 5.
constexpr float kBoxMarks[] = {8, 28, 49, 71, 93}, kChestScales[] = {0.4f, 0.45f, 0.5f, 0.53f, 0.58f};

// Ties a box state to the name of the chest clip that shows it and to the end of the clip's
// resource name, which follows the family's prefix.
struct ChestLook {
  RecruitBoxState state;
  const char *name, *clip;
};
constexpr ChestLook kChestLooks[] = {{RecruitBoxState::kCannotReceive, "closed", "xiangdha_baoxiangkaiqi"},
                                     {RecruitBoxState::kCanReceive, "ready", "xiangdhb_baoxiangkaiqi"},
                                     {RecruitBoxState::kHasReceived, "opened", "xiangdhc_baoxiangkaiqi"}};

}  // namespace

// Interpolates between the marks on either side of `draws`, as the marks aren't spaced like the
// draws. With boxes at 10 and 30 draws, 20 draws give 8 + 10 / 20 * (28 - 8) = 18 percent. The
// list must not be empty and must be sorted by `times`.
float RecruitHeroBoxMediator::getBarPercent(const RecruitBoxes& boxes, int64_t draws) {
  // This also makes the loop below end: past this line the last box needs more than `draws`, so
  // `next` can't run off the list.
  if (draws >= boxes.back().times) return 100;
  // The comparison is strict, so a box that has just been reached is still `next`. The fraction is
  // then 1 and the bar stands at that box's mark.
  size_t next = 0;
  while (boxes[next].times < draws) ++next;
  // Before the first box there is no earlier one, so both the draws and the marks count from 0.
  const int64_t passed = next == 0 ? 0 : boxes[next - 1].times;
  const float from = next == 0 ? 0 : kBoxMarks[next - 1];
  return from +
         static_cast<float>(draws - passed) / static_cast<float>(boxes[next].times - passed) * (kBoxMarks[next] - from);
}

const RecruitBoxes& RecruitHeroBoxMediator::getBoxes() const { return _recruitSystem->getManager()->getBoxesData(); }
int64_t RecruitHeroBoxMediator::getDraws() const { return _recruitSystem->getManager()->getBoxRewardRecruitTimes(); }
const Value& RecruitHeroBoxMediator::getBubbles() const { return _recruitSystem->getManager()->getBoxesBubbleData(); }
// Here a box is identified by its number of draws, not by its index. The result comes back as
// `EVT_RECRUIT_BOX_GET_SUCC`, which `addOwnParts` listens for.
void RecruitHeroBoxMediator::requestOpen(const RecruitBox& box) { _recruitSystem->requestOpenRewardBox(box.times); }

void RecruitHeroBoxMediator::enterWithData(const Value& data) {
  QelPopupViewMediator::enterWithData(data);
  _costId = data["costId"];
  bindFrame(Strings::get("Recruit_box"));
  refreshCount();
  addOwnParts();
  // The order matters: `refreshChests` looks up slots that `buildChest` has made, and a reset may
  // call `refresh` only when they exist. That is why the listener for resets is added last. The
  // handle is kept so that `onDispose` can cancel the call.
  _building = delayCallByTime(0, whileAlive([this] {
                                for (const RecruitBox& box : getBoxes()) buildChest(box);
                                refreshChests();
                                mapEventListener(EVT_RESET_DONE, &RecruitHeroBoxMediator::refresh);
                              }));
}

void RecruitHeroBoxMediator::addOwnParts() {
  setText("main.txt_note", Strings::get("Recruit_BoxesWeekly"));
  mapEventListener(EVT_RECRUIT_BOX_GET_SUCC, &RecruitHeroBoxMediator::onOpened);
  bindWidget<EventPointLayer>("main.eggs", {.ids = EventPointLayer::getEggsOf("RecruitHeroBoxViewEggs")});
}

// Relies on the name that `buildChest` gives the slot.
Node* RecruitHeroBoxMediator::getSlot(const RecruitBox& box) {
  return child(StringFormat("main.track.box_{}", box.index));
}

void RecruitHeroBoxMediator::buildChest(const RecruitBox& box) {
  Node* track = child("main.track");
  const Ref<Node> slot = ui::copyOf(child("main.clone_box"), StringFormat("box_{}", box.index));
  slot->setPosition(track->getWidth() * kBoxMarks[box.index - 1] / 100, 0);
  track->addChild(slot);
  slot->setText("txt_times", Phrases::join(std::to_string(box.times), Strings::get("Recruit_DrawUnit")));
  // The family depends on the distance from the last box. Of five boxes, the fifth has "jin", the
  // fourth "yin" and the first three "tong".
  const size_t fromEnd = getBoxes().size() - box.index;
  const std::string family = fromEnd == 0 ? "jin" : fromEnd == 1 ? "yin" : "tong";
  Node* icon = slot->child("icon");
  // Each chest gets the clips of all three states at once, under the names of the looks.
  // `refreshChests` then only has to switch their visibility.
  for (const ChestLook& look : kChestLooks) {
    Clip* chest = ui::addClip(icon, family + look.clip);
    chest->setName(look.name);
    chest->setScale(kChestScales[box.index - 1]);
  }
  // Keeps the index rather than the box, so that a tap looks up the box with its state at that
  // moment.
  ui::onTap(*this, icon, [this, index = box.index] { onClickBox(index); });

  const Value& words = getBubbles()[std::to_string(box.index)];
  // A box without a text gets no bubble, which is why `refreshChests` checks for one.
  if (!words.isOn()) return;
  const Ref<Node> bubble = ui::copyOf(child("main.clone_bubble"), "bubble");
  bubble->setText("txt", Strings::get(words.text()));
  const Rect corner = icon->getBoundingBox();
  bubble->setPosition(corner.x + corner.width - 15, corner.y + corner.height - 5);
  slot->addChild(bubble);
}

void RecruitHeroBoxMediator::refresh() {
  refreshCount();
  refreshChests();
}

void RecruitHeroBoxMediator::refreshCount() {
  setText("main.count.txt_count", std::to_string(getDraws()));
  GameStyle::autoArrangeChildrenHorizontally(child("main.count"), 5);
  // The bar takes its value from the same getters as the count, so the two agree for subclasses as
  // well.
  child<Bar>("main.track.bar")->setPercent(getBarPercent(getBoxes(), getDraws()));
}

void RecruitHeroBoxMediator::refreshChests() {
  for (const RecruitBox& box : getBoxes()) {
    Node* slot = getSlot(box);
    const bool isReady = box.state == RecruitBoxState::kCanReceive,
               isOpened = box.state == RecruitBoxState::kHasReceived;
    for (const ChestLook& look : kChestLooks)
      slot->child("icon")->child(look.name)->setVisible(look.state == box.state);
    slot->child("done")->setVisible(isOpened);
    for (const char* part : {"can_get", "halo"}) slot->child(part)->setVisible(isReady);
    slot->child<Text>("txt_times")->setTextColor(isReady ? Color{243, 222, 83} : Color{255, 255, 255});
    Node* bubble = slot->child("bubble");
    if (!bubble) continue;
    // A refresh can come in the middle of a blink. Without this, a second endless action would run
    // beside the first, and the bubble could keep the scale of a half-finished step.
    bubble->stopAllActions();
    bubble->setScale(1);
    if (isOpened)
      bubble->setVisible(false);
    else
      blinkBubble(bubble);
  }
}

// The bubble is visible at first. The first of its seconds has begun already, so it is hidden a second earlier.
void RecruitHeroBoxMediator::blinkBubble(Node* bubble) {
  // With the defaults of 2 and 5, the bubble is first hidden after 1 second. Each round then has 5
  // seconds hidden, 0.23 seconds of growing and 1.77 seconds at full size, 7 in all. The growing
  // counts as part of the time shown, hence the subtraction.
  const auto shown = static_cast<float>(getBubbles()["BubbleDuration"].asNumber(2));
  const auto hidden = static_cast<float>(getBubbles()["BubbleGap"].asNumber(5));
  const Ref<Action> round =
      act::sequence({act::hide(), act::delay(hidden), act::scaleTo(0, 0), act::show(), act::scaleTo(0.2f, 1.05f),
                     act::scaleTo(0.03f, 1), act::delay(shown - 0.23f)});
  bubble->runAction(act::sequence({act::delay(shown - 1), act::repeatForever(round)}));
}

void RecruitHeroBoxMediator::onClickBox(size_t index) {
  // `at` needs the position from 0, while the index counts from 1.
  const RecruitBox& box = getBoxes().at(index - 1);
  // A ready box is requested without a popup of its own. Boxes that are still closed or already
  // opened go on to the detail popup.
  if (box.state == RecruitBoxState::kCanReceive) return requestOpen(box);
  qelAudio::play("Se_Pop_Common");
  dispatch(PopupEvent("recruitHeroBoxDetailView",
                      Value::map({{"boxData", box.toValue()}, {"recruitTimes", getDraws()}, {"costId", _costId}})));
}

void RecruitHeroBoxMediator::onOpened(const Event& event) { showOpened(event.getData()["data"]["rewards"]); }

void RecruitHeroBoxMediator::showOpened(const Value& rewards) {
  // Reads the boxes again, so that the chest is already shown with its new state under the reward
  // popup.
  refresh();
  dispatch(PopupEvent("getRewardView", Value::map({{"rewards", rewards}})));
}

void RecruitHeroBoxMediator::onDispose() {
  // If the popup goes away before the delayed call has run, no chests are built and no listener
  // for resets is added.
  cancelDelayCall(_building);
  QelPopupViewMediator::onDispose();
}
