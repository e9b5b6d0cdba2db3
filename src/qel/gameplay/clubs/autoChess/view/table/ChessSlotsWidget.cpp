#include "qel/gameplay/clubs/autoChess/view/table/ChessSlotsWidget.h"

#include "foundation/Format.h"
#include "qel/assets/Shorthand.h"
#include "qel/gameplay/clubs/autoChess/view/table/ChessFaces.h"
#include "qel/utils/qelAudio.h"

namespace {

constexpr float kSlotCardScale = 0.74f;

}  // namespace

ChessSlotsWidget::ChessSlotsWidget(Node* node, Options options) : BaseWidget(node), _options(std::move(options)) {
  for (size_t slot = 0; slot < kChessSlotCount; ++slot) bindSlot(slot);
  onChessTap(*this, _options.catcher, [this] { onTouchCatcher(); });
  _options.catcher->setSwallowTouches(false);
  open({});
}

Node* ChessSlotsWidget::getSlot(size_t slot) { return child(StringFormat("slot{}", slot + 1)); }

void ChessSlotsWidget::bindSlot(size_t slot) {
  Node* cover = getSlot(slot)->child("cover");
  cover->setText("btn_sell.txt_amount", std::to_string(ChessPrices::get().sale));
  ui::onTap(*this, cover->child("btn_sell"), [this, slot] {
    qelAudio::play("Se_Click_Common_1");
    _options.onSell(slot);
  });
  ui::onTap(*this, cover->child("btn_left"), [this, slot] { _options.onMove(slot, slot - 1); });
  ui::onTap(*this, cover->child("btn_right"), [this, slot] { _options.onMove(slot, slot + 1); });
}

void ChessSlotsWidget::refresh(const ChessSeat& seat) {
  _openSlotCount = seat.getOpenSlotCount();
  open({});
  for (size_t slot = 0; slot < kChessSlotCount; ++slot) {
    Node* holder = getSlot(slot)->child("card");
    holder->removeAllChildren();
    getSlot(slot)->child("lock")->setVisible(slot >= _openSlotCount);
    if (!seat.getSlots()[slot]) continue;
    const Ref<Node> face = createChessFace(seat.getSlots()[slot]);
    ui::putInto(holder, face, kSlotCardScale);
    onChessTap(*this, face.get(), [this, slot] { onClickCard(slot); });
  }
}

void ChessSlotsWidget::onClickCard(size_t slot) {
  if (_open == slot || !_options.mayOpen(slot)) return;
  qelAudio::play("Se_Click_Common_1");
  open(slot);
}

void ChessSlotsWidget::open(std::optional<size_t> opened) {
  _open = opened;
  _options.catcher->setTouchEnabled(opened.has_value());
  for (size_t slot = 0; slot < kChessSlotCount; ++slot) {
    Node* cover = getSlot(slot)->child("cover");
    cover->setVisible(slot == opened);
    cover->child("btn_left")->setVisible(_options.onMove && slot > 0);
    cover->child("btn_right")->setVisible(_options.onMove && slot + 1 < _openSlotCount);
  }
}

// A touch on the open slot is meant for its buttons.
void ChessSlotsWidget::onTouchCatcher() {
  if (_open && !getSlot(*_open)->getWorldBox().contains(_options.catcher->getTouchEndPosition())) open({});
}
