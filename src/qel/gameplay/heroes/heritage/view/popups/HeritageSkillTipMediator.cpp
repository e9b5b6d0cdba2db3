#include "qel/gameplay/heroes/heritage/view/popups/HeritageSkillTipMediator.h"

#include "engine/nodes/Text.h"
#include "foundation/Format.h"
#include "qel/assets/Shorthand.h"
#include "qel/assets/icons/IconFactory.h"
#include "qel/assets/widgets/LuaTableView.h"
#include "qel/base/text/Phrases.h"
#include "qel/gameplay/heroes/heritage/controller/HeritageSystem.h"
#include "qel/gameplay/heroes/heritage/model/HeritageConfig.h"
#include "qel/gameplay/heroes/hero/controller/HeroLookups.h"
#include "qel/gameplay/shared/popups/AttrLines.h"
#include "qel/utils/qelAudio.h"

namespace {

// Fills in a text with the values of the bonus's record. Where the level's condition has a value of the same name, that
// one is used.
std::string fillBonusText(std::string_view key, const HeritageBonus& bonus, int level) {
  Value parameters = bonus.getConfig();
  for (const auto& [name, value] : HeritageConfig::getCondFactors(level).entries()) parameters.set(name, value);
  return Strings::get(key, parameters);
}

}  // namespace

void HeritageSkillTipMediator::enterWithData(const Value& data) {
  QelPopupViewMediator::enterWithData(data);
  bindFrame(Strings::get("Heritage_Detail5"), [this] {
    qelAudio::play("Se_Click_Common_1");
    close();
  });
  _slot = _heritageSystem->getHallById(data["hallId"].text()).getSlotById(data["slotId"].text());
  LuaTableView::placeOn(
      child("main.list"),
      {.cellNumFunc = [this] { return _slot->getBonusList().size(); },
       .cellTemplate = child("clone_row"),
       .fillCell = [this](Node* row, int index) { fillRow(row, _slot->getBonusList()[static_cast<size_t>(index)]); }})
      ->reloadData();
  showOwner();
}

std::pair<int, int> HeritageSkillTipMediator::findShownLevels(int rateCount, int level) {
  constexpr int kMostShown = 7;
  const int shown = std::min(kMostShown, rateCount),
            first = std::clamp(level - kMostShown / 2, 1, rateCount - shown + 1);
  return {first, first + shown - 1};
}

void HeritageSkillTipMediator::fillRow(Node* row, const HeritageBonus& bonus) {
  constexpr float kPitch = 100;
  row->setText("txt_title", Strings::get(bonus.getDetailDesc()));
  row->child("levels")->removeAllChildren();
  const auto [first, last] = findShownLevels(static_cast<int>(bonus.getRate().size()), bonus.getLevel());
  for (int level = first; level <= last; ++level) {
    const Ref<Node> column = ui::copyOf(child("clone_level"), StringFormat("level{}", level));
    column->setPosition(kPitch * static_cast<float>(level - first), 0);
    column->setText("txt_condition", fillBonusText(bonus.getAddDesc(), bonus, level));
    column->setText("txt_rate", AttrLines::toPercent(bonus.getRate()[level - 1].asNumber()));
    column->child("current")->setVisible(level == bonus.getLevel());
    if (level == bonus.getLevel()) column->child<Text>("txt_rate")->setTextColor(Color::hex(0x5cff3c));
    row->child("levels")->addChild(column);
  }
}

// Shows the slot's hero below the rows if the player owns the hero and there is room.
void HeritageSkillTipMediator::showOwner() {
  constexpr size_t kRowsAbove = 2;
  const Hero* hero = _heroLookups->getHeroById(_slot->getOwnerId());
  Node* panel = child("main.owner");
  panel->setVisible(hero && _slot->getBonusList().size() <= kRowsAbove);
  if (!panel->isVisible()) return;
  ui::putInto(panel->child("icon"), IconFactory::createHeroIcon(hero->getIconInfo()), 1.25f);
  panel->setText("txt_rate", Strings::get("Heritage_SubRate", {{"rate", AttrLines::toPercent(_slot->getSubRate())}}));
  std::string notes;
  for (const HeritageBonus& bonus : _slot->getBonusList()) {
    std::string note = Strings::get(bonus.getConditionDesc());
    if (bonus.getStatus() == HeritageBonusState::kLock)
      note = Phrases::join(note, fillBonusText(bonus.getUnlockDesc(), bonus, 1));
    notes += note + '\n';
  }
  panel->setText("txt_notes", notes);
}
