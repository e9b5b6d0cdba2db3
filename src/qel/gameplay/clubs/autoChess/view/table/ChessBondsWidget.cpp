#include "qel/gameplay/clubs/autoChess/view/table/ChessBondsWidget.h"

#include <algorithm>

#include "engine/nodes/Actions.h"
#include "engine/nodes/Image.h"
#include "engine/nodes/Text.h"
#include "foundation/Format.h"
#include "qel/assets/style/Colors.h"
#include "qel/assets/style/PictureNames.h"
#include "qel/assets/tips/Hint.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/clubs/autoChess/view/table/ChessFaces.h"

namespace {

constexpr size_t kBondPlaces = 5, kBondLines = 10;
constexpr float kBondLineHeight = 25, kBondPanelMargin = 7;

std::string describeBond(const ChessBonds::Bond& bond) {
  Value params = Value::map({{"num1", bond.count}, {"num2", bond.fullCount}, {"power", bond.percent}});
  if (bond.isSect)
    return Strings::get(bond.percent ? "AutoChessUI82" : "AutoChessUI84",
                        params.set("liupai", getChessSectName(bond.key)));
  return Strings::get(bond.percent ? "AutoChessUI83" : "AutoChessUI85",
                      params.set("leixing", getChessTypeName(bond.key)));
}

}  // namespace

ChessBondsWidget::ChessBondsWidget(Node* node, const Options&) : BaseWidget(node) {
  static constexpr ButtonHandler<ChessBondsWidget> kBtnHandlers[] = {{"btn_bonds", &ChessBondsWidget::onTouchButton}};
  mapButtonHandlers(kBtnHandlers);
}

void ChessBondsWidget::onTouchButton(Node*, TouchEventType type) { Hint::showWhileHeld(*child("panel"), type); }

void ChessBondsWidget::refresh(const ChessBonds& bonds) {
  child("panel")->setVisible(false);
  setText("txt_total", StringFormat("{}%", bonds.getTotalPercent()));
  std::vector<ChessBonds::Bond> all = bonds.list();
  const auto active =
      std::ranges::stable_partition(all, [](const ChessBonds::Bond& bond) { return bond.percent == 0; });
  for (size_t i = 0; i < kBondPlaces; ++i) {
    Node* place = child(StringFormat("place{}", i + 1));
    place->setVisible(i < active.size());
    if (i < active.size()) showInRow(place, active[static_cast<ptrdiff_t>(i)]);
  }

  if (all.empty())
    return resizePanel({writeLines({{Strings::get("AutoChessUI80")}, {Strings::get("AutoChessUI81")}}) + 12, 64});
  std::vector<Line> lines;
  for (const ChessBonds::Bond& bond : all) lines.push_back({describeBond(bond), bond.percent != 0});
  resizePanel({writeLines(lines) + 2 * kBondPanelMargin,
               static_cast<float>(lines.size()) * kBondLineHeight + 2 * kBondPanelMargin});
}

// Shows the bond with the icon that the cards carry for it.
void ChessBondsWidget::showInRow(Node* place, const ChessBonds::Bond& bond) {
  place->child<Image>("icon")->setPicture(bond.isSect ? GameStyle::getAutoChessSectIconPic(bond.key)
                                                      : GameStyle::getHeroTypePicName(bond.key));
  place->setText("txt_count", std::to_string(bond.count));
  place->setText("txt_full", StringFormat("/{}", bond.fullCount));
}

float ChessBondsWidget::writeLines(const std::vector<Line>& lines) {
  float widest = 0;
  for (size_t i = 0; i < kBondLines; ++i) {
    auto* label = child<Text>(StringFormat("panel.line{}", i + 1));
    label->setVisible(i < lines.size());
    if (i >= lines.size()) continue;
    label->setString(lines[i].text);
    label->setTextColor(lines[i].isActive ? GameStyle::getColor(ColorType::kOrange) : Color());
    label->setPosition(kBondPanelMargin,
                       kBondPanelMargin + static_cast<float>(lines.size() - i - 0.5) * kBondLineHeight);
    widest = std::max(widest, label->getWidth());
  }
  return widest;
}

void ChessBondsWidget::resizePanel(Size size) { child("panel")->setContentSize(size); }
