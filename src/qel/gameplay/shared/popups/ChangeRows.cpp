#include "qel/gameplay/shared/popups/ChangeRows.h"

#include <algorithm>

#include "engine/nodes/Actions.h"
#include "engine/nodes/Text.h"
#include "engine/widgets/Layouts.h"

namespace {

Ref<Node> createChangeRow(const ChangeRow& change) {
  Ref<Node> row = Layouts::load("asset/ui/shared/change_row");
  row->child<Text>("txt_name")->setString(change.name);
  row->child<Text>("txt_before")->setString(change.before);
  row->child("arrow")->setVisible(!change.before.empty());
  auto* after = row->child<Text>("txt_after");
  after->setString(change.after);
  if (change.isWorse) after->setTextColor(Color::hex(0xff7a6e));
  if (change.before == change.after) after->setTextColor(Color::hex(0xffffff));
  return row;
}

}  // namespace

void fillChangeRows(Node* place, const std::vector<ChangeRow>& rows) {
  constexpr Size kCell{460, 38};
  constexpr float kSlide = 40, kSlideSeconds = 0.18f, kSecondsApart = 0.07f;
  place->removeAllChildren();
  if (rows.empty()) return;
  const bool isSplit =
      kCell.height * static_cast<float>(rows.size()) > place->getHeight() && place->getWidth() >= 2 * kCell.width;
  const size_t columns = isSplit ? 2 : 1, lines = (rows.size() + columns - 1) / columns;
  const float scale = std::min(1.f, place->getHeight() / (kCell.height * static_cast<float>(lines)));
  for (size_t i = 0; i < rows.size(); ++i) {
    const Vec2 cell{static_cast<float>(i / lines) - static_cast<float>(columns - 1) / 2,
                    static_cast<float>(lines - 1) / 2 - static_cast<float>(i % lines)};
    Ref<Node> row = createChangeRow(rows[i]);
    row->setName(std::to_string(i));
    row->setScale(scale);
    row->setPosition(place->getWidth() / 2 + cell.x * kCell.width * scale - kSlide,
                     place->getHeight() / 2 + cell.y * kCell.height * scale);
    row->setOpacity(0);
    row->runAction(act::sequence({act::delay(0.2f + kSecondsApart * static_cast<float>(i % lines)),
                                  act::spawn({act::fadeIn(kSlideSeconds), act::moveBy(kSlideSeconds, {kSlide, 0})})}));
    place->addChild(row);
  }
}
