#include "qel/gameplay/heroes/artifact/view/kid/ArtifactKidRowWidget.h"

#include <algorithm>

#include "engine/widgets/Layouts.h"
#include "qel/assets/Shorthand.h"
#include "qel/assets/rows/CostLine.h"
#include "qel/assets/widgets/LuaTableView.h"
#include "qel/gameplay/heroes/artifact/model/kid/ArtifactKid.h"
#include "qel/gameplay/heroes/artifact/view/kid/ArtifactKidCardWidget.h"
#include "qel/utils/qelAudio.h"

ArtifactKidRowWidget::ArtifactKidRowWidget(Node* node, Options options)
    : BaseWidget(node), _options(std::move(options)) {}

ArtifactKidRowWidget::~ArtifactKidRowWidget() = default;

void ArtifactKidRowWidget::userInject() {
  _table = LuaTableView::placeOn(getView(), {.cellNumFunc = [this] { return _kids.size() + _seats.size(); },
                                             .cellTemplate = Layouts::load("asset/ui/artifact/kid_cell.csb"),
                                             .fillCell = [this](Node* cell, int index) { fillCell(cell, index); },
                                             .direction = ScrollDirection::kHorizontal});
}

void ArtifactKidRowWidget::refresh(std::vector<Ref<ArtifactKid>> kids, std::vector<Seat> seats, bool keepsOffset) {
  _kids = std::move(kids);
  _seats = std::move(seats);
  if (!getChosen()) _chosenUid = _kids.empty() ? "" : _kids.front()->getUid();
  _table->reloadData(keepsOffset);
}

ArtifactKid* ArtifactKidRowWidget::getChosen() const {
  const auto found = std::ranges::find_if(_kids, [this](const auto& kid) { return kid->getUid() == _chosenUid; });
  return found == _kids.end() ? nullptr : found->get();
}

void ArtifactKidRowWidget::fillCell(Node* cell, int index) {
  const auto place = static_cast<size_t>(index);
  const bool isKid = place < _kids.size();
  cell->child("kid")->setVisible(isKid);
  cell->child("seat")->setVisible(!isKid);
  if (!isKid) return showSeat(cell->child("seat"), _seats[place - _kids.size()]);
  ArtifactKidCardWidget*& card = _cards[cell];
  if (!card || card->getView()->getParent() != cell->child("kid")) {
    const Ref<Node> node = ArtifactKidCardWidget::createWidgetNode();
    cell->child("kid")->addChild(node);
    card = bindWidget<ArtifactKidCardWidget>(node.get(), {.onClick = bind(&ArtifactKidRowWidget::choose)});
  }
  card->setupData(_kids[place], _chosenUid);
}

void ArtifactKidRowWidget::showSeat(Node* place, const Seat& seat) {
  place->child("free")->setVisible(seat.kind == Seat::kFree);
  place->child("lock")->setVisible(seat.kind == Seat::kLocked);
  place->child("plus")->setVisible(seat.kind == Seat::kForSale);
  place->child("cost")->setVisible(seat.kind == Seat::kForSale);
  place->setText("txt_seat", seat.text);
  if (seat.kind == Seat::kForSale) fillCostLine(*this, place->child("cost"), makeCost("IR_Diamond", seat.diamonds));
  ui::onTap(*this, place, seat.onClick);
}

void ArtifactKidRowWidget::choose(const std::string& kidUid) {
  qelAudio::play("Se_Click_Common_Selected");
  _chosenUid = kidUid;
  for (const auto& [cell, card] : _cards) card->setSelected(_chosenUid);
  _options.onChoose(_chosenUid);
}
