/*
 * Plays the animation that reveals an opened pack, driven by frame callbacks on nested clips.
 * `userInject` builds the clip and plans all callbacks once, and `open` then only stores a pack
 * and rewinds the clips, so the same timeline serves one pack after another. The callbacks read
 * `_pack` when their frame comes: gems first, then the reward cells, then the buttons. Taps on the
 * buttons go straight to the handlers in the options.
 */
#include "qel/gameplay/clubs/clubDravok/view/DravokResultPage.h"

#include "engine/anim/Clip.h"
#include "engine/widgets/Widgets.h"
#include "foundation/Format.h"
#include "qel/assets/Shorthand.h"
#include "qel/assets/widgets/ButtonWidgets.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/clubs/clubDravok/controller/ClubDravokSystem.h"
#include "qel/gameplay/clubs/clubDravok/view/DravokLook.h"

namespace {

// The frames of the clip "ball_panel" at which the gems are revealed.
constexpr int kGemFrames[] = {10, 28, 46, 64, 87};

// Leaves the clip stopped, so that it moves only after `playFrom`, and halts it at its end so that
// it doesn't start over.
void makePlayOnce(Clip* clip, float speed) {
  clip->setSpeed(speed);
  clip->stop();
  clip->addEndCallback([clip] { clip->stop(); });
}

std::string getRewardCellName(size_t number) { return StringFormat("__reward_icon_{}__", number); }

}  // namespace

void DravokResultPage::userInject() {
  bindWidget<ThreeLevelViceButton>("buttons.btn_reopen",
                                   {.text = Strings::get("QuorlenText14"), .handler = _options.onReopen});
  bindWidget<TwoLevelMainButton>("buttons.btn_continue",
                                 {.text = Strings::get("QuorlenText13"), .handler = _options.onContinue});
  _buttons = child("buttons");
  _clip = ui::addClip(getView(), "yeqian_dravokbaozangload");
  _clip->setName("page");
  // The buttons move into a slot of "button_panel" and so follow its animation. Later code reaches
  // them through `_buttons`, which was fetched before the move.
  getPart("button_panel")->putInSlot("slot", Ref<Node>(_buttons));
  for (Clip* clip :
       {_clip, getPart("button_panel"), getPart("reward_panel"), getPart("bg1"), getPart("bg2"), getPart("ball_panel")})
    makePlayOnce(clip, _options.speed);
  // Must run once only, since each run would add the callbacks again. It needs `_clip`, as does
  // `close`.
  planTimeline();
  close();
}

Clip* DravokResultPage::getPart(std::string_view path) const { return _clip->getNestedClip(path); }

// Indices start at 0 and clip names at 1: index 0 is "ball_panel.gems_1".
Clip* DravokResultPage::getGem(size_t index) const { return getPart(StringFormat("ball_panel.gems_{}", index + 1)); }

void DravokResultPage::planTimeline() {
  for (size_t index = 0; index < std::size(kGemFrames); ++index) {
    makePlayOnce(getGem(index), _options.speed);
    // These frames count on "ball_panel", and those below on the page's clip. `open` starts both
    // at frame 1, which keeps the two in step.
    getPart("ball_panel")->addFrameCallback(kGemFrames[index], whileAlive([this, index] { revealGem(index); }));
  }
  const auto at = [this](int frame, auto action) { _clip->addFrameCallback(frame, whileAlive(action)); };
  at(70, [this] { getPart("bg1")->playFrom(1); });
  at(80, [this] { getPart("bg2")->playFrom(1); });
  // The cells are built just before their panel starts, from the pack that is open at that moment.
  at(86, [this] {
    buildRewardCells();
    getPart("reward_panel")->playFrom(1);
  });
  at(145, [this] { _buttons->setVisible(true); });
  _clip->addEndCallback(_options.onShown);
}

void DravokResultPage::open(DravokPack pack) {
  // Stored before any clip plays, because the callbacks read it.
  _pack = std::move(pack);
  setVisible(true);
  showButtons();
  // The buttons get their texts now but stay hidden until frame 145 shows them.
  _buttons->setVisible(false);
  for (const char* part : {"reward_panel", "bg1", "bg2"}) getPart(part)->stopAt(1);
  // Back to the empty first frame, which hides the gems of the pack shown before.
  for (size_t index = 0; index < std::size(kGemFrames); ++index) getGem(index)->stopAt(1);
  for (Clip* clip : {_clip, getPart("button_panel"), getPart("ball_panel")}) clip->playFrom(1);
}

void DravokResultPage::close() {
  _clip->stop();
  setVisible(false);
}

void DravokResultPage::showButtons() {
  // Three cases: with a free reopen, "free" replaces "cost". With paid ones only, "cost" shows the
  // price. With none at all, "cost" shows just its title, and the button is gray.
  const bool hasReopens = _system->getLeaveDiamondReopenCount() > 0, isFree = _system->getFreeReopenCount() > 0;
  _buttons->child("btn_reopen")->setGray(!hasReopens);
  _buttons->child("free")->setVisible(isFree);
  _buttons->setText("free.txt", Strings::get("ClubDravok_FreeLeft", {{"num", _system->getFreeReopenCount()}}));
  _buttons->child("cost")->setVisible(!isFree);
  _buttons->setText("cost.txt_title", Strings::get(hasReopens ? "QuorlenText23" : "QuorlenText22"));
  _buttons->child("cost.price")->setVisible(hasReopens);
  _buttons->setText("cost.price.txt", std::to_string(_system->getDiamondReopenCost()));
  _buttons->child("btn_continue")->setGray(_system->getLeaveOpenCount() <= 0);
  _buttons->setText("left.txt", Strings::get("ClubDravok_PacksLeft", {{"num", _system->getLeaveOpenCount()}}));
}

void DravokResultPage::buildRewardCells() {
  Node* row = _clip->getSlot("reward_panel.reward_bg");
  // The slot outlives a pack, so the cells of the former one have to go first.
  row->removeAllChildren();
  const Value& rewards = ConfigReader::getRecordById("Reward", _pack.rewardId)["Content"];
  for (size_t number = 1; number <= rewards.size(); ++number) {
    const Ref<Node> cell = ui::copyOf(child("clone_reward"), getRewardCellName(number));
    // Centers the cells around 0, two widths apart: with cells 100 wide, 3 rewards land at -200, 0
    // and 200, and 2 rewards at -100 and 100.
    cell->setPosition(cell->getWidth() * (2 * static_cast<float>(number) - static_cast<float>(rewards.size()) - 1), 0);
    DravokLook::showReward(*this, cell.get(), rewards[number - 1], StringFormat("x{}", rewards[number - 1]["amount"]));
    row->addChild(cell);
  }
}

// Fills the gem's clip and plays it. The pictures aren't seen until then, since the clip's first frame is empty.
void DravokResultPage::revealGem(size_t index) {
  // The pack must hold a gem for each entry of `kGemFrames`, as the index isn't checked here.
  const GemQuality quality = _pack.gemsQualityList[index];
  _system->playOpenGemsAudio(quality);
  Clip* gem = getGem(index);
  for (const char* slot : {"icon", "cover"}) {
    const Ref<Image> picture = make<Image>();
    picture->setPicture(GemPath(quality));
    picture->setBrightness(slot == std::string_view("cover") ? 3 : 1);
    // Takes out the picture of the pack shown before, as the gem clips are used again.
    gem->emptySlot(slot);
    gem->putInSlot(slot, picture);
  }
  // Blue gems get no extra effect. Orange has its own, and any other quality takes the purple one.
  if (quality != GemQuality::blue)
    ui::addClip(gem->getSlot("icon"),
                quality == GemQuality::orange ? "orangeReward_dravokbaozangload" : "purpleReward_dravokbaozangload",
                -1);
  gem->playFrom(1);
}
